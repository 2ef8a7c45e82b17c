namespace Tarnwick.Saving;

/// <summary>The hashes of templates and of the objects within them, made of their addresses.</summary>
public static class PrefabCache
{
    const string Prefix = "P_";

    /// <summary>The templates that carry state through a run, such as missions, and the objects in them.</summary>
    public static IEnumerable<SceneObject> Saved => Templates.Holding<GameSavePrefabAttribute>()
        .SelectMany(template => template.AllBelow<Transform>(inactive: true), (_, transform) => transform.Object);

    public static string Object2Hash(SceneObject template) => Templates.AddressOf(template) is { } address ? Prefix + address : "";

    public static SceneObject? Hash2Object(string hash) =>
        hash.StartsWith(Prefix, StringComparison.Ordinal) ? Templates.Find(hash[Prefix.Length..]) : null;
}
