/// <summary>Holds the game at thirty frames a second, to see how it plays on a weak machine.</summary>
public sealed class TargetFrameRate : Component
{
    protected override void OnFirstStep()
    {
        Screen.FrameLimit = 30;
        Object.Survive();
    }
}
