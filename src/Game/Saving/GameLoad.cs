using Tarnwick.Utils;

namespace Tarnwick.Saving;

/// <summary>
/// One reading of a save into a level that has just been opened: finds or makes every object, and sets what was kept of it.
/// The after-load pass does the rest.
/// </summary>
public sealed class GameLoad
{
    /// <summary>What is placed in the scenes, and the copies made so far, by hash.</summary>
    readonly Dictionary<string, SceneObject> known = InstanceCache.CacheInstances();

    /// <summary>The hash of each saved copy's template.</summary>
    readonly Dictionary<string, string> prefabLinks = [];
    readonly RecordLoader records;

    GameLoad() => records = new(Hash2Object);

    /// <exception cref="FormatException">The document holds something that no save does.</exception>
    public static void JSONToLevel(JSONObject? document)
    {
        if (document is null)
            return;
        var load = new GameLoad();
        if (document["LEVELDATA"] is { } level)
            load.LoadLevelData(level);
        if (document["PREFABDATA"] is { } templates)
            load.LoadPrefabData(templates);
    }

    void LoadLevelData(JSONObject level)
    {
        foreach (var (_, link) in level["PREFABLINKS"]?.Fields ?? [])
            foreach (var (copy, template) in link.Fields)
                prefabLinks.TryAdd(copy, template.Text);
        var entries = level.All("GAMEOBJECT").ToList();
        HashSet<string> saved = [.. entries.Select(HashOf)];
        if (entries.Count > 0)
            RemoveUnitsOtherThan(saved);
        // Abilities that wait for the same thing act in the order in which they came.
        foreach (var copy in prefabLinks.Keys.Where(saved.Contains))
            Hash2Object(copy);

        foreach (var entry in entries)
        {
            // A template would stay changed for the whole run.
            if (Hash2Object(HashOf(entry)).OrNone() is not { IsTemplate: false } thing)
                continue;
            if (thing.Get<PrefabInstance>().Alive())
            {
                // Units are looked up by their names, and a fresh copy isn't called as it was in play.
                thing.Name = entry["NAME"]?.Text ?? thing.Name;
                thing.SetParent(GetAppropriateParent(entry, thing));
            }
            if (entry["activeSelf"]?.Flag is { } isActive)
                thing.SetActive(isActive);
            LoadComponents(thing, entry);
        }
    }

    void LoadPrefabData(JSONObject templates)
    {
        foreach (var entry in templates.All("PREFAB"))
            if (PrefabCache.Hash2Object(HashOf(entry)).OrNone() is { } template)
                LoadComponents(template, entry);
    }

    static string HashOf(JSONObject entry) => entry.GetFieldAsString("HASH");

    /// <summary>A placed unit that has no entry was gone before the save.</summary>
    static void RemoveUnitsOtherThan(HashSet<string> saved)
    {
        foreach (var thing in GameSave.GetAllValidTransforms())
            if (thing.Alive() && thing.StableId is not null && thing.Get<Entity>().Alive()
                && !saved.Contains(HashConversion.Object2Hash(thing)))
                thing.DestroyNow();
    }

    /// <summary>A copy is made when it is first named: by its own entry, as a parent, or by whoever refers to it.</summary>
    SceneObject? Hash2Object(string hash)
    {
        if (known.TryGetValue(hash, out var thing))
            return thing.OrNone();
        if (prefabLinks.TryGetValue(hash, out var link) && PrefabCache.Hash2Object(link).OrNone() is { } template)
            return known[hash] = InstantiateWrapper.Instantiate(template, Vector3.Zero, Quaternion.Identity, hash);
        return PrefabCache.Hash2Object(hash).OrNone() ?? HashConversion.Hash2Tile(hash).OrNone()?.Object;
    }

    SceneObject? GetAppropriateParent(JSONObject entry, SceneObject child) =>
        Hash2Object(entry.GetFieldAsString("parent")).OrNone() is { IsTemplate: false } parent
        && parent != child && !parent.HasAncestor(child)
            ? parent
            : Grid.Instance.OrNone()?.Object.FindChildOrCreate("Orphans");

    void LoadComponents(SceneObject thing, JSONObject entry)
    {
        foreach (var record in entry.All("COMPONENT"))
            if (thing.Components.FirstOrDefault(component => IsMeant(component, record)).OrNone() is { } component)
                records.FromJSON(component, record);
    }

    static bool IsMeant(Component component, JSONObject record) =>
        TypeInfoCache.GetTypeInfo(component.GetType()).Name == record.GetFieldAsString("TYPE") && component.IsSaved()
        && (component is not TarnwickBehaviour behaviour || record[nameof(behaviour.BEHAVIOUR_INDEX)] is not { } index
            || index.Text == $"{behaviour.BEHAVIOUR_INDEX}");
}
