namespace Tarnwick.Utils;

/// <summary>Loaded scenes by a part of their name, and what is in them.</summary>
public static class SceneUtil
{
    /// <summary>The first in the order of loading; the empty text is a part of every name.</summary>
    public static Scene? GetSceneWithNameContaining(string text) => Scenes.Find(text);

    public static IReadOnlyList<SceneObject> GetSceneRoots(string text) => Scenes.Find(text)?.Roots ?? [];

    /// <summary>All objects of all scenes with such a name, inactive ones too, in the order of the trees.</summary>
    public static List<SceneObject> GetAllSceneGameObjects(string text) =>
        [.. Scenes.Loaded.Where(scene => scene.Name.Contains(text, StringComparison.Ordinal))
            .SelectMany(scene => scene.Roots)
            .SelectMany(root => root.AllBelow<Transform>(inactive: true)).Select(transform => transform.Object)];
}
