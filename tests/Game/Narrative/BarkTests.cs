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
            .ToDictionary(unit => unit.identifier, unit => $"{string.Join(',', unit.labels)},{unit.Get<UIInfo>()!.displayName}");
        var barks = XElement.Parse(Content.Get<DialogueDocument>("dialogue/Barks").Text).Elements("pool")
            .ToDictionary(pool => pool.Attribute("category")!.Value, pool => pool.Elements("variation").ToList());

        foreach (var occasion in occasions)
            Assert.All(speakers, who => Assert.True(barks[occasion].Count(bark => May(who.Value, bark)) > 2,
                $"{who.Key} has hardly a word for {occasion}"));
        Assert.All(barks.Values.SelectMany(words => words), bark =>
            Assert.True(speakers.Values.Any(who => May(who, bark)), $"nobody says {bark.Value}"));
    }

    [Fact]
    public void A_dying_cook_has_no_research_to_mourn()
    {
        using var run = new TestRun("Level_Cableway");
        run.UntilOrdersAreTaken();
        var cook = Sneak.On(6, 4);
        cook.CurrentTile!.tileFOW.RevealTile();
        run.Frames(2);

        List<string> said = [];
        while (cook.uiInfo!.SayMessage("DyingQuote") is { } pool && said.Count < 99)
            said.Add(Assert.Single(pool.commands.OfType<MessageCommand>()).data);

        Assert.Contains("barks/dying/civilian/1", said);
        Assert.DoesNotContain(said, line => line.Contains("researcher"));
    }

    [Theory]
    [InlineData(Game.Unit.AlertState.Calm, true)]
    [InlineData(Game.Unit.AlertState.Alert, false)]
    public void Who_goes_his_round_says_calm_things_only_while_he_is_calm(Game.Unit.AlertState state, bool speaks)
    {
        using var post = new Post(Post.Unit("Grunt", 9, 4), "Watch: { extends: props/Post, at: [3, 0, 1] }",
            Post.Unit("LowGuard", 3, 1, more: "Unit: { patrolRoute: /Watch }"));
        var guard = post["LowGuard"];
        guard.CurrentTile!.tileFOW.RevealTile();
        guard.unit!.alertState = state;
        post.Run.Frames(2);

        guard.Run(guard.actions!.DoAction(DefaultActions.Instance.patrolAction, null));
        post.Run.Frames(5);

        Assert.Equal(speaks, DialogueSystem.Instance!.IsMessagePoolActive());
    }

    static bool May(string labels, XElement bark)
    {
        var pool = new DialoguePool();
        pool.SetRestrictTags(bark.Attribute("restrict")?.Value ?? "");
        return pool.Allowed(labels);
    }
}
