/*
 * Builds a tree of nodes from the events of the YAML library by recursive descent. Document starts
 * it and catches what the library throws; Value takes one whole value and leaves lists and maps to
 * Items and Entries, which call Value again. They share one parser that only moves forward, so
 * each must consume exactly the events of its own piece. Nodes carry their place in the text, so
 * that later problems can point there.
 */
using YamlDotNet.Core;
using YamlDotNet.Core.Events;

namespace Engine;

/// <summary>Makes nodes of a YAML text. What isn't YAML gives one problem and a node that doesn't exist.</summary>
sealed class NodeParser
{
    readonly string file;
    readonly Problems problems;
    /// <summary>
    /// Kept beside the parser for its position, which serves where an exception brings no usable
    /// place.
    /// </summary>
    readonly Scanner scanner;
    readonly Parser parser;

    NodeParser(string file, TextReader text, Problems problems)
    {
        this.file = file;
        this.problems = problems;
        scanner = new(text);
        parser = new(scanner);
    }

    public static Node Parse(string file, TextReader text, Problems problems) =>
        new NodeParser(file, text, problems).Document();

    Node Document()
    {
        var name = Path.GetFileNameWithoutExtension(file);
        try
        {
            parser.Consume<StreamStart>();
            if (parser.TryConsume<DocumentStart>(out _))
                return Value(name);
        }
        catch (YamlException wrong)
        {
            // Of a tab the library doesn't say where it stands.
            At(wrong.Start.Index > 0 ? wrong.Start : scanner.CurrentPosition)
                .Problem($"this isn't YAML: {wrong.InnerException?.Message ?? wrong.Message}");
            // One syntax error drops the whole file, even the nodes already built.
            return Node.Silent;
        }
        catch (InvalidOperationException)
        {
            // All that the library has to say when an open bracket runs into the next entry of a list.
            At(parser.Current?.Start ?? Mark.Empty)
                .Problem($"this isn't YAML: a bracket between here and line {scanner.CurrentPosition.Line} isn't closed");
            return Node.Silent;
        }
        // An empty text is no mistake: it has no document to start, and gives a node without a
        // value.
        return new Node(new Place(file, 1, 1, problems), name);
    }

    Node Value(string name)
    {
        if (parser.TryConsume<Scalar>(out var scalar))
            return new Node(At(scalar.Start), name, IsNothing(scalar) ? null : scalar.Value);
        if (parser.TryConsume<SequenceStart>(out var list))
            return new Node(At(list.Start), name, Items(name));
        if (parser.TryConsume<MappingStart>(out var map))
        {
            // The parser doesn't know where a pair without braces begins: [Door: { … }].
            var entries = Entries();
            return new Node(entries is [var (_, first), ..] ? first.KeyPlace : At(map.Start), name, entries);
        }
        // The event has to be consumed: left in place, the loops in Items and Entries would meet
        // it again without end.
        var other = parser.Consume<ParsingEvent>();
        At(other.Start).Problem("write the value out; aliases aren't read");
        return new Node(At(other.Start), name);
    }

    List<Node> Items(string name)
    {
        var items = new List<Node>();
        while (!parser.TryConsume<SequenceEnd>(out _))
            items.Add(Value(name));
        return items;
    }

    List<KeyValuePair<string, Node>> Entries()
    {
        var entries = new List<KeyValuePair<string, Node>>();
        while (!parser.TryConsume<MappingEnd>(out _))
        {
            var key = parser.Consume<Scalar>();
            // Read even when the key is a repetition, since its events must be out of the way
            // before the next key.
            var value = Value(key.Value);
            value.KeyPlace = At(key.Start);
            if (entries.Exists(entry => entry.Key == key.Value))
                At(key.Start).Problem($"'{key.Value}' stands here twice; the first one counts");
            else
                entries.Add(new(key.Value, value));
        }
        return entries;
    }

    /// <summary>
    /// Only unquoted text can mean nothing: a bare null does, while "null" in quotes stays text.
    /// </summary>
    static bool IsNothing(Scalar scalar) =>
        scalar.Style == ScalarStyle.Plain && scalar.Value is "" or "~" or "null";

    Place At(Mark mark) => new(file, (int)mark.Line, (int)mark.Column, problems);
}
