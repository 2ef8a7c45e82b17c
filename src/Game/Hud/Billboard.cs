/// <summary>Turns what stands in the world toward the camera.</summary>
public sealed class Billboard : Component
{
    protected override void OnFirstStep() => Face();
    protected override void OnLateStep() => Face();

    void Face()
    {
        if (Camera.Main.OrNone()?.Transform.Rotation is { } turn && Transform.Rotation != turn)
            Transform.Rotation = turn;
    }
}
