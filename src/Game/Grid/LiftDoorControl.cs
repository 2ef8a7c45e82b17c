/// <summary>Slides the leaves of a lift's doors up and down.</summary>
public sealed class LiftDoorControl : GameBehaviour
{
    public List<Transform> upperDoors = [];
    public List<Transform> lowerDoors = [];

    /// <summary>The height in the world at which an upper leaf is open; closed is 0.</summary>
    public float upperOpenY = 0.22f;
    public float lowerOpenY = -1.18f;

    [GameSave] public bool opened;

    // A leaf has arrived, and none has moved since.
    bool finished;

    public void OpenLiftDoors()
    {
        if (Get<DoorAudio>().OrNone() is { } sounds)
            sounds.Open();
        Slide(OpenDoors());
    }

    public void CloseLiftDoors() => Slide(CloseDoors());

    /// <summary>The latest order counts: leaves still on their way turn round.</summary>
    void Slide(IEnumerator doors)
    {
        StopRoutines();
        finished = false;
        Run(doors);
    }

    IEnumerator OpenDoors()
    {
        foreach (var leaf in upperDoors.Living())
            Run(SlideDoor(leaf, upperOpenY, 0.1f));
        foreach (var leaf in lowerDoors.Living())
            Run(SlideDoor(leaf, lowerOpenY, 0.45f));
        while (!finished)
            yield return null;
        opened = true;
    }

    IEnumerator CloseDoors()
    {
        opened = false;
        foreach (var leaf in upperDoors.Living())
            Run(SlideDoor(leaf, 0, 0.4f));
        foreach (var leaf in lowerDoors.Living())
            Run(SlideDoor(leaf, 0, 1.8f));
        yield break;
    }

    IEnumerator SlideDoor(Transform leaf, float height, float speed)
    {
        var start = leaf.Position.Y;
        for (var t = 0f; t < 1; t += Time.Step * speed)
        {
            MoveTo(leaf, float.Lerp(start, height, t));
            finished = false;
            yield return null;
        }
        finished = true;
        MoveTo(leaf, height);
    }

    static void MoveTo(Transform leaf, float height) => leaf.Position = leaf.Position with { Y = height };

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!opened)
            return;
        foreach (var leaf in upperDoors.Living())
            MoveTo(leaf, upperOpenY);
        foreach (var leaf in lowerDoors.Living())
            MoveTo(leaf, lowerOpenY);
    }
}
