using Tarnwick.Utils;

namespace Tarnwick.Saving;

/// <summary>Writes down the running level, and the state that templates carry, within one frame.</summary>
public static class GameSave
{
    const string NoSave = "NoSave";

    static readonly string[] scenes = ["Level_", "Master", "Campaign"];

    public static JSONObject LevelToJSON()
    {
        var level = new JSONObject();
        var visited = GetAllValidTransforms();
        if (visited.Count == 0)
            return level;
        level.AddFieldIfField("MISSIONHASH", HashConversion.Object2Hash(CampaignProgress.Instance.OrNone()?.LoadedMission));
        level.AddFieldIfField("PREFABLINKS", GetPrefabLinks());
        AddEntries(level, "GAMEOBJECT", visited);
        return level;
    }

    public static JSONObject Prefabs2JSON()
    {
        var templates = new JSONObject();
        AddEntries(templates, "PREFAB", PrefabCache.Saved);
        return templates;
    }

    public static IEnumerable<SceneObject> SceneRootObjects() => scenes.SelectMany(SceneUtil.GetSceneRoots);

    /// <summary>Breadth first, inactive ones too; without what only serves the making of a level, or is tagged "NoSave".</summary>
    public static List<SceneObject> GetAllValidTransforms()
    {
        var visited = SceneRootObjects().Where(root => !root.Name.Contains("Editor")).ToList();
        for (var i = 0; i < visited.Count; i++)
        {
            var children = visited[i].Children;
            for (var child = 0; child < children.Count; child++)
                if (children[child].Tag != NoSave)
                    visited.Add(children[child]);
        }
        return visited;
    }

    /// <summary>
    /// The templates from which a load makes the copies again. A copy that isn't saved must be missing here, or the load would
    /// make it all the same and leave it at the origin.
    /// </summary>
    static JSONObject GetPrefabLinks()
    {
        var links = new JSONObject();
        foreach (var copy in PrefabInstance.Instances)
            if (copy.Alive() && copy.prefab.Alive() && !IsLeftOut(copy.Object))
            {
                var link = new JSONObject();
                link.AddFieldIfField(copy.hash, HashConversion.Object2Hash(copy.prefab));
                links.AddFieldIfField(copy.prefab.Name.ToUpperInvariant(), link);
            }
        return links;
    }

    static bool IsLeftOut(SceneObject thing) => thing.Parent.Alive() && (thing.Tag == NoSave || IsLeftOut(thing.Parent));

    static void AddEntries(JSONObject document, string key, IEnumerable<SceneObject> things)
    {
        foreach (var thing in things)
            if (GameObject2JSON(thing) is { } entry)
                document.AddFieldIfField(key, entry);
    }

    /// <summary>What is written down of an object; none when nothing on it is saved.</summary>
    public static JSONObject? GameObject2JSON(SceneObject thing)
    {
        JSONObject? entry = null;
        // The first is its transform.
        for (var i = 1; i < thing.Components.Count; i++)
        {
            if (!thing.Components[i].IsSaved())
                continue;
            entry ??= BeginEntry(thing);
            if (thing.Components[i].ToJSON() is { } record)
                entry.AddFieldIfField("COMPONENT", record);
        }
        return entry;
    }

    static JSONObject BeginEntry(SceneObject thing)
    {
        var entry = new JSONObject();
        entry.AddFieldIfField("NAME", thing.Name);
        entry.AddFieldIfField("HASH", HashConversion.Object2Hash(thing));
        entry.AddFieldIfField("activeSelf", JSONObject.Of(thing.ActiveSelf));
        entry.AddFieldIfField("parent", FindAppropriateParentHash(thing));
        return entry;
    }

    static string FindAppropriateParentHash(SceneObject thing) => !thing.Parent.Alive() ? ""
        : HashConversion.Object2Hash(thing.Parent) is { Length: > 0 } hash ? hash
        : FindAppropriateParentHash(thing.Parent);
}
