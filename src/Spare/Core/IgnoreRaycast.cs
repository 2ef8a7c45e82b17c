namespace QUON.Utils;

/// <summary>Lets the pointer through to what lies behind its element.</summary>
public sealed class IgnoreRaycast : Component
{
    protected override void OnCreate()
    {
        foreach (var graphic in GetAll<Graphic>())
            graphic.CatchesPointer = false;
    }
}
