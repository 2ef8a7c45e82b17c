// Looking, and telling what has changed since the last look.
public sealed partial class EntityVision
{
    /// <summary>A cone that should be shown, is not, and lies where the player could see it.</summary>
    bool IsConeOverdue => defaultConeShowState && !ShowVisionCone && lastVisionData.allVisionTiles is { Count: >= 3 } tiles
        && tiles.Exists(FogOfWarManager.SwarmerSeeTile);

    /// <summary>A hidden unit looks out from before its hiding spot. One that looks around turns its cones, not its body.</summary>
    Transform Eyes => user.hidingSpot.OrNone()?.externalPoint.OrNone()
        ?? visionCones.FirstOrDefault().OrNone()?.Parent.OrNone()?.Transform.OrNone() ?? Transform;

    public void ForceUpdateVision() => UpdateVision(forceUpdate: true);

    /// <summary>Lets every unit that can be met look again; only those that pass the test surely do.</summary>
    public static void UpdateAllVision(Func<Entity, bool> forceUpdate)
    {
        foreach (var entity in LifeformManager.Instance.AllEntities.Living())
            if (entity.IsAlive && entity.vision.Alive() && entity.Object.Active)
                entity.vision.UpdateVision(forceUpdate(entity));
    }

    /// <summary>Whoever has its place in view sees a unit that has just come.</summary>
    public static void ShowToOthers(Entity newcomer)
    {
        var tiles = newcomer.CurrentTiles;
        UpdateAllVision(other => other != newcomer && tiles.Exists(other.vision!.CanSeeTile));
    }

    public void UpdateVision(bool forceUpdate)
    {
        if (!user.Alive())
            return;
        // Set even when the unit doesn't look now: OnEntityReachedTile asks it whether a mover was in view before his step.
        oldVisionData = lastVisionData;
        // In the middle of a step it would see what hangs on how far its figure has come; it looks when it has ended the step.
        if ((forceUpdate || IsConeOverdue) && !(user.IsAlive && user.movement.IsBetweenTiles))
        {
            lastVisionData = CalculateVisionData();
            Announce(oldVisionData.entitiesInVision, lastVisionData.entitiesInVision);
            user.events.onUpdateVision.Raise();
        }
        if (ShowVisionCone != defaultConeShowState || InitialisationManager.initialising)
            ShowVisionCone = defaultConeShowState;
        // Done even when the unit doesn't look now: no event says that it has changed sides, or that its cone may be seen again.
        UpdateMarks();
    }

    /// <summary>Somebody in view has changed sides, and is taken for a newcomer.</summary>
    public void UpdateVisionForFactionChange(Entity entity)
    {
        if (CanSeeEntity(entity))
            AnnounceEntry(entity);
    }

    void Announce(HashSet<Entity> before, HashSet<Entity> now)
    {
        foreach (var seen in now)
            if (!entitiesEverInVision.Contains(seen))
            {
                // Noted first: a listener may make the unit look again.
                entitiesEverInVision.Remember(seen);
                user.events.onFirstEnterVision.Raise(seen);
            }
        foreach (var seen in now)
            if (!before.Contains(seen))
            {
                Log.Info($"* {seen.Name} * entered in vision of * {Name} * ");
                AnnounceEntry(seen);
            }
        foreach (var lost in before)
            if (lost.Alive() && !now.Contains(lost))
                user.events.onExitVision.Raise(lost);
    }

    void AnnounceEntry(Entity seen)
    {
        user.events.onEnterVision.Raise(seen);
        GlobalEventsManager.Instance.onEnterVision.Raise(user, seen);
    }

    VisionData CalculateVisionData()
    {
        var seen = new VisionData();
        if (!canSee || !user.IsAlive || !Grid.Instance.Alive())
        {
            if (ShowVisionCone)
                ShowVisionCone = false;
            return seen;
        }
        var eyes = Eyes;
        var (targets, place) = (visionAoE.Targets(user, eyes), user.hidingSpot.Alive() ? eyes.Position : Transform.Position);
        seen.allVisionTiles.Capacity = seen.lowVisionTiles.Capacity = targets.Count;
        var others = new List<SceneObject>();
        foreach (var target in targets)
            if (target.Get<Tile>().OrNone() is { } tile)
            {
                seen.allVisionTiles.Add(tile);
                (IsCovered(tile, place) ? seen.highVisionTiles : seen.lowVisionTiles).Add(tile);
            }
            else
                others.Add(target);
        foreach (var target in others)
            if (target.Get<Entity>().OrNone() is { } other && other != user && StandsOut(other, seen))
                seen.entitiesInVision.Add(other);
        return seen;
    }

    /// <summary>It would see a unit on that tile, if need be after it has turned.</summary>
    public bool WouldSee(Entity unit, Tile tile, Vector3? facing) => WouldSee(tile, facing, isShort: unit.HasLabel("Short"));

    bool WouldSee(Tile tile, Vector3? facing, bool isShort) => canSee && visionAoE.Contains(user, Transform, tile, facing)
        && !(isShort && IsCovered(tile, Transform.Position));

    /// <summary>It looks again when the door moves: it stands there, or has the floor on one side of it in plain view.</summary>
    /// <param name="facing">Where it would look by then; none when it hasn't turned since its last look.</param>
    public bool Watches(Door door, Vector3? facing = null) => door.Doorsteps.Exists(tile => tile == user.CurrentTile
        || (facing is null ? lastVisionData.lowVisionTiles.Contains(tile) : WouldSee(tile, facing, isShort: true)));

    /// <summary>Turned to there, it would see an enemy.</summary>
    public bool WouldSeeEnemy(Vector3 facing) => LifeformManager.Instance.AllEntities.Living().Exists(other => other.IsAlive
        && other.IsVisible && user.IsMyEnemy(other) && other.CurrentTiles.Exists(tile => WouldSee(other, tile, facing)));

    // The answers for whole lines are kept, and most lines meet no wall at all.
    bool IsCovered(Tile tile, Vector3 from) => !seeThroughLowWalls
        && !AoEConfig.AvoidsWall(from, tile.Transform.Position, false, seeThroughHighWalls, float.MaxValue)
        && !AoEConfig.AvoidsWall(tile.Transform.Position, from, false, seeThroughHighWalls, CoverDepth);

    /// <summary>Of the dead, what they leave.</summary>
    static bool StandsOut(Entity other, VisionData seen) => other.IsVisible && !other.IsDying && !other.HasLabel("Remains")
        && other.CurrentTiles.Exists((other.HasLabel("Short") ? seen.lowVisionTiles : seen.allVisionTiles).Contains);
}
