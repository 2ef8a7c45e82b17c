using System.Reflection;
using System.Text.RegularExpressions;

/// <summary>Who may know whom.</summary>
public partial class Borders
{
    [Theory]
    [InlineData("Engine")]
    [InlineData("Engine.Desktop", "Engine", "Raylib-cs")]
    [InlineData("Game", "Engine")]
    public void A_layer_knows_only_those_below(string layer, params string[] below)
    {
        string[] watched = ["Engine", "Engine.Desktop", "Game", "Hive", "Raylib-cs"];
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
        var spoken =
            from file in Directory.EnumerateFiles(engine, "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file)
            where !line.TrimStart().StartsWith("//", StringComparison.Ordinal)
            from Match word in Word().Matches(line)
            where words.Contains(word.Value)
            select $"{Path.GetFileName(file)}: {line.Trim()}";
        Assert.Empty(spoken);
    }

    [GeneratedRegex(@"\b[A-Z]\w+")]
    private static partial Regex Word();
}
