using System.Reflection;

namespace Engine;

/// <summary>A short way to write many objects, such as a plan: what stands under its key becomes children.</summary>
public interface IShorthand
{
    static abstract string Key { get; }

    /// <summary>Each is an entry of a list of children: see <see cref="Node.Entry(Place, string, Node)"/>.</summary>
    static abstract IEnumerable<Node> Children(Node written);
}

/// <summary>All shorthands, found by their interface.</summary>
sealed record Shorthand(string Key, Func<Node, IEnumerable<Node>> Children)
{
    static readonly Shorthand[] all =
        [.. Classes.All.Where(type => !type.IsInterface && type.IsAssignableTo(typeof(IShorthand))).Select(Make)];

    public static IEnumerable<Node> ChildrenOf(Node node) =>
        all.Where(shorthand => node[shorthand.Key].Exists)
            .SelectMany(shorthand => shorthand.Children(node[shorthand.Key]))
            .Select(Content.Extended);

    static Shorthand Make(Type type) =>
        (Shorthand)typeof(Shorthand).GetMethod(nameof(For), BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(type).Invoke(null, null)!;

    static Shorthand For<T>() where T : IShorthand => new(T.Key, T.Children);
}
