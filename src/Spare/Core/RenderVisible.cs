/// <summary>Writes to the log when its object comes into a camera's view, and when it leaves it.</summary>
public sealed class RenderVisible : Component
{
    protected override void OnBecameVisible() => Log.Info($"{this} Became Visible ");
    protected override void OnBecameInvisible() => Log.Info($"{this} Became InVisible ");
}
