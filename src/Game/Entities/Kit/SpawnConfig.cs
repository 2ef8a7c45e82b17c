namespace Game;

/// <summary>How many units a unit may have made at once.</summary>
public sealed class SpawnConfig : Component
{
    /// <summary>Holds until the design tables give theirs.</summary>
    [GameSave] public int spawnLimit;

    /// <summary>Always empty: each spawning effect knows its own.</summary>
    [GameSave] public List<Entity> spawnedEntites = [];

    /// <summary>The old limit and the new.</summary>
    public readonly EventList<int, int> onSpawnLimiChanged = new();

    public int SpawnLimit
    {
        get => spawnLimit;
        set
        {
            var old = spawnLimit;
            spawnLimit = value;
            onSpawnLimiChanged.Raise(old, value);
        }
    }

    protected override void OnEnable()
    {
        if (PlayerState.Instance.IsInitialized)
            Init();
        else
            PlayerState.Instance.OnInitialized.Add(Init);
    }

    protected override void OnDisable()
    {
        if (PlayerState.Instance.Alive())
            PlayerState.Instance.OnInitialized.Remove(Init);
    }

    /// <summary>Takes over the limit that the design tables give every player.</summary>
    public void Init() => spawnLimit = PlayerState.Instance.MetaData?.GameplayData?.totalPlayerUnits ?? spawnLimit;
}
