/// <summary>Slides the leaves of a lift's doors up and down.</summary>
public sealed class LiftDoorControl : GameBehaviour
{
    /// <summary>The leaves that rise to open.</summary>
    public List<Transform> upperDoors = [];

    /// <summary>The leaves that sink.</summary>
    public List<Transform> lowerDoors = [];

    /// <summary>The height in the world at which an upper leaf is open; closed is 0.</summary>
    public float upperOpenY = 0.22f;

    /// <summary>The height in the world at which a lower leaf is open; closed is 0.</summary>
    public float lowerOpenY = -1.18f;

    [GameSave] public bool opened;

    // A leaf has arrived, and none has moved since.
    bool finished;

    public void OpenLiftDoors()
    {
        if (Get<DoorAudio>().OrNone() is { } sounds)
            sounds.Open();
        // The latest order counts: leaves still on their way turn round.
        StopRoutines();
        Run(OpenDoors());
    }

    public void CloseLiftDoors()
    {
        StopRoutines();
        opened = false;
        Slide(upperDoors, 0, 0.4f);
        Slide(lowerDoors, 0, 1.8f);
    }

    IEnumerator OpenDoors()
    {
        finished = false;
        Slide(upperDoors, upperOpenY, 0.1f);
        Slide(lowerDoors, lowerOpenY, 0.45f);
        while (!finished)
            yield return null;
        opened = true;
    }

    void Slide(List<Transform> leaves, float height, float speed)
    {
        foreach (var leaf in leaves.Living())
            Run(SlideDoor(leaf, height, speed));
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
