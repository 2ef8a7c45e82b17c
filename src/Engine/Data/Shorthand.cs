using System.Reflection;

namespace Engine;

/// <summary>A short way to write many objects, such as a plan: a class turns what stands under its key into children.</summary>
public interface IShorthand
{
    static abstract string Key { get; }

    /// <summary>Each is written as under "children": a name, and below it what the object is.</summary>
    static abstract IEnumerable<Node> Children(Node written);
}

static class Shorthand
{
    static readonly Lazy<List<(string Key, Func<Node, IEnumerable<Node>> Expand)>> all = new(() =>
        [.. Classes.Ours.SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.IsInterface && typeof(IShorthand).IsAssignableFrom(type))
            .Select(type => ((string, Func<Node, IEnumerable<Node>>))typeof(Shorthand)
                .GetMethod(nameof(Of), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(type).Invoke(null, null)!)]);

    public static IEnumerable<Node> ChildrenOf(Node node) =>
        all.Value.Where(shorthand => node[shorthand.Key].Exists).SelectMany(shorthand => shorthand.Expand(node[shorthand.Key]));

    static (string, Func<Node, IEnumerable<Node>>) Of<T>() where T : IShorthand => (T.Key, T.Children);
}
