using System.Reflection;

namespace Engine;

/// <summary>A class that reads files of its own, and the folder where these lie.</summary>
sealed record AssetKind(string Folder, Func<string, object> Get)
{
    public static IReadOnlyDictionary<Type, AssetKind> All { get; } =
        Classes.All.Where(type => !type.IsInterface && DataKinds.IsAsset(type) && !DataKinds.IsAsset(type.BaseType!))
            .ToDictionary(type => type, Make);

    /// <summary>Who reads a file: none for templates and scenes.</summary>
    public static AssetKind? Of(string address) =>
        All.Values.FirstOrDefault(kind => address.StartsWith(kind.Folder + "/", StringComparison.Ordinal));

    static AssetKind Make(Type type) =>
        (AssetKind)typeof(AssetKind).GetMethod(nameof(For), BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(type).Invoke(null, null)!;

    static AssetKind For<T>() where T : class, IAsset<T> => new(T.Folder, Content.Get<T>);
}
