/*
 * Collects places on the grid and puts a copy of one template on each when the end-of-turn event
 * carries the alien turn. AddSpawnPoint fills the list, and a facing target set right afterwards
 * belongs to the point added last. Spawning leaves the list as it is, so the same points serve
 * again at the next such event until ClearSpawnPoints is called.
 */
using ZORV_HORDE.Waves;

/// <summary>Brings a lesson's humans: one to each of its points, whenever the player's turn ends.</summary>
public sealed class TutorialWaveAction : Component
{
    static TutorialWaveAction? instance;

    /// <summary>The template of the lesson's humans.</summary>
    public Entity? tutorialUnit;

    /// <summary>How the camera visits them.</summary>
    public FocusPoint? focusPoint;

    /// <summary>The damage that <see cref="OverrideTutorialUnitStat"/> gives one.</summary>
    public int overriddenDamage = 5;

    readonly List<(GridObject Place, Transform? Facing)> spawnPoints = [];
    readonly Listening on = new();

    protected override void OnCreate() => TheOne.FirstWins(ref instance, this);
    protected override void OnFirstStep() => on.Add(GlobalEventsManager.Instance.onEndTurn, OnEndTurn);
    protected override void OnDestroy() => on.End();

    public void SetTutorialUnit(Entity template) => tutorialUnit = template;
    public void AddSpawnPoint(GridObject gridObject) => spawnPoints.Add((gridObject, null));
    public void ClearSpawnPoints() => spawnPoints.Clear();
    public void SpawnUnits() => spawnPoints.ForEach(point => Spawn(point));

    public void SetLastAddedSpawnPointFacingTarget(Transform target)
    {
        // With an empty list the target is dropped, so the point has to be added first.
        if (spawnPoints.Count > 0)
            spawnPoints[^1] = spawnPoints[^1] with { Facing = target };
    }

    public void SpawnUnitsWithCameraPan()
    {
        // Spawn gives null when there is no living template; Living drops those, so the camera is
        // sent only to humans that exist.
        var spawned = spawnPoints.ConvertAll(Spawn).Living();
        if (spawned.Count > 0 && focusPoint.Alive())
            FocusPointCam.Instance.OrNone()?.PanCamera(spawned, focusPoint);
    }

    /// <summary>Makes sure what the human on a tile does: a set damage, no critical hit and no dodge.</summary>
    public void OverrideTutorialUnitStat(GridObject gridObject)
    {
        if (TutorialAIAction.TileOf(gridObject).OrNone() is not { } tile)
            Log.Error("TutorialWaveAction - Tile not found for selected grid object.");
        else if (TutorialAIAction.HumanOn(tile).OrNone() is { } human && human.MainAttack.OrNone() is { } attack)
            (attack.Damage, attack.Crit, human.dodge) = (overriddenDamage, 0, 0);
    }

    void OnEndTurn(TurnManager.TurnType turn)
    {
        if (turn == TurnManager.TurnType.Alien)
            SpawnUnitsWithCameraPan();
    }

    Entity? Spawn((GridObject Place, Transform? Facing) point)
    {
        if (!tutorialUnit.Alive())
        {
            Log.Error($"{nameof(TutorialWaveAction)} on {Name} has no {nameof(tutorialUnit)}.");
            return null;
        }
        var at = point.Place.Transform.Position;
        // The point's own target comes first, then the first living alien; with neither, the human
        // stands unrotated. From (1, 0, 1), a target at (4, 0, 1) gives the look direction (3, 0,
        // 0).
        var facing = point.Facing.OrNone() ?? LifeformManager.Instance.AlienEntities.Living().FirstOrDefault().OrNone()?.Transform;
        var human = InstantiateWrapper.Instantiate(tutorialUnit, at,
            facing.Alive() ? Maths.Look(facing.Position - at) : Quaternion.Identity);
        human.Object.SetParent(WaveManager.Instance.OrNone()?.Object);
        human.Object.SetActive(true);
        human.OnSpawn();
        human.UpdateGridObjects();
        if (human.unit.OrNone() is { } mind)
            (mind.patrolRoute, mind.patrolManager) = (null, null);
        // The death handler keeps hold of the counter raised here, so the same one is lowered even
        // if CurrentEnemyCount has changed by then.
        if (EnemyCountManager.Instance.OrNone()?.CurrentEnemyCount is { } shown)
        {
            shown.Add(1);
            human.events.onDeath.Add(() => shown.Subtract(1));
        }
        return human;
    }
}
