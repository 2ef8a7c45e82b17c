using YamlDotNet.Core;
using YamlDotNet.Core.Events;

namespace Engine;

/// <summary>Makes nodes of a YAML text. What isn't YAML gives one problem and a node that doesn't exist.</summary>
sealed class NodeParser
{
    readonly string file;
    readonly Problems problems;
    readonly Scanner scanner;
    readonly Parser parser;
    readonly List<(Place Where, string What)> mistakes = [];

    NodeParser(string file, TextReader text, Problems problems)
    {
        this.file = file;
        this.problems = problems;
        scanner = new(text);
        parser = new(scanner);
    }

    public static Parsed Parse(string file, TextReader text, Problems problems)
    {
        var parser = new NodeParser(file, text, problems);
        return new(parser.Document(), parser.mistakes);
    }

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
            Note(wrong.Start.Index > 0 ? wrong.Start : scanner.CurrentPosition,
                $"this isn't YAML: {wrong.InnerException?.Message ?? wrong.Message}");
            return Node.Silent;
        }
        catch (InvalidOperationException)
        {
            // All that the library has to say when an open bracket runs into the next entry of a list.
            Note(parser.Current?.Start ?? Mark.Empty,
                $"this isn't YAML: a bracket between here and line {scanner.CurrentPosition.Line} isn't closed");
            return Node.Silent;
        }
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
        var other = parser.Consume<ParsingEvent>();
        Note(other.Start, "write the value out; aliases aren't read");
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
            var value = Value(key.Value);
            value.KeyPlace = At(key.Start);
            if (Node.IndexOf(key.Value, entries) >= 0)
                Note(key.Start, $"'{key.Value}' stands here twice; the first one counts");
            else
                entries.Add(new(key.Value, value));
        }
        return entries;
    }

    static bool IsNothing(Scalar scalar) =>
        scalar.Style == ScalarStyle.Plain && scalar.Value is "" or "~" or "null";

    void Note(Mark mark, string what) => mistakes.Add((At(mark), what));

    Place At(Mark mark) => new(file, (int)mark.Line, (int)mark.Column, problems);
}

/// <summary>Mistakes are told only when it is taken: so they keep their order, whoever parsed it and when.</summary>
sealed class Parsed(Node node, List<(Place Where, string What)> mistakes)
{
    public Node Take()
    {
        foreach (var (where, what) in mistakes)
            where.Problem(what);
        return node;
    }
}
