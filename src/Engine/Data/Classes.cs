using System.Reflection;

namespace Engine;

/// <summary>The component classes by the names that content gives them.</summary>
static class Classes
{
    /// <summary>This assembly and all that know it.</summary>
    public static IEnumerable<Assembly> Ours { get; } = FindOurs();

    static readonly Lazy<ILookup<string, Type>> components = new(() =>
        Ours.SelectMany(assembly => assembly.GetTypes())
            .Where(type => typeof(Component).IsAssignableFrom(type) && !type.IsAbstract && !type.ContainsGenericParameters)
            .SelectMany(type => new[] { (Name: type.Name, type), (Name: type.FullName!.Replace('+', '.'), type) }.DistinctBy(entry => entry.Name))
            .ToLookup(entry => entry.Name, entry => entry.type));

    /// <summary>The class of a component; none and a problem for a name that no class has, or several have.</summary>
    public static Type? Component(string name, Node from)
    {
        var found = components.Value[name].ToList();
        if (found.Count == 1)
            return found[0];
        if (found.Count == 0)
            from.Unknown("component", name, components.Value.Select(group => group.Key));
        else
            from.Problem($"several components are called '{name}': {string.Join(", ", found.Select(type => type.FullName))}");
        return null;
    }

    static List<Assembly> FindOurs()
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
