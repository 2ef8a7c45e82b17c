/// <summary>Leads a new player through the first battle.</summary>
public sealed class BattleTutorial : Component
{
    /// <summary>None when there is nothing to learn.</summary>
    public static BattleTutorial? Instance { get; private set; }

    /// <summary>The one thing that may be tapped now; none while nothing may.</summary>
    public SceneObject? activeSelectable { get; set; }

    protected override void OnCreate() => Instance = this;

    public void RunCritTutorial() { }
    public void RunDodgeTutorial() { }
}
