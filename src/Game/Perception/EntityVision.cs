using Game;

/// <summary>A unit's eyes.</summary>
public sealed class EntityVision : GameBehaviour
{
    [GameSave] public bool canSee = true;

    /// <summary>In tiles.</summary>
    [GameSave] public readonly FloatWrapper range = new(7);

    /// <summary>The player sees what it sees.</summary>
    [GameSave] public bool revealFog = true;
    [GameSave] public bool isDistracted;

    /// <summary>None before it has looked.</summary>
    [GameSave] public VisionData? lastVisionData;
    [GameSave] public VisionData? oldVisionData;
    [GameSave] public List<Entity> entitiesEverInVision = [];

    /// <summary>The whole width of its view, in degrees.</summary>
    public readonly FloatWrapper angle = new(90);

    /// <summary>The player sees where it looks.</summary>
    public bool showVisionCone;

    /// <summary>On the floor at its feet; seen as long as its cone is.</summary>
    public SceneObject? facing;

    readonly List<Tile> cone = [];
    Entity user = null!;

    public bool ShowVisionCone =>
        showVisionCone && user.IsAlive && user.animationConfig.OrNone() is not { IsInvisible: true };

    public List<Entity> EnemiesInVision => (lastVisionData?.entitiesInVision ?? []).Living()
        .FindAll(seen => seen.IsAlive && !seen.HasLabel("Remains") && user.IsMyEnemy(seen, true));

    public bool CanSeeEntity(Entity _entity) => lastVisionData?.entitiesInVision.Contains(_entity) == true;

    /// <summary>No wall stands between a place and a defender's; a low one covers only who is short.</summary>
    public bool IsUnobstructed(Vector3 _from, Entity? _defender, Vector3 _to, float _range) => AoEConfig.AvoidsWall(
        _from, _to, allowThroughLowWalls: _defender.OrNone()?.HasLabel("Short") != true, allowThroughHighWalls: false, _range);

    protected override void OnCreate()
    {
        base.OnCreate();
        user = Get<Entity>()!;
        GlobalEventsManager.Instance.onDoorStateChanged.Add(OnDoorStateChanged);
        user.events.onUpdateVision.Add(UpdateVisionCone);
        user.events.onDeathInternal.Add(UpdateVisionCone);
    }

    protected override void OnDisable() => ShowCone(false);

    protected override void OnDestroy() => GlobalEventsManager.Instance.onDoorStateChanged.Remove(OnDoorStateChanged);

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        ForceUpdateVision();
    }

    void OnDoorStateChanged(Door _door)
    {
        if (_door.sideA.Concat(_door.sideB).Living().Exists(side => side.tile.OrNone() is { } tile
            && (tile == user.CurrentTile || lastVisionData?.allVisionTiles.Contains(tile) == true)))
            ForceUpdateVision();
    }

    /// <summary>Looks again, and tells who came into view and who left it.</summary>
    public void UpdateVision(bool forceUpdate)
    {
        if (!forceUpdate)
            return;
        oldVisionData = lastVisionData;
        lastVisionData = Look();
        // At once: the player can walk only where the fog has lifted.
        if (revealFog && lastVisionData.allVisionTiles.Exists(static tile => tile.pathNode.IsObstructedFog))
            FogOfWarManager.Instance.OrNone()?.Recalculate();
        var (before, now) = (oldVisionData?.entitiesInVision ?? [], lastVisionData.entitiesInVision);
        foreach (var seen in now.Except(entitiesEverInVision).ToList())
        {
            user.events.onFirstEnterVision.Raise(seen);
            entitiesEverInVision.Add(seen);
        }
        foreach (var seen in now.Except(before).ToList())
        {
            user.events.onEnterVision.Raise(seen);
            GlobalEventsManager.Instance.onEnterVision.Raise(user, seen);
        }
        foreach (var lost in before.Except(now).Living())
            user.events.onExitVision.Raise(lost);
        user.events.onUpdateVision.Raise();
    }

    /// <summary>Marks the tiles that it sees.</summary>
    public void UpdateVisionCone() => ShowCone(ShowVisionCone);

    void ShowCone(bool isShown)
    {
        foreach (var tile in cone)
            if (tile.Alive())
                tile.tileFOW.Watchers--;
        cone.Clear();
        if (isShown && lastVisionData is not null)
            cone.AddRange(lastVisionData.allVisionTiles);
        foreach (var tile in cone)
            tile.tileFOW.Watchers++;
        facing.OrNone()?.SetActive(isShown);
    }

    VisionData Look()
    {
        var seen = new VisionData();
        if (!canSee || !user.IsAlive || !Grid.Instance.Alive())
            return seen;
        // Who hides looks out through the grate, not at the wall around it.
        var eyes = user.hidingSpot.OrNone()?.externalPoint.OrNone()?.Position ?? Transform.Position;
        var (own, reach) = (user.CurrentTiles, (int)range.Value);
        var cell = Grid.Instance.WorldToGridSpace(eyes);
        for (var x = -reach; x <= reach; x++)
            for (var y = -reach; y <= reach; y++)
                if (Grid.Instance.GetGridObject<Tile>(cell + new IntVector2(x, y)).OrNone() is { InRoom: true } tile
                    && !own.Contains(tile) && IsInCone(tile.Transform.Position - eyes)
                    && AoEConfig.AvoidsWall(eyes, tile.Transform.Position, true, false, float.MaxValue))
                    seen.allVisionTiles.Add(tile);
        foreach (var tile in seen.allVisionTiles)
            (AoEConfig.AvoidsWall(eyes, tile.Transform.Position, false, true, float.MaxValue)
                ? seen.lowVisionTiles : seen.highVisionTiles).Add(tile);
        seen.entitiesInVision = [.. LifeformManager.Instance.AllEntities.Living().Where(other => other != user
            && other.IsVisible && !other.isExiled && other.Object.Active && !other.HasLabel("Remains")
            && other.CurrentTiles.Exists((other.HasLabel("Short") ? seen.lowVisionTiles : seen.allVisionTiles).Contains))];
        return seen;
    }

    bool IsInCone(Vector3 way) => way.Length() <= range.Value + 0.02f
        && MathF.Abs(Maths.FloorAngle(Transform.Forward, way)) <= angle.Value / 2 + 1;
    public void ForceUpdateVision() => UpdateVision(forceUpdate: true);

    /// <summary>Every unit looks; those that pass the test also when nothing moved.</summary>
    public static void UpdateAllVision(Func<Entity, bool> forced)
    {
        foreach (var entity in LifeformManager.Instance.AllEntities.Living())
            if (entity.IsAlive && entity.vision.Alive() && entity.Object.Active)
                entity.vision.UpdateVision(forced(entity));
    }

    /// <summary>False while an assimilated alien still passes for one of the observer's own.</summary>
    public static bool AssimilatedAlertTest(Entity _observer, Entity _observed) =>
        !_observed.HasLabel("assimilated") || !_observer.unit.Alive()
        || _observer.unit.alertState == Unit.AlertState.Alert;
}
