using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Saving;

/// <summary>The hashes of what is placed in a scene. They follow from the objects' ids, so they are the same at every start.</summary>
public static class InstanceCache
{
    static readonly ConditionalWeakTable<SceneObject, string> hashes = [];

    /// <summary>The hash of a placed object; empty for one that was made in play.</summary>
    public static string Object2Hash(SceneObject thing) => thing.StableId is null ? "" : hashes.GetValue(thing, GenerateHash);

    /// <summary>All that is placed in the scenes that saves keep, by hash.</summary>
    public static Dictionary<string, SceneObject> CacheInstances()
    {
        var placed = new Dictionary<string, SceneObject>();
        foreach (var root in GameSave.SceneRootObjects())
            foreach (var transform in root.AllBelow<Transform>(inactive: true))
                if (transform.Object.StableId is not null)
                    placed.TryAdd(Object2Hash(transform.Object), transform.Object);
        return placed;
    }

    static string GenerateHash(SceneObject thing)
    {
        var scene = thing.Scene!.Name;
        var prefix = scene.Contains("Campaign") ? "C_" : scene.Contains("Master") ? "MI_" : "I_";
        return prefix + new Guid(SHA256.HashData(Encoding.UTF8.GetBytes($"{scene}:{thing.StableId}")).AsSpan(0, 16));
    }
}
