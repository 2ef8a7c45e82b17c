using Game.Abilities;

/// <summary>Leads a new player through the first battle.</summary>
public sealed class BattleTutorial : Component
{
    /// <summary>None when there is nothing to learn.</summary>
    public static BattleTutorial? Instance { get; private set; }

    /// <summary>It decides what the player can do now.</summary>
    public static bool IsUnderWay => Instance.Alive() && !PlayerState.Instance.isTutorialComplete;

    /// <summary>The one thing that may be tapped now; none while nothing may.</summary>
    public SceneObject? activeSelectableObject { get; set; }

    /// <summary>The ability whose button is to be pressed: taps count only as its targets.</summary>
    public (Entity Unit, Ability Template)? activeSelectableAbility { get; set; }

    protected override void OnCreate() => Instance = this;

    public void RunCritTutorial() { }
    public void RunDodgeTutorial() { }
}
