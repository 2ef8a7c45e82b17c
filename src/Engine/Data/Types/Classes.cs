using System.Reflection;

namespace Engine;

/// <summary>The engine's classes and the game's, and component classes by the names that content gives them.</summary>
public static class Classes
{
    /// <summary>The engine, and all modules that know it.</summary>
    public static IReadOnlyList<Assembly> Modules { get; } = FindModules();

    internal static Type[] All { get; } = [.. Modules.SelectMany(module => module.GetTypes())];

    static readonly Lazy<ILookup<string, Type>> components = new(() =>
        All.Where(type => type.IsAssignableTo(typeof(Component)) && !type.IsAbstract && !type.ContainsGenericParameters)
            .SelectMany(type => NamesOf(type).Select(name => (name, type)))
            .ToLookup(entry => entry.name, entry => entry.type));

    /// <summary>The class of a component; none and a problem for a name that no class has, or several have.</summary>
    internal static Type? Component(string name, Node from)
    {
        var found = components.Value[name].ToList();
        // A class outside all namespaces has no longer name to go by.
        if ((found is [var only] ? only : found.Find(one => one.FullName == name)) is { } type)
            return type;
        if (found.Count == 0)
            from.Unknown("component", name, components.Value.Select(group => group.Key));
        else
            from.Problem($"'{name}' may be {string.Join(" or ", found.Select(type => type.FullName))}: write which");
        return null;
    }

    internal static HashSet<string> NamesOfComponents(Func<Type, bool> test) =>
        [.. components.Value.Where(named => named.Any(test)).Select(named => named.Key)];

    /// <summary>Its own, and with the namespace for where two classes share it.</summary>
    static IEnumerable<string> NamesOf(Type type) =>
        new[] { type.Name, type.FullName!.Replace('+', '.') }.Distinct();

    static List<Assembly> FindModules()
    {
        // The game may not have been loaded yet when its content is: follow what is referenced.
        var engine = typeof(Classes).Assembly;
        var known = AppDomain.CurrentDomain.GetAssemblies().Where(assembly => !assembly.IsDynamic).ToList();
        var ours = new List<Assembly> { engine };
        for (var i = 0; i < known.Count; i++)
        {
            var names = known[i].GetReferencedAssemblies();
            if (!Array.Exists(names, name => name.Name == engine.GetName().Name))
                continue;
            ours.Add(known[i]);
            foreach (var name in names)
                if (!known.Exists(other => other.GetName().Name == name.Name))
                    known.Add(Assembly.Load(name));
        }
        return ours;
    }
}
