using Game;

/// <summary>Wipes out a part of the level: it goes black, all in it die, its doors lock, and an effect shows why.</summary>
public sealed class PurgeAction : GameAction
{
    static readonly Colour danger = new(1, 0.15f, 0.05f, 0.4f);

    /// <summary>Every tile and door below these belongs to it; a plan puts doors below no room, so list them too.</summary>
    public List<SceneObject> purgeParents = [];

    /// <summary>The effect: it is activated, and its trigger set off if it has one.</summary>
    public SceneObject? effectParent;

    /// <summary>Copied onto each unit that it kills.</summary>
    public SceneObject? victimEffect;

    /// <summary>Put over each alien in the area while its floor is hatched: whoever is in a locker stands on no floor.</summary>
    public SceneObject? warning;

    /// <summary>Seconds from the start until the doors lock.</summary>
    public float doorLockDelay;

    /// <summary>Seconds from the start until the effect begins.</summary>
    public float effectDelay;

    /// <summary>Seconds from the start until those inside die.</summary>
    public float killDelay;

    /// <summary>Seconds from the start until it goes black.</summary>
    public float blackoutDelay;

    /// <summary>Until it goes black, its floor is hatched.</summary>
    [GameSave] public bool isAnnounced;

    [GameSave] bool triggered;
    [GameSave] bool triggeredBlackout;
    [GameSave] bool triggeredKill;
    [GameSave] bool triggeredDoorLock;
    [GameSave] bool triggeredEffect;
    [GameSave] float timer;

    readonly Dictionary<Entity, SceneObject> warnings = [];
    HashSet<Tile>? tiles;
    bool isHatched;

    HashSet<Tile> Area => tiles ??= GatherTiles();

    protected override void OnAction() => triggered = true;

    protected override void OnStep()
    {
        // A loaded purge goes on when the battle does.
        if (InitialisationManager.initialising)
            return;
        if (triggered)
            Proceed();
        Hatch(isAnnounced && !triggeredBlackout);
        if (warning.Alive())
            Warn(warning);
    }

    void Hatch(bool isDue)
    {
        if (isHatched == isDue)
            return;
        isHatched = isDue;
        // All that are announced share one look.
        var hatched = Scenes.All<PurgeAction>().Where(static purge => purge.isHatched).SelectMany(static purge => purge.Area);
        TileHighlightPlayer.Instance.OrNone()?.SetAoEArea("Purge Area",
            [.. hatched.Select(static tile => tile.pathNode).Distinct()], danger, targets: null);
    }

    void Warn(SceneObject mark)
    {
        var doomed = isHatched ? LifeformManager.Instance.AlienCharacterEntities.FindAll(IsInside) : [];
        foreach (var alien in doomed)
            if (!warnings.ContainsKey(alien))
                warnings[alien] = mark.Copy(alien.Object);
        foreach (var (alien, sign) in warnings)
            sign.OrNone()?.SetActive(doomed.Contains(alien));
    }

    bool IsInside(Entity unit) => unit.IsAlive && unit.CurrentTile.OrNone() is { } tile && Area.Contains(tile);

    void Proceed()
    {
        timer += Time.Step;
        if (Begins(ref triggeredBlackout, blackoutDelay))
            BlackOut(Area);
        if (Begins(ref triggeredKill, killDelay))
            Kill();
        if (Begins(ref triggeredDoorLock, doorLockDelay))
            LockDoors();
        if (Begins(ref triggeredEffect, effectDelay) && effectParent.Alive())
        {
            effectParent.SetActive(true);
            effectParent.Get<Trigger>().OrNone()?.SetOffTrigger();
        }
        enabled = !(triggeredBlackout && triggeredKill && triggeredDoorLock && triggeredEffect);
    }

    bool Begins(ref bool hasRun, float at) => !hasRun && timer > at && (hasRun = true);

    IEnumerable<T> Within<T>() where T : class => purgeParents.Living().SelectMany(parent => parent.AllBelow<T>());

    /// <summary>No vent or locker that opens into the area is a refuge.</summary>
    HashSet<Tile> GatherTiles()
    {
        var area = Within<Tile>().ToHashSet();
        foreach (var spot in Scenes.All<HidingSpot>())
            if (spot.ExternalTile.OrNone() is { } outside && area.Contains(outside) && spot.InternalTile.OrNone() is { } inside)
                area.Add(inside);
        return area;
    }

    static void BlackOut(HashSet<Tile> area)
    {
        foreach (var tile in area)
            tile.tileFOW.PurgeTile();
        FogOfWarManager.Instance.OrNone()?.Recalculate();
    }

    void Kill()
    {
        foreach (var unit in LifeformManager.Instance.AllEntities.Living())
            if (IsInside(unit))
            {
                victimEffect.OrNone()?.Copy(unit.Object);
                unit.Damage(new DamageInfo(unit.health.max.Value, DamageType.Explosion, null, unit.Object, null,
                    _ignoreArmour: true, _isRetaliation: false, null));
            }
        FogOfWarManager.Instance.OrNone()?.Recalculate();
    }

    void LockDoors()
    {
        foreach (var door in Within<Door>())
        {
            door.Close();
            door.Lock();
        }
    }
}
