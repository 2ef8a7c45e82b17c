namespace QUON.Utils;

/// <summary>Keeps copies of templates switched off until they are shown again, for screens with many of a kind.</summary>
public sealed class ObjectPool : Component
{
    public enum StartupPoolMode { AtCreation, AtStart, CallManually }

    public sealed class StartupPool
    {
        /// <summary>How many copies it begins with.</summary>
        public int size;
        public SceneObject? prefab;
    }

    static ObjectPool? _instance;

    /// <summary>When the pools that content wants are made.</summary>
    public StartupPoolMode startupPoolMode;
    public List<StartupPool> startupPools = [];

    readonly Dictionary<SceneObject, Stack<SceneObject>> pooledObjects = [];
    readonly Dictionary<SceneObject, SceneObject> spawnedObjects = [];
    bool startupPoolsCreated;

    public static ObjectPool instance => TheOne.WhenAsked(ref _instance, nameof(ObjectPool));

    /// <summary>Makes the pools that content wants, once.</summary>
    public static void CreateStartupPools()
    {
        if (instance.startupPoolsCreated)
            return;
        instance.startupPoolsCreated = true;
        foreach (var pool in instance.startupPools)
            if (pool.prefab.Alive())
                CreatePool(pool.prefab, pool.size);
    }

    public static bool IsPoolExist(SceneObject template) => instance.pooledObjects.ContainsKey(template);

    /// <summary>Makes a template's pool with so many copies in it, unless it has one.</summary>
    public static void CreatePool(SceneObject template, int size = 0)
    {
        if (!instance.pooledObjects.TryAdd(template, []))
            return;
        // Copies of a template that is off don't come to life before they are spawned.
        var wasActive = template.ActiveSelf;
        template.SetActive(false);
        for (var i = 0; i < size; i++)
            instance.pooledObjects[template].Push(template.Copy(instance.Object));
        template.SetActive(wasActive);
    }

    public static void CreatePool(Component template, int size = 0) => CreatePool(template.Object, size);

    /// <summary>An active copy, from the template's pool if it has one. Where it belongs is the caller's to say.</summary>
    public static SceneObject Spawn(SceneObject template, Vector3 position = default, Quaternion? rotation = null)
    {
        var pool = instance.pooledObjects.GetValueOrDefault(template);
        SceneObject? copy = null;
        while (!copy.Alive() && pool?.TryPop(out copy) == true) { }
        copy = copy.OrNone() ?? template.Copy();
        if (pool != null)
            instance.spawnedObjects[copy] = template;
        copy.Transform.LocalPosition = position;
        copy.Transform.LocalRotation = rotation ?? Quaternion.Identity;
        copy.SetActive(true);
        return copy;
    }

    public static T Spawn<T>(T template, Vector3 position = default, Quaternion? rotation = null) where T : Component =>
        Spawn(template.Object, position, rotation).Get<T>()!;

    /// <summary>Takes a copy back into its pool. What no pool spawned is destroyed.</summary>
    public static void Recycle(SceneObject copy)
    {
        // Copies also come back while their scene goes: no time to make a pool.
        if (!_instance.Alive() || !_instance.spawnedObjects.Remove(copy, out var template))
        {
            copy.DestroyNow();
        }
        else if (copy.Alive())
        {
            copy.SetActive(false);
            copy.SetParent(_instance.Object, keepWorld: false);
            _instance.pooledObjects[template].Push(copy);
        }
    }

    /// <summary>Takes a copy back into its pool after so many seconds.</summary>
    public static void Recycle(SceneObject copy, float delay)
    {
        if (!IsSpawned(copy))
        {
            copy.DestroyNow();
            return;
        }
        instance.After(delay, () =>
        {
            // It may have come back meanwhile.
            if (IsSpawned(copy))
                Recycle(copy);
        });
    }

    /// <summary>Takes back every copy of a template that is in use.</summary>
    public static void RecycleAll(SceneObject template) => GetSpawned(template).ForEach(Recycle);

    public static void RecycleAll()
    {
        if (_instance.Alive())
            _instance.spawnedObjects.Keys.ToList().ForEach(Recycle);
    }

    public static bool IsSpawned(SceneObject copy) => _instance.Alive() && _instance.spawnedObjects.ContainsKey(copy);

    /// <summary>The copies that wait in a template's pool.</summary>
    public static List<SceneObject> GetPooled(SceneObject template) =>
        [.. _instance.OrNone()?.pooledObjects.GetValueOrDefault(template) ?? []];

    /// <summary>The copies of a template that are in use.</summary>
    public static List<SceneObject> GetSpawned(SceneObject template) => _instance.Alive()
        ? [.. _instance.spawnedObjects.Where(entry => entry.Value == template).Select(entry => entry.Key)]
        : [];

    public static int CountPooled(SceneObject template) => GetPooled(template).Count;
    public static int CountSpawned(SceneObject template) => GetSpawned(template).Count;
    public static int CountAllPooled() => _instance.OrNone()?.pooledObjects.Values.Sum(pool => pool.Count) ?? 0;

    /// <summary>Empties a template's pool; the pool stays.</summary>
    public static void DestroyPooled(SceneObject template)
    {
        GetPooled(template).ForEach(copy => copy.Destroy());
        _instance.OrNone()?.pooledObjects.GetValueOrDefault(template)?.Clear();
    }

    public static void DestroyAll(SceneObject template)
    {
        RecycleAll(template);
        DestroyPooled(template);
    }

    protected override void OnCreate()
    {
        _instance = this;
        if (startupPoolMode == StartupPoolMode.AtCreation)
            CreateStartupPools();
    }

    protected override void OnFirstStep()
    {
        if (startupPoolMode == StartupPoolMode.AtStart)
            CreateStartupPools();
    }

    protected override void OnDisable()
    {
        foreach (var copy in spawnedObjects.Keys.Concat(pooledObjects.Values.SelectMany(pool => pool)))
            copy.Destroy();
        spawnedObjects.Clear();
        pooledObjects.Clear();
    }
}

/// <summary>What the pool does, asked of the template or the copy.</summary>
public static class ObjectPoolExtensions
{
    public static void CreatePool(this SceneObject template, int size = 0) => ObjectPool.CreatePool(template, size);
    public static SceneObject Spawn(this SceneObject template, Vector3 position = default, Quaternion? rotation = null) =>
        ObjectPool.Spawn(template, position, rotation);
    public static T Spawn<T>(this T template, Vector3 position = default, Quaternion? rotation = null) where T : Component =>
        ObjectPool.Spawn(template, position, rotation);
    public static void Recycle(this SceneObject copy) => ObjectPool.Recycle(copy);
    public static void Recycle(this SceneObject copy, float delay) => ObjectPool.Recycle(copy, delay);
    public static void RecycleAll(this SceneObject template) => ObjectPool.RecycleAll(template);
    public static int CountPooled(this SceneObject template) => ObjectPool.CountPooled(template);
    public static int CountSpawned(this SceneObject template) => ObjectPool.CountSpawned(template);
    public static List<SceneObject> GetPooled(this SceneObject template) => ObjectPool.GetPooled(template);
    public static List<SceneObject> GetSpawned(this SceneObject template) => ObjectPool.GetSpawned(template);
    public static void DestroyPooled(this SceneObject template) => ObjectPool.DestroyPooled(template);
    public static void DestroyAll(this SceneObject template) => ObjectPool.DestroyAll(template);
}
