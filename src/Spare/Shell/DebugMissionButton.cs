public sealed class DebugMissionButton : Component
{
    /// <summary>The mission that the row starts.</summary>
    public Mission? mission;

    /// <summary>Shows the mission's name.</summary>
    public Label? text;

    public void OnClick() => mission.OrNone()?.Load(Transitions.defaultTransition);
}
