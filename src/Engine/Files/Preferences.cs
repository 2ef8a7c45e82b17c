using System.Text.Json.Nodes;

namespace Engine;

/// <summary>One setting of this device: a number, a text or a flag that outlives the run.</summary>
public sealed class Preference<T>(string key, T initial) where T : notnull
{
    public bool Exists => Preferences.All.ContainsKey(key);

    /// <summary>The stored value; the initial one when nothing, or something else, is stored.</summary>
    public T Value
    {
        get => Preferences.All[key] is JsonValue value && value.TryGetValue<T>(out var stored) ? stored : initial;
        set
        {
            if (!Exists || !Value.Equals(value))
                Preferences.Change(all => all[key] = Plain(value));
        }
    }

    public void Delete() => Preferences.Change(all => all.Remove(key));

    // JsonValue.Create would look at T by reflection, which costs the first use two frames.
    static JsonNode Plain(T value) => value switch
    {
        int number => number,
        float number => number,
        bool flag => flag,
        string text => text,
        _ => throw new NotSupportedException($"A preference can't be a {typeof(T).Name}."),
    };
}

/// <summary>The settings of this device, in one file of the player's folder.</summary>
public static class Preferences
{
    static string? path;
    static JsonObject all = [];
    static FileWriter? file;

    /// <summary>Ends when every change so far is on the disk.</summary>
    internal static Task Saving { get; private set; } = Task.CompletedTask;

    public static void DeleteAll() => Change(all => all.Clear());

    internal static JsonObject All
    {
        get
        {
            var now = Path.Combine(UserFolder.Path, "preferences.json");
            if (path != now)
                (path, file, all) = (now, new(now), SafeFile.Read(now, text => JsonNode.Parse(text)!.AsObject()) ?? []);
            return all;
        }
    }

    internal static void Change(Action<JsonObject> change)
    {
        change(All);
        Saving = file!.Write(all.ToJsonString());
    }
}
