/// <summary>Tells the player that the battle is won.</summary>
public sealed class WinScreen : EndScreen
{
    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static WinScreen Instance { get; private set; } = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    public void Enable()
    {
        Show(GameState.Victory);
        if (CampaignProgress.Instance.OrNone()?.LoadedMission.OrNone() is { } mission)
            mission.completed = true;
    }
}
