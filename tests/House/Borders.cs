using System.Reflection;

/// <summary>Who may know whom.</summary>
public class Borders
{
    [Theory]
    [InlineData("Engine", new string[0])]
    [InlineData("Engine.Desktop", new[] { "Engine" })]
    [InlineData("Game", new[] { "Engine" })]
    public void A_layer_knows_only_those_below(string layer, string[] below)
    {
        string[] ours = ["Engine", "Engine.Desktop", "Game", "Play"];
        var known = Assembly.Load(layer).GetReferencedAssemblies().Select(a => a.Name!);
        Assert.Empty(known.Where(name => ours.Contains(name) || name.StartsWith("Raylib", StringComparison.Ordinal))
            .Except(layer == "Engine.Desktop" ? [.. below, "Raylib-cs"] : below));
    }
}
