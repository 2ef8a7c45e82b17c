namespace QUON.Utils;

/// <summary>Keeps copies of templates switched off until they are shown again, for screens with many of a kind.</summary>
public sealed class ObjectPool : Component
{
    static ObjectPool? _instance;

    readonly Dictionary<SceneObject, Stack<SceneObject>> pooledObjects = [];
    readonly Dictionary<SceneObject, SceneObject> spawnedObjects = [];

    static ObjectPool instance => TheOne.WhenAsked(ref _instance, nameof(ObjectPool));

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

    /// <summary>An active copy, from the template's pool if it has one. Where it belongs is the caller's to say.</summary>
    public static SceneObject Spawn(SceneObject template)
    {
        var pool = instance.pooledObjects.GetValueOrDefault(template);
        SceneObject? copy = null;
        while (!copy.Alive() && pool?.TryPop(out copy) == true) { }
        copy = copy.OrNone() ?? template.Copy();
        if (pool != null)
            instance.spawnedObjects[copy] = template;
        copy.Transform.LocalPosition = Vector3.Zero;
        copy.Transform.LocalRotation = Quaternion.Identity;
        copy.SetActive(true);
        return copy;
    }

    public static T Spawn<T>(T template) where T : Component => Spawn(template.Object).Get<T>()!;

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

    /// <summary>Takes back every copy of a template that is in use.</summary>
    public static void RecycleAll(SceneObject template)
    {
        if (!_instance.Alive())
            return;
        foreach (var (copy, itsTemplate) in _instance.spawnedObjects.ToArray())
            if (itsTemplate == template)
                Recycle(copy);
    }

    protected override void OnDestroy()
    {
        foreach (var copy in spawnedObjects.Keys)
            copy.Destroy();
    }
}
