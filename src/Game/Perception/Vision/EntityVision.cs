using Game;
using Game.Abilities;
using Tarnwick.Saving;

/// <summary>A unit's eyes: whom and which tiles it sees, and the news of who comes and goes.</summary>
public sealed partial class EntityVision : GameBehaviour
{
    /// <summary>A wall covers the tiles up to this far behind it.</summary>
    const float CoverDepth = 1.6f;

    const TargetConfig.EffectTargetTypes visionTargets = TargetConfig.EffectTargetTypes.Friend
        | TargetConfig.EffectTargetTypes.Enemy | TargetConfig.EffectTargetTypes.IsAlive
        | TargetConfig.EffectTargetTypes.IsDead | TargetConfig.EffectTargetTypes.NotUserTile;

    /// <summary>Without it the unit is blind.</summary>
    [GameSave] public bool canSee = true;

    /// <summary>How far the unit sees, in tiles.</summary>
    [GameSave] public readonly FloatWrapper range = new(7);

    /// <summary>The player sees what the unit sees.</summary>
    [GameSave] public bool revealFog = true;

    /// <summary>Though calm, it looks suspicious until its next turn.</summary>
    [GameSave] public bool isDistracted;

    [GameSave] public VisionData lastVisionData = new();
    [GameSave] public VisionData oldVisionData = new();
    [GameSave] public List<Entity> entitiesEverInVision = [];

    /// <summary>The whole width of its view, in degrees.</summary>
    public readonly FloatWrapper angle = new(90);

    /// <summary>Nobody hides from it behind a low wall.</summary>
    public bool seeThroughLowWalls;

    /// <summary>It looks into the next room.</summary>
    public bool seeThroughHighWalls;

    readonly Listening listening = new();
    Entity user = null!;
    AoEConfig visionAoE = null!;

    public bool CanSee
    {
        get => canSee;
        set
        {
            canSee = value;
            ForceUpdateVision();
        }
    }

    public bool RevealFog
    {
        get => revealFog;
        set
        {
            revealFog = value;
            FogOfWarManager.Instance.OrNone()?.Recalculate();
        }
    }

    public List<Entity> EnemiesInVision => lastVisionData.entitiesInVision.Living()
        .FindAll(seen => seen.IsAlive && !seen.HasLabel("Remains") && user.IsMyEnemy(seen, true));

    public bool CanSeeEntity(Entity? entity) => entity.Alive() && lastVisionData.entitiesInVision.Contains(entity);
    public bool CanSeeTile(Tile tile) => lastVisionData.allVisionTiles.Contains(tile);

    /// <summary>No wall stands between the two places. A low wall only covers a defender with the label "Short".</summary>
    public bool IsUnobstructed(Vector3 from, Entity? defender, Vector3 to, float range) => AoEConfig.AvoidsWall(
        from, to, seeThroughLowWalls || defender.OrNone()?.HasLabel("Short") != true, allowThroughHighWalls: false, range);

    /// <summary>False while an assimilated alien still passes for one of the observer's own.</summary>
    public static bool AssimilatedAlertTest(Entity observer, Entity observed) =>
        !observed.HasLabel("assimilated") || !observer.unit.Alive()
        || observer.unit.alertState == Unit.AlertState.Alert;

    protected override void OnCreate()
    {
        base.OnCreate();
        user = Get<Entity>()!;
        visionConesParent = Object.FindChildOrCreate("VisionCones");
        defaultConeShowState = showVisionCone;
        // Low walls never cut the cone: they only decide who can hide in it.
        visionAoE = new(TargetType.User, visionTargets, AoEConfig.AoEArea.VisionCone, range.Value, default, angle.Value,
            true, seeThroughHighWalls);

        var bus = GlobalEventsManager.Instance;
        listening.Add(bus.onEntityReachedTile, OnEntityReachedTile);
        listening.Add(bus.onDoorStateChanged, OnDoorStateChanged);
        if (InitialisationManager.Instance.OrNone() is { } start)
            listening.Add(start.onUnitInitialise, () => FirstLook());
        range.onValueChanged.Add((_, _) => ForceUpdateVision());
        angle.onValueChanged.Add((_, _) => ForceUpdateVision());
        user.events.onDeathInternal.Add(ForceUpdateVision);
        user.events.onExile.Add(ForceUpdateVision);
        user.events.onUpdateVision.Add(UpdateVisionCone);
        user.events.onAlertStateChange.Add((_, _) => UpdateVisionCone());
        user.events.onAIStart.Add(OnAIStart);
    }

    /// <summary>A unit that appears during a battle is seen at once, and may bar the selected unit's way.</summary>
    protected override void OnEnable()
    {
        if (InitialisationManager.initialising)
            return;
        ShowToOthers(user);
        UpdateVisionCone();
        FindInteractableObjects.SelectedUnit.OrNone()?.commands.OrNone()?.UpdateMoveArea();
    }

    protected override void OnDisable() => Watch(noTiles);

    protected override void OnDestroy()
    {
        listening.End();
        // Units that saw this one still refer to it. With its own lists full, all the dead whom it had seen would stay in memory.
        entitiesEverInVision.Clear();
        (lastVisionData, oldVisionData) = (new(), new());
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        After(0, FirstLook);
        FogOfWarManager.Instance.OrNone()?.DelayedRecalculate();
    }

    Action FirstLook => LoadLevelManager.loadingFromSlot ? RestoreView : ForceUpdateVision;

    /// <summary>
    /// The unit is told of nobody whom it finds in its view: it knew of them before the save, or hasn't noticed them yet, and a
    /// load gives it no reason to.
    /// </summary>
    void RestoreView()
    {
        oldVisionData = lastVisionData = CalculateVisionData();
        user.events.onUpdateVision.Raise();
    }

    void OnEntityReachedTile(Entity mover, Tile from, Tile to)
    {
        if (oldVisionData.entitiesInVision.Contains(mover))
            (CanSeeEntity(mover) ? user.events.onMoveInsideVision : user.events.onExitVision).Raise(mover);
    }

    void OnDoorStateChanged(Door door)
    {
        // A door that has closed changes nothing: it has barred the view since it began to close.
        if (door.state != Door.DoorState.Closed && Watches(door))
            ForceUpdateVision();
    }

    void OnAIStart()
    {
        IsDistracted = false;
        if (user.unit.OrNone() is not { } memory)
            return;
        memory.CheckSpecificTile(memory.TileToInvestigate, LOSRequired: true);
        memory.CheckSpecificTile(memory.LastAlienTile, LOSRequired: true);
        if (EnemiesInVision.Count > 0 || memory.LastAlienTile.Alive())
            memory.quietTurns = 0;
        // A noise only holds the count: whoever is lured again and again would else stay alert for good.
        else if (!memory.TileToInvestigate.Alive())
            memory.quietTurns++;
    }
}
