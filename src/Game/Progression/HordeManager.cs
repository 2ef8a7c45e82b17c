using Tarnwick.Saving;
using ZORV_HORDE.Environment;
using ZORV_HORDE.Environment.Patrol;
using ZORV_HORDE.Waves;

namespace ZORV_HORDE;

/// <summary>Sets a wave battle up. A level that has one is played in the wave mode.</summary>
public sealed class HordeManager : GameBehaviour
{
    static HordeManager? instance;

    /// <summary>The player's Matriarch.</summary>
    public Entity? _playerEntity;

    /// <summary>Opens the map.</summary>
    public EnvironmentManager? _environmentManager;

    /// <summary>Sends the waves; their units stand below it.</summary>
    public WaveManager? _waveManager;

    /// <summary>Tells the waves' units where to walk.</summary>
    public PatrolManager? _patrolManager;

    /// <summary>The alien whose values a lesson sets.</summary>
    string currentLabelForTutorial = "";

    /// <summary>None outside the wave mode.</summary>
    public static HordeManager? Instance => instance = instance.OrNone() ?? Scenes.First<HordeManager>();

    public Entity? PlayerEntity => _playerEntity;

    public override async Task OnPostLoadFirst()
    {
        await base.OnPostLoadFirst();
        if (_environmentManager.Alive())
        {
            _environmentManager.Init();
            UpdateMainPlayerPosition(_environmentManager.GetMatriachSpawnPoint());
        }
        _waveManager.OrNone()?.Initiate();
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        InitialisationManager.Instance.onGameStartEvery.Add(FitUnitsIntoMap);
        // A saved battle opens with the view that was left.
        if (!LoadLevelManager.loadingFromSlot)
            InitialisationManager.Instance.onGameStartEvery.Add(SelectPlayer);
    }

    /// <summary>The map may have been rebuilt since the save: a locker takes along who hides in it, and nobody stays in a wall.</summary>
    static void FitUnitsIntoMap()
    {
        foreach (var unit in LifeformManager.Instance.AllEntities.Living().Where(unit => unit.Object.Active))
        {
            var place = unit.hidingSpot.Alive() ? unit.hidingSpot.InternalTile
                : unit.CurrentTile.OrNone() is { CanBeInvestigated: true } here ? here
                : Scenes.All<Tile>().Where(tile => tile.CanBeInvestigated && !tile.pathNode.IsObstructedByEntity(unit))
                    .MinBy(tile => Vector3.DistanceSquared(tile.Transform.Position, unit.Transform.Position));
            if (place.Alive() && place != unit.CurrentTile)
                unit.movement.TeleportUnit(place.Transform);
        }
    }

    public List<SpawnPoint> GetSpawnPoints() => _environmentManager.OrNone()?.GetSpawnPoints() ?? [];

    public void UpdateMainPlayerPosition(Transform? place)
    {
        if (!place.Alive() || !_playerEntity.Alive())
            return;
        _playerEntity.Object.SetActive(true);
        _playerEntity.centerGridObject!.SetPosition(place);
    }

    /// <summary>Brings the camera to the Matriarch and leaves nothing selected.</summary>
    public void SelectPlayer()
    {
        if (!_playerEntity.Alive())
            return;
        FindInteractableObjects.Instance.Select(_playerEntity.Object);
        CycleUnitsCam.Instance.OrNone()?.PanCameraToPointTime(_playerEntity.Transform.Position);
        FindInteractableObjects.Instance.Select(null);
    }

    /// <summary>Selects the first alien with that label; with no label, nobody.</summary>
    public void SelectEntity(string label)
    {
        if (string.IsNullOrEmpty(label))
            FindInteractableObjects.Instance.Select(null);
        else if (Alien(label).OrNone() is { } unit)
            FindInteractableObjects.Instance.Select(unit.Object);
    }

    /// <summary>The lesson's present step is about the first alien with that label.</summary>
    public void SetSelectable(string label)
    {
        if (Alien(label).OrNone() is { } unit && TutorialManager.Instance.currentStep.OrNone() is { } step)
            step.selectable = unit.Object.Add<TutObject>();
    }

    public void setCurrentLabel(string label) => currentLabelForTutorial = label;
    public void SetAttackActions(int value) => Alien(currentLabelForTutorial).OrNone()?.SetAttackActions(value);
    public void SetActionPoints(int value) => Alien(currentLabelForTutorial).OrNone()?.SetActionPoints(value);
    public void Sethealth(int value) => Alien(currentLabelForTutorial).OrNone()?.SetHealth(value);

    static Entity? Alien(string label) => LifeformManager.Instance.AlienCharacterEntities.Find(alien => alien.HasLabel(label));
}
