namespace Tarnwick;

/// <summary>Tells a save from which template an object was copied, and finds it again by its id.</summary>
public sealed class PrefabInstance : Component
{
    bool isListed;

    /// <summary>All that were made since the level began to load; ask whether one still exists.</summary>
    public static List<PrefabInstance> Instances { get; } = [];

    public string hash { get; set; } = "";
    public SceneObject prefab { get; set; } = null!;

    /// <summary>A new level begins.</summary>
    public static void Reset() => Instances.Clear();

    protected override void OnCreate() => Register();
    protected override void OnDestroy() => Instances.Remove(this);

    /// <summary>A copy that begins switched off isn't created until it is switched on, and a save may come before that.</summary>
    public void Register()
    {
        if (!isListed)
            Instances.Add(this);
        isListed = true;
    }
}
