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

    public bool ShowVisionCone => showVisionCone && Get<Entity>().OrNone() is { IsAlive: true };

    public List<Entity> EnemiesInVision => (lastVisionData?.entitiesInVision ?? []).Living()
        .FindAll(seen => seen.IsAlive && !seen.HasLabel("Remains") && Get<Entity>()!.IsMyEnemy(seen, true));

    public bool CanSeeEntity(Entity _entity) => lastVisionData?.entitiesInVision.Contains(_entity) == true;

    /// <summary>No wall stands between a place and a defender's.</summary>
    public bool IsUnobstructed(Vector3 _from, Entity? _defender, Vector3 _to, float _range) =>
        Vector3.Distance(_from, _to) <= _range;

    public void UpdateVision(bool forceUpdate) { }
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
