/// <summary>Lets the world end in darkness at the four edges of the level.</summary>
public sealed class BlackoutQuadSpawner : Component
{
    const string Holder = "BlackoutQuads";

    readonly Listening listening = new();

    /// <summary>Lies at the middle of an edge, and looks outward.</summary>
    public SceneObject? blackoutQuad;

    protected override void OnCreate()
    {
        // The quads wait for this event; without a manager, nothing here calls OnBlackout.
        if (InitialisationManager.Instance.OrNone() is { } start)
            listening.Add(start.onEnviroInitialise, OnBlackout);
    }

    protected override void OnDestroy() => listening.End();

    public void OnBlackout()
    {
        if (Grid.Instance.OrNone() is not { Bounds: var bounds })
            return;
        // One axis takes the edge's bound and the other the centre. Left is the side of high x,
        // right that of low x.
        CreateBlackout("left", bounds.High.X, bounds.Centre.Z, Maths.Yaw(0));
        CreateBlackout("bottom", bounds.Centre.X, bounds.Low.Z, Maths.Yaw(90));
        CreateBlackout("right", bounds.Low.X, bounds.Centre.Z, Maths.Yaw(180));
        CreateBlackout("top", bounds.Centre.X, bounds.High.Z, Maths.Yaw(270));
    }

    public void CreateBlackout(string name, float x, float z, Quaternion rotation)
    {
        if (!blackoutQuad.Alive() || Grid.Instance.OrNone() is not { Object: var level })
            return;
        // The first quad makes the holder below the grid's object, and later ones find it by name.
        // The extra quarter turn adds to the edge's own: left ends at 90 degrees, bottom at 180,
        // right at 270, top at 360.
        var quad = blackoutQuad.Copy(new(x, 0, z), Maths.Yaw(90) * rotation, level.Find(Holder).OrNone() ?? new(Holder, level));
        quad.Name = name;
        quad.SetActive(true);
    }
}
