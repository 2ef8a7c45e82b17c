namespace Tarnwick;

/// <summary>Makes the copies that a save has to know of.</summary>
public static class InstantiateWrapper
{
    /// <summary>A copy with an id: a saved one's own, or a new one when none is given.</summary>
    public static SceneObject Instantiate(SceneObject template, Vector3 position, Quaternion rotation, string hash = "")
    {
        var copy = template.Copy(position, rotation);
        var instance = copy.Get<PrefabInstance>().OrNone() ?? copy.Add<PrefabInstance>();
        instance.prefab = template;
        instance.hash = hash == "" ? TGUIDs.GetNewGUID("PI_") : hash;
        instance.Register();
        return copy;
    }

    public static T Instantiate<T>(T template, Vector3 position, Quaternion rotation, string hash = "")
        where T : Component => Instantiate(template.Object, position, rotation, hash).Get<T>()!;
}
