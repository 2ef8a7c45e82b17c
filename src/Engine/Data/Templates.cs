using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Templates by address: one live object each, the same for the whole run.</summary>
public static class Templates
{
    static readonly Dictionary<string, SceneObject> templates = [];

    // Assets outlast a run, and what they refer to keeps its address.
    static readonly ConditionalWeakTable<SceneObject, string> addresses = [];
    static readonly Dictionary<Type, List<string>> holders = [];

    internal static IEnumerable<string> Addresses => Content.Addresses.Where(Content.IsTemplate);

    /// <summary>The template at an address; none, and a problem, for an address that no file has.</summary>
    public static SceneObject? Get(string address)
    {
        if (!templates.ContainsKey(address))
            if (Content.IsTemplate(address))
                Building.Template(address, made =>
                {
                    templates[address] = made;
                    addresses.Add(made, address);
                });
            else
                Content.Problems.Add($"there is no template '{address}'{Spelling.Hint(address, Addresses)}");
        return templates.GetValueOrDefault(address);
    }

    /// <summary>A template, or an object within it: "looks/Grunt/Ember". None, and no problem, when there is no such thing.</summary>
    public static SceneObject? Find(string address)
    {
        var file = address;
        while (!Content.Has(file) && file.LastIndexOf('/') is var slash and > 0)
            file = file[..slash];
        return !Content.IsTemplate(file) ? null : file == address ? Get(file) : Get(file)?.Find(address[(file.Length + 1)..]);
    }

    /// <summary>What <see cref="Find(string)"/> finds it by; none for an object that is no template's.</summary>
    public static string? AddressOf(SceneObject thing) =>
        thing.Parent is { } parent ? AddressOf(parent) is { } above ? $"{above}/{thing.Name}" : null
        : addresses.TryGetValue(thing, out var address) ? address
        : null;

    /// <summary>The templates with a component whose class carries the mark. No other is built to find that out.</summary>
    public static IEnumerable<SceneObject> Holding<TMark>() where TMark : Attribute
    {
        if (!holders.TryGetValue(typeof(TMark), out var found))
        {
            var classes = Classes.NamesOfComponents(type => type.IsDefined(typeof(TMark), inherit: true));
            found = holders[typeof(TMark)] = [.. Addresses.Where(address => Holds(Content.Read(address), classes))];
        }
        return found.Select(address => Get(address)!);
    }

    /// <summary>The template that a piece of content refers to, or an object within it.</summary>
    internal static SceneObject? Find(Node reference)
    {
        var found = Find(reference.Text());
        if (found is null)
            reference.Unknown("template", reference.Text(), Addresses);
        return found;
    }

    internal static void Reset()
    {
        templates.Clear();
        holders.Clear();
    }

    static bool Holds(Node thing, HashSet<string> classes) =>
        Labelled(thing, "components").Any(component => classes.Contains(component.Label))
        || Labelled(thing, "children").Any(child => Holds(child.Body, classes));

    static IEnumerable<Node> Labelled(Node thing, string list) => thing.Find(list)?.Items.Where(item => item.IsLabelled) ?? [];
}
