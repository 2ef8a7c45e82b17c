using System.Threading;

namespace QUON.Utils;

/// <summary>What came of asking for an asset.</summary>
public sealed record AssetHandle(object? Result);

/// <summary>Loads scenes and assets by their keys, each asset once.</summary>
public static partial class ResourceHelper
{
    static readonly Dictionary<string, AssetHandle> CachedResources = [];
    static readonly Dictionary<string, SceneLoad> LoadedScenes = [];

    /// <summary>The address in <c>content</c> of a key as tables and saves write it: "ZORV/Abilities/Lure.prefab".</summary>
    public static string AddressOf(string key)
    {
        var path = key.StartsWith(LocaliseUtil.pathPrefix, StringComparison.Ordinal)
            ? key[LocaliseUtil.pathPrefix.Length..] : key;
        var extension = Path.GetExtension(path);
        if (extension is ".prefab" or ".png")
            path = path[..^extension.Length];
        var name = path.LastIndexOf('/') + 1;
        string[] spellings = [path, path[..name].ToLowerInvariant() + path[name..]];
        var shelf = extension == ".png" ? Sprite.Folder + "/" : "";
        return spellings.Select(spelling => shelf + spelling).Concat(spellings).FirstOrDefault(Content.Has) ?? path;
    }

    /// <summary>Loads a scene. An additive one that is there, or on its way, isn't loaded again.</summary>
    public static SceneLoad LoadScene(string scenePath, bool additive = false)
    {
        if (!additive)
            LoadedScenes.Clear();
        if (LoadedScenes.GetValueOrDefault(scenePath) is { IsDone: false } or { Scene.IsLoaded: true })
            return LoadedScenes[scenePath];
        return LoadedScenes[scenePath] = Scenes.LoadAsync(scenePath, additive);
    }

    /// <summary>Unloads a scene, whoever has loaded it.</summary>
    public static async Task UnLoadScene(string scenePath)
    {
        if (LoadedScenes.Remove(scenePath, out var load) && !load.IsDone)
            await Wait.Until(() => load.IsDone);
        if (Scenes.Loaded.FirstOrDefault(scene => scene.Name == scenePath) is { } scene)
            Scenes.Unload(scene);
    }

    /// <summary>The asset of a key; none when there is no such asset, or it is of another kind.</summary>
    public static Task<T?> LoadCached<T>(string filePath, CancellationToken cancellationToken = default) where T : class
    {
        var asset = Handle(filePath, filePath).Result as T;
        return Task.FromResult(cancellationToken.IsCancellationRequested ? null : asset);
    }

    /// <summary>
    /// The picture of a key at once, for the main thread, which needs no task; none when there is no such picture.
    /// </summary>
    public static Sprite? CachedPng(string filePath) => Handle(filePath + ".png", filePath + ".png").Result as Sprite;

    /// <summary>The picture of a key. Any thread may ask.</summary>
    public static Task<Sprite?> LoadCachedPng(string filePath)
    {
        if (MainThread.IsCurrent)
            return LoadCached<Sprite>(filePath + ".png");
        var asked = new TaskCompletionSource<Task<Sprite?>>();
        MainThread.Post(() => asked.SetResult(LoadCachedPng(filePath)));
        return asked.Task.Unwrap();
    }

    /// <summary>The component of a template. Fails when there is no such template; none when it lacks the component.</summary>
    public static Task<T?> LoadCachedPrefab<T>(string filePath) where T : Component =>
        Handle(filePath, filePath + ".prefab").Result is SceneObject template
            ? Task.FromResult(template.Get<T>())
            : Task.FromException<T?>(new FileNotFoundException($"There is no template '{filePath}'."));

    public static void UnLoadAsset(string filePath) => CachedResources.Remove(filePath);

    /// <summary>Loads the asset of a key, and remembers nothing of it.</summary>
    public static AssetHandle Load(string key) => new(Content.Find(AddressOf(key)));

    static AssetHandle Handle(string entry, string key) =>
        CachedResources.TryGetValue(entry, out var known) ? known : CachedResources[entry] = Load(key);
}
