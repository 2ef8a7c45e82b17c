using System.Xml.Linq;

public sealed class BarkTests
{
    static readonly string[] occasions =
    [
        "SpawnQuote", "CalmMovementQuote", "AlertMovementQuote", "CautiousStateTriggerQuote", "AlertedStateTriggerQuote",
        "DamagedQuote", "DyingQuote", "SearchQuote", "CalmedQuote",
    ];

    [Fact]
    public void Every_human_has_a_choice_of_words_and_every_word_a_human_who_says_it()
    {
        using var run = new TestRun();
        var speakers = Content.In("units").Select(address => Templates.Get(address)!.Get<Entity>()!)
            .Where(unit => unit.faction == Faction.Human && unit.identifier != "")
            .ToDictionary(unit => unit.identifier, unit => string.Join(',', unit.labels));
        var barks = XElement.Parse(Content.Get<DialogueDocument>("dialogue/Barks").Text).Elements("pool")
            .ToDictionary(pool => pool.Attribute("category")!.Value, pool => pool.Elements("variation").ToList());

        foreach (var occasion in occasions)
            Assert.All(speakers, who => Assert.True(barks[occasion].Count(bark => May(who.Value, bark)) > 2,
                $"{who.Key} has hardly a word for {occasion}"));
        Assert.All(barks.Values.SelectMany(words => words), bark =>
            Assert.True(speakers.Values.Any(who => May(who, bark)), $"nobody says {bark.Value}"));
    }

    static bool May(string labels, XElement bark)
    {
        var pool = new DialoguePool();
        pool.SetRestrictTags(bark.Attribute("restrict")?.Value ?? "");
        return pool.Allowed(labels);
    }
}
