/// <summary>Calls the lift once the announcer has finished, and frees its tiles when it is there.</summary>
public sealed class LiftControl : Component
{
    public Transform? lift;

    /// <summary>Where the lift waits.</summary>
    public Transform? liftTop;

    /// <summary>What bars the lift's tiles until it has come.</summary>
    public SceneObject? pathObstructions;
    public Cutscene? cutscene;

    public void CallLift() => throw new NotImplementedException();
}
