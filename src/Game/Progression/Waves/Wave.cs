using ZORV_HORDE.Data;
using ZORV_HORDE.Environment;
using ZORV_HORDE.Environment.Patrol;
using ZORV_HORDE.Waves;

/// <summary>Humans that arrive together: over several turns, where the entrances are too few.</summary>
public sealed class Wave
{
    /// <summary>What brings on the wave after it.</summary>
    public enum WaveTrigger { GameStart, GameTrigger, ContinuePreviousWave, PreviousWaveIsDead, AllPreviousWavesAreDead, End }

    public enum WaveState { WaitingForTrigger, InProgress, Finished }

    [Flags]
    public enum WaveFlag : uint { None = 0, HasBoss = 1, HasEncounter = 2, IsLastWave = 4 }

    /// <summary>A unit's template, and the values that take the place of its own.</summary>
    public sealed class SpawnedUnitInfo
    {
        [GameSave] public Entity? entity;
        [GameSave] public HumanUnitData.Stat stat = new();
    }

    /// <summary>The units of the wave, in the order of their coming.</summary>
    [GameSave] public List<SpawnedUnitInfo> enemyEntitiesToSpawn = [];
    [GameSave] public int totalEnemiesToSpawn;
    [GameSave] public WaveTrigger NextwaveTrigger = WaveTrigger.ContinuePreviousWave;
    [GameSave] public WaveState waveState;
    [GameSave] public WaveFlag flag;

    /// <summary>The wave's place in the table of waves, from 0.</summary>
    [GameSave] public int currentWaveNumber;

    /// <summary>All who have come, also those who are gone again: a shorter list means that more are on their way.</summary>
    [GameSave] public List<Entity> spawnedEnts = [];

    /// <summary>All units of the wave have come.</summary>
    [GameSave] public bool waveInitialized;

    /// <summary>The wave's place in the battle, from 0, which goes on where the table begins again.</summary>
    [GameSave] public int order;

    /// <summary>Told when the last unit has come, when the turn of arriving is over, and when none is left.</summary>
    public readonly EventList onWaveSpawn = new(), onPlayerTurnEnd = new(), onAllUnitsInWaveDead = new();

    Vector3 lastEnemyPosition;

    public bool IsBossWave => flag.HasFlag(WaveFlag.HasBoss);
    public bool IsEncounterWave => flag.HasFlag(WaveFlag.HasEncounter);

    public bool SpawnedEntsAlive =>
        spawnedEnts.Count < enemyEntitiesToSpawn.Count || spawnedEnts.Exists(unit => unit.Alive() && unit.IsAlive);

    public void BeginHorde()
    {
        if (waveState == WaveState.WaitingForTrigger)
            waveState = WaveState.InProgress;
    }

    /// <summary>Puts one of those still to come on each free tile of the entrances.</summary>
    public void AttemptSpawnHorde(WaveManager manager, PatrolManager? patrols, PatrolRoute? route = null)
    {
        if (Lesson.IsToCome || waveInitialized)
            return;
        var places = new List<Transform>();
        foreach (var point in manager.spawns.Living())
            point.GetAllValidSpawnPositions(places);
        places = [.. places.Distinct()];
        places.Shuffle();

        var arrivals = places.Zip(enemyEntitiesToSpawn.Skip(spawnedEnts.Count).ToList(),
            (place, next) => Spawn(next, place, manager, patrols, route)).ToList();
        if (arrivals.Count > 0 && manager.focusPoint.Alive())
            FocusPointCam.Instance.PanCamera(arrivals, manager.focusPoint);
        if (spawnedEnts.Count < enemyEntitiesToSpawn.Count)
            return;
        waveInitialized = true;
        onWaveSpawn.Raise();
    }

    /// <summary>Ends the wave's turn of arriving after an attempt, if all have come.</summary>
    public void TurnUpdate()
    {
        if (!waveInitialized)
            return;
        waveState = WaveState.Finished;
        if (!SpawnedEntsAlive)
            Cleared();
        onPlayerTurnEnd.Raise();
    }

