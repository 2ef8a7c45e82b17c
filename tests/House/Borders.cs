using System.Reflection;
using System.Text.RegularExpressions;

/// <summary>Who may know whom.</summary>
public partial class Borders
{
    [Theory]
    [InlineData("Engine")]
    [InlineData("Engine.Desktop", "Engine", "Raylib-cs")]
    [InlineData("Game", "Engine")]
    [InlineData("Spare", "Engine", "Game")]
    public void A_layer_knows_only_those_below(string layer, params string[] below)
    {
        string[] watched = ["Engine", "Engine.Desktop", "Game", "Spare", "Hive", "Raylib-cs"];
        var known = Assembly.Load(layer).GetReferencedAssemblies().Select(assembly => assembly.Name!);
        Assert.Empty(known.Intersect(watched).Except(below));
    }

    [Fact]
    public void The_engine_speaks_no_word_of_the_game()
    {
        // "Room" and "Tile" may be an echo and a pattern too; "HidingSpot" and "Matriarch" mean one thing only.
        var words = Assembly.Load("Game").GetTypes().Where(type => type.IsSubclassOf(typeof(Component))).Select(type => type.Name)
            .Where(name => name.Skip(1).Any(char.IsUpper)).Concat(["Ability", "Alien", "Door", "Entity", "Matriarch", "Vent"]).ToHashSet();
        var engine = Path.Combine(Content.Folder, "../src/Engine");
        Assert.Empty(WordsIn(engine, "*.cs", Word()).Intersect(words));
    }

    [Fact]
    public void A_spare_part_that_content_uses_has_left_its_drawer()
    {
        // Of two classes of one name, content means the game's by that name alone. "Copy" and "Data" mean too much to be looked for.
        var game = Assembly.Load("Game").GetTypes().Select(type => type.Name).ToHashSet();
        var parts = Assembly.Load("Spare").GetTypes().Where(type => type.IsPublic && type.Name.Skip(1).Any(char.IsUpper)).ToList();
        var used = WordsIn(Content.Folder, "*.yaml", Name()).ToHashSet();
        Assert.NotEmpty(parts);
        Assert.DoesNotContain(parts, part => used.Contains(part.FullName!) || used.Contains(part.Name) && !game.Contains(part.Name));
        // Content writes the key of a shorthand, and never its name.
        Assert.DoesNotContain(parts, part => part.IsAssignableTo(typeof(IShorthand)));
    }

    /// <summary>A figure may leave out what it is told, so a slip in a name would never be noticed.</summary>
    [Fact]
    public void What_the_game_tells_a_figure_some_animator_knows()
    {
        var told = WordsIn(Path.Combine(Content.Folder, "../src/Game"), "*.cs", Parameter()).ToHashSet();
        Assert.Contains("MoveSpeed", told);
        Assert.Empty(told.Except(Content.In("animators").SelectMany(address => Content.Get<StateMachine>(address)!.Parameters)
            .Select(parameter => parameter.Name)));
    }

    /// <summary>A term that nobody has written is shown by its key. Between braces, and after a last slash, any name may stand.</summary>
    [Fact]
    public void What_the_code_names_among_terms_or_files_is_there()
    {
        using var run = new TestRun();
        var there = LocaliseUtil.WrittenTerms.Concat(Content.Addresses).ToList();
        var kinds = LocaliseUtil.WrittenTerms.Select(term => term.Split('/')[0]).ToHashSet();
        var named = WordsIn(Path.Combine(Content.Folder, "../src"), "*.cs", Address()).Distinct()
            .Where(name => kinds.Contains(name.Split('/')[0])).ToList();
        Assert.Contains("ui/result/{what}", named);
        Assert.DoesNotContain(named, name =>
        {
            var pattern = new Regex($"^{Hole().Replace(name, ".+")}{(name.EndsWith('/') ? "" : "$")}");
            return !there.Exists(pattern.IsMatch);
        });
    }

    static IEnumerable<string> WordsIn(string folder, string files, Regex word) =>
        from file in Directory.EnumerateFiles(folder, files, SearchOption.AllDirectories)
        from line in File.ReadLines(file)
        where !line.TrimStart().StartsWith("//", StringComparison.Ordinal) && !line.TrimStart().StartsWith('#')
        from Match match in word.Matches(line)
        select match.Groups[^1].Value;

    [GeneratedRegex(@"\b[A-Z]\w+")]
    private static partial Regex Word();

    [GeneratedRegex(@"\b[A-Z][\w.]+")]
    private static partial Regex Name();

    [GeneratedRegex(@"(?:Set|Reset|Get|Has)(?:Float|Int|Integer|Bool|BoolTrue|BoolFalse|Trigger)\(""(\w+)""")]
    private static partial Regex Parameter();

    [GeneratedRegex(@"""(?:ZORV/)?([a-z_]+/[^""\s]*)""")]
    private static partial Regex Address();

    [GeneratedRegex(@"\{.*?\}")]
    private static partial Regex Hole();
}
