using Tarnwick.Utils;

namespace Tarnwick.Saving;

/// <summary>The names by which saves know objects: each kind of object has its own way to one that outlasts the run.</summary>
public static class HashConversion
{
    const string TilePrefix = "TILE_";

    /// <summary>The name of an object; a component stands for its own. Empty for what a load can't find again.</summary>
    public static string Object2Hash(EngineObject? thing)
    {
        if ((thing is Component component ? component.Object : thing as SceneObject).OrNone() is not { } whole)
            return "";
        return whole.IsTemplate ? PrefabCache.Object2Hash(whole)
            : whole.Get<PrefabInstance>().OrNone() is { hash: not "" } copy ? copy.hash
            : whole.Get<Tile>().OrNone() is { } tile ? Tile2Hash(tile)
            : InstanceCache.Object2Hash(whole);
    }

    public static string Tile2Hash(Tile tile) => TilePrefix + Grid.Instance.WorldToGridSpace(tile.Transform.Position);

    public static Tile? Hash2Tile(string hash) => hash.StartsWith(TilePrefix, StringComparison.Ordinal) && Grid.Instance.Alive()
        && StringParse.ToObject(hash[TilePrefix.Length..], ",", typeof(IntVector2)) is IntVector2 cell
            ? Grid.Instance.GetGridObject<Tile>(cell)
            : null;
}
