/// <summary>The player's units, for a level that counts them itself.</summary>
public sealed class PlayerSpawnCounter : BattleCounter
{
    static PlayerSpawnCounter? instance;

    [GameSave] readonly IntWrapper globalPlayerCount = new();
    [GameSave] public static int totalPlayerSpawned;

    /// <summary>Shows how many units the player has.</summary>
    public Label? PlayerCounterText;

    /// <summary>The old number and the new.</summary>
    public readonly EventList<int, int> onPlayerCountChange = new();

    /// <summary>None outside the wave mode.</summary>
    public static PlayerSpawnCounter? Instance => instance;

    public IntWrapper TotalPlayerCount => globalPlayerCount;

    protected override void OnCreate() =>
        Begin(ref instance, TotalPlayerCount, onPlayerCountChange, count => PlayerCounterText.Show(count));
}
