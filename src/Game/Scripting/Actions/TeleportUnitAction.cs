/// <summary>Puts an object, with all units on and below it, in another place: a fixed one, or one drawn from a pool.</summary>
public sealed class TeleportUnitAction : GameAction, IChecked
{
    public enum TeleportRandomMethodEnum { Shuffle, TrueRandom }

    public enum CameraFollowMethod { None = 0, FocusPoint = 2 }

    /// <summary>What is moved.</summary>
    public SceneObject? teleportObject;

    /// <summary>The place is drawn from the pool.</summary>
    public bool randomPosition;

    /// <summary>Where it goes and how it faces, when nothing is drawn.</summary>
    public SceneObject? position;

    /// <summary>Shuffle visits every free place before any again; TrueRandom takes an occupied one as a last resort.</summary>
    public TeleportRandomMethodEnum randomMethod;

    /// <summary>The last place may be drawn again.</summary>
    public bool allowConsecutiveSamePosition;

    /// <summary>The place before the last may be drawn again.</summary>
    public bool allowPreviousPosition;

    /// <summary>The places to draw from.</summary>
    public List<SceneObject> positionsPool = [];

    /// <summary>Runs just before the jump.</summary>
    public readonly EventList onPreTeleport = new();

    /// <summary>Runs when everybody has taken note of it.</summary>
    public readonly EventList onPostTeleport = new();

    /// <summary>Whether the camera visits the focus point before anybody takes note.</summary>
    public CameraFollowMethod cameraMethod;

    /// <summary>The focus point that the camera may visit.</summary>
    public FocusPoint? focusToFollow;

    [GameSave] SceneObject? currentSelection;
    [GameSave] SceneObject? lastSelection;
    [GameSave] List<SceneObject> shuffledPositions = [];

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        positionsPool = positionsPool.Living();
    }

    protected override void OnAction()
    {
        if (!IsActiveAndEnabled)
            return;
        var faults = Faults().ToList();
        faults.ForEach(fault => Log.Error($"TeleportUnitAction Failed: {fault}"));
        if (faults.Count == 0)
            Run(Teleport(teleportObject!));
    }

    public void Check(Mistakes mistakes)
    {
        foreach (var fault in Faults())
            mistakes.Add(fault);
    }

    IEnumerable<string> Faults()
    {
        if (!teleportObject.Alive())
            yield return "No object to move was given.";
        if (!randomPosition && !position.Alive())
            yield return "No destination object was given.";
        if (!randomPosition)
            yield break;
        if (positionsPool.Count == 0)
            yield return "No PositionPool entries.";
        if (positionsPool.Count == 1 && !(allowConsecutiveSamePosition && allowPreviousPosition))
            yield return "Only 1 entry for PositionPool. Needs multiple for non-consecutive selections or ignoring the "
                + "previous selection.";
        if (positionsPool.Count <= 2 && !allowConsecutiveSamePosition && !allowPreviousPosition)
            yield return "Needs more than 2 entries for PositionPool to allow non-consecutive selections that ignore the "
                + "previous selection.";
    }

    IEnumerator Teleport(SceneObject moved)
    {
        var destination = !randomPosition ? position : randomMethod == TeleportRandomMethodEnum.Shuffle ? Deal() : Draw();
        (lastSelection, currentSelection) = (currentSelection, destination);
        if (!destination.Alive())
            yield break;
        var travellers = moved.AllBelow<Entity>().ConvertAll(unit => (unit, unit.CurrentTile, unit.CurrentTiles));
        onPreTeleport.Raise();
        moved.Transform.Position = RoomFor(moved.Below<Entity>(), destination.Transform).Position;
        moved.Transform.Rotation = destination.Transform.Rotation;
        // Before the camera looks: the player may act meanwhile, and would send somebody onto their tile.
        travellers.ForEach(static one => one.unit.UpdateGridObjects());
        if (cameraMethod == CameraFollowMethod.FocusPoint && focusToFollow.Alive())
            yield return focusToFollow.HoldCamera();
        foreach (var (unit, from, left) in travellers)
            if (unit.Alive())
                Arrive(unit, from, left);
        onPostTeleport.Raise();
    }

    /// <summary>The place itself, or the nearest free tile of its room while another stands there.</summary>
    static Transform RoomFor(Entity? unit, Transform place)
    {
        if (Grid.Instance.GetGridObject<Tile>(place.Position).OrNone() is not { } tile || IsFree(tile)
            || tile.CurrentRoom.OrNone() is not { } room)
            return place;
        var free = room.AllBelow<Tile>().FindAll(near => near.pathNode.LeadsOn && IsFree(near));
        return free.MinBy(near => Vector3.Distance(near.Transform.Position, place.Position)).OrNone() is { } nearest
            ? nearest.Transform
            : place;

        bool IsFree(Tile candidate) => !candidate.pathNode.IsObstructedByEntity(unit);
    }

    static void Arrive(Entity unit, Tile? from, List<Tile> left)
    {
        unit.UpdateGridObjects();
        unit.vision.OrNone()?.ForceUpdateVision();
        List<Tile> changed = [.. left, .. unit.CurrentTiles];
        EntityVision.UpdateAllVision(other =>
            other != unit && other.vision.OrNone()?.lastVisionData is { } seen && changed.Exists(seen.allVisionTiles.Contains));
        if (unit.CurrentTile.OrNone() is not { } to)
            return;
        // One who waited outside the map has just appeared.
        from = from.OrNone() ?? to;
        Bus.onEntityReachedTile.Raise(unit, from, to);
        unit.events.onReachTile.Raise(from, to);
    }

    SceneObject? Draw()
    {
        var left = positionsPool.Living().FindAll(place => !WasJustUsed(place));
        left.Shuffle();
        return left.Find(place => !IsOccupied(place)).OrNone() ?? left.LastOrDefault();
    }

    SceneObject? Deal()
    {
        // Twice: the rest of a cycle may hold nothing that can be used.
        for (var pass = 0; pass < 2; pass++)
        {
            if (shuffledPositions.Count == 0)
                (shuffledPositions = [.. positionsPool]).Shuffle();
            shuffledPositions.RemoveAll(place => !place.Alive() || WasJustUsed(place) || IsOccupied(place));
        }
        if (shuffledPositions is not [var next, ..])
            return null;
        shuffledPositions.RemoveAt(0);
        return next;
    }

    bool WasJustUsed(SceneObject place) =>
        !allowConsecutiveSamePosition && place == currentSelection || !allowPreviousPosition && place == lastSelection;

    static bool IsOccupied(SceneObject place) => Grid.Instance.GetGridObjectWithComponentInParent<Entity>(
        Grid.Instance.WorldToGridSpace(place.Transform.Position), unit => unit.IsAlive).Alive();
}
