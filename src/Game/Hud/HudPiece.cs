/// <summary>A piece of the screen that listens to the battle for as long as it exists, shown or not.</summary>
public abstract class HudPiece : Component
{
    protected Listening On { get; } = new();

    protected static GlobalEventsManager Bus => GlobalEventsManager.Instance;

    protected override void OnDestroy() => On.End();
}
