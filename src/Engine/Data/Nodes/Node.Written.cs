using System.Globalization;

namespace Engine;

public sealed partial class Node
{
    /// <summary>
    /// An entry for a list of children or components, written by code: its name, and what it says. Values are texts,
    /// numbers, vectors, nodes and lists of nodes.
    /// </summary>
    public static Node Entry(Place place, string name, params (string Key, object Value)[] says) =>
        Entry(place, name, Map(place, says));

    public static Node Map(Place place, params (string Key, object Value)[] says) =>
        new Node(place, "", new List<KeyValuePair<string, Node>>()).With(says);

    public static Node Entry(Place place, string name, Node says) =>
        new(place, name, [KeyValuePair.Create(name, says)]);

    /// <summary>The same map with some entries replaced or added.</summary>
    public Node With(params (string Key, object Value)[] says)
    {
        var above = says.Select(entry => KeyValuePair.Create(entry.Key, Written(entry.Key, entry.Value)));
        return new Node(Place, Name, [.. above]).Over(new(Place, Name, Entries));
    }

    Node Written(string name, object value) => value switch
    {
        Node node => node,
        IEnumerable<Node> list => new(Place, name, [.. list]),
        Vector3 v => new(Place, name, [Written(name, v.X), Written(name, v.Y), Written(name, v.Z)]),
        _ => new(Place, name, Convert.ToString(value, CultureInfo.InvariantCulture)),
    };
}