    /// <summary>Ties the wave's living units to it again after a load: a save keeps no listeners.</summary>
    public void WavePostLoad(WaveManager manager, PatrolManager? patrols)
    {
        foreach (var unit in spawnedEnts.Living().Where(unit => unit.IsAlive))
        {
            unit.AniController.OrNone()?.SetTrigger("GoToIdle");
            if (unit.unit.Alive())
                unit.unit.patrolManager = patrols;
            AddEntityOnDeathEvent(manager, unit);
            if (unit.labels.Contains("Boss"))
                manager.TeachAfter(unit);
        }
    }

    /// <summary>
    /// Counts a unit off the wave when it goes. One who escapes or is turned never dies, and one who dies is exiled too:
    /// whichever comes first counts.
    /// </summary>
    public void AddEntityOnDeathEvent(WaveManager manager, Entity unit)
    {
        unit.events.onDeath.Add(CountOff);
        unit.events.onExile.Add(CountOff);

        void CountOff()
        {
            unit.events.onDeath.Remove(CountOff);
            unit.events.onExile.Remove(CountOff);
            manager.CountEnemies(-1);
            lastEnemyPosition = unit.Transform.Position;
            if (SpawnedEntsAlive)
            {
                // Whoever has killed the last boss takes that for the end.
                if (flag.HasFlag(WaveFlag.IsLastWave) && unit.HasLabel("Boss"))
                    InfoNotificationManager.Tell("ui/battle/last_guards");
                return;
            }
            if (IsBossWave)
                GlobalEventsManager.Instance.OnBossWaveKilledEvent.Raise();
            Cleared();
        }
    }

    Entity Spawn(SpawnedUnitInfo next, Transform place, WaveManager manager, PatrolManager? patrols, PatrolRoute? route)
    {
        var prey = LifeformManager.Instance.AlienCharacterEntities
            .Lowest(alien => Vector3.Distance(alien.Transform.Position, place.Position));
        var facing = prey.Alive() ? Maths.Look(prey.Transform.Position - place.Position) : place.Rotation;
        var unit = InstantiateWrapper.Instantiate(next.entity!, place.Position, facing);
        unit.Object.SetParent(manager.Object);
        Equip(unit, next.stat);
        unit.Object.SetActive(true);
        unit.OnSpawn();
        unit.UpdateGridObjects();
        AddEntityOnDeathEvent(manager, unit);
        if (unit.unit.OrNone() is { } mind && (route.Alive() || patrols.Alive()))
            (mind.patrolRoute, mind.patrolManager) = (route, route.Alive() ? mind.patrolManager : patrols);
        if (unit.labels.Contains("Boss"))
        {
            NextwaveTrigger = WaveTrigger.AllPreviousWavesAreDead;
            manager.Introduce(unit);
        }
        manager.CountEnemies(1);
        spawnedEnts.Add(unit);
        return unit;
    }

    static void Equip(Entity unit, HumanUnitData.Stat stat)
    {
        unit.SetHealth(stat.health);
        unit.SetArmour(stat.armour);
        unit.SetActionPoints(stat.mp);
        unit.SetAttackActions(stat.aa);
        if (unit.MainAttack.OrNone() is { } attack)
            (attack.damage, attack.Crit) = (stat.damage, stat.crit);
        (unit.dodge, unit.biomassWorth, unit.mutagenWorth, unit.xpWorth) = (stat.dodge, stat.biomass, stat.mutagen, stat.xp);
    }

    void Cleared()
    {
        onAllUnitsInWaveDead.Raise();
        foreach (var prize in (WaveFlag[])[WaveFlag.HasBoss, WaveFlag.HasEncounter])
            if (flag.HasFlag(prize) && PlayerState.Instance.paidInBattles.Claim($"{prize}") > 0)
                VFXEventManager.OnBossChestGrant.Raise(lastEnemyPosition, prize, Chance.Of(Enum.GetValues<BossChestTypes>()));
    }
}
