/// <summary>Gives the characters their words.</summary>
public sealed class DialogueSystem : Component
{
    /// <summary>What the announcer may speak of.</summary>
    public enum TriggerEvents
    {
        HumanDeath, CivEscape, SectionClear, LevelObjectiveEvent, AlienSpotted, Switch1Hit, Switch2Hit, FinalSwitchHit,
        LevelComplete, OpeningMessage, OpeningMessage2, MiscMessage, SetPiece1, SetPiece2,
    }

    /// <summary>The announcer hasn't spoken in this round.</summary>
    [GameSave] public bool noPAThisRound;

    /// <summary>None where nobody speaks.</summary>
    public static DialogueSystem? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;
}
