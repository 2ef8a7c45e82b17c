using static Script;

public sealed class DialogueTests : IDisposable
{
    readonly Battle battle = new();
    readonly Announcements speakers = AnnouncerTests.Install();
    readonly List<string> said = [];

    public DialogueTests() => speakers.Run(TakeDown());

    public void Dispose() => battle.Dispose();

    IEnumerator TakeDown()
    {
        while (true)
        {
            var typed = speakers.Get<Label>()!.Text.Split("<color")[0];
            if (speakers.PAMessageList is [var line, ..] && typed == line.data && said.LastOrDefault() != typed)
                said.Add(typed);
            yield return null;
        }
    }

    DialogueSystem Read(params string[] documents)
    {
        var system = Make<DialogueSystem>(it =>
            it.textAssets = [.. documents.Select(pools => new DialogueDocument($"<all>{pools}</all>"))]);
        battle.Start();
        return system;
    }

    static string Pool(string name, string variation = "", string turn = "") => $"""
        <pool category="{name}" turnAllowed="{turn}"><variation {variation}><!-- two lines -->
          <line actor="Desk" delay="1.2">{name} 1</line><line actor="Desk" delay="1">{name} 2</line>
        </variation></pool>
        """;

    [Fact]
    public void A_dialogue_for_the_other_turn_holds_the_queue_and_a_unique_one_is_said_once()
    {
        var system = Read(Pool("a", turn: "humans") + Pool("MiscMessage"));
        battle.Human("Guard", turn: _ => new[] { Wait.Seconds(5) }.GetEnumerator());
        system.StartDialogue("a", null);
        Bus.onPAEventTrigger.Raise(DialogueSystem.TriggerEvents.MiscMessage, 100);
        battle.Seconds(1);
        Assert.Empty(said);

        battle.EndTurn();
        battle.Seconds(4.5f);

        Assert.Equal(["a 1", "a 2", "MiscMessage 1", "MiscMessage 2"], said);
        Assert.Null(system.StartDialogue("a", null));
        Assert.False(system.noPAThisRound);
    }

    [Theory]
    [InlineData(99, "a 1, a 2, b 1, b 2, a 1, a 2")]
    [InlineData(5, "a 1, b 1, b 2, a 1, a 2")]
    public void A_more_urgent_dialogue_cuts_in_and_what_it_cut_is_whole_the_next_time(int priority, string expected)
    {
        var system = Read(Pool("a", "unique='false'") + Pool("b", $"priorityValue='{priority}'"));
        system.StartDialogue("a", null);
        battle.Until(() => said.Count > 0);

        system.StartDialogue("b", null);
        battle.Seconds(5);
        system.StartDialogue("a", null);
        battle.Seconds(4);

        Assert.Equal(expected, string.Join(", ", said));
    }

    [Theory]
    [InlineData(5, "a 1, b 1, b 2, c 1, c 2")]
    [InlineData(50, "a 1, b 1, b 2, c 1, c 2")]
    [InlineData(1, "a 1, c 1, c 2")]
    public void What_is_asked_for_while_an_urgent_dialogue_clears_the_way_is_said_after_it_unless_it_is_more_urgent(int priority, string expected)
    {
        var system = Read(Pool("a") + Pool("b", "priorityValue='5'") + Pool("c", $"priorityValue='{priority}'"));
        system.StartDialogue("a", null);
        battle.Until(() => said.Count > 0);

        system.StartDialogue("b", null);
        battle.Seconds(0.2f);
        system.StartDialogue("c", null);
        battle.Seconds(9);

        Assert.Equal(expected, string.Join(", ", said));
    }

    [Theory]
    [InlineData("", "", true)]
    [InlineData("a or b and c", "c,b", true)]
    [InlineData("a or b and c", "a", false)]
    [InlineData("guard  and alert", "ALERT,LOWGUARD", true)]
    [InlineData("guard", "", false)]
    public void Tags_choose_among_variations(string restriction, string tags, bool expected) =>
        Assert.Equal(expected, Read(Pool("a", $"restrict='{restriction}'")).ConsumeMessagePool("a", tags) != null);

    [Fact]
    public void What_is_wrong_in_a_document_is_told_and_the_rest_is_read()
    {
        using var log = new LogLines();

        var system = Read(Pool("lost") + "<pool>", Pool("a") + Pool("a") + "<pool><variation><sing /></variation></pool>");

        Assert.Contains(log, line => line.StartsWith("XML error: ", StringComparison.Ordinal));
        Assert.Equal(["Category a has", "Dialogue pool ", "Unknown Comman"], battle.TakeErrors().Select(error => error[..14]));
        Assert.Equal([false, true, true, false],
            "lost a a a".Split(' ').Select(name => system.ConsumeMessagePool(name, "") != null));
    }

    [Theory]
    [InlineData("Wave", "Wave", AnimationCommandType.Trigger)]
    [InlineData("Sit  FALSE", "Sit", AnimationCommandType.SetBool)]
    [InlineData("Mood 2.5 more", "Mood", AnimationCommandType.SetNumberValue)]
    [InlineData("Wave twice", "Wave", AnimationCommandType.Trigger)]
    public void A_cue_is_what_its_second_word_makes_it(string text, string name, AnimationCommandType kind)
    {
        var cue = Cue.Parse(text);

        Assert.Equal((name, kind), (cue.Parameter, cue.Kind));
    }

    [Theory]
    [InlineData("Actor1, Actor0", "Bo Al")]
    [InlineData("Actor7,Desk,Actor", "Al")]
    public void Actors_are_found_by_their_numbers(string named, string expected)
    {
        var command = new HideBubbleCommand();
        command.SetOverrideActors([battle.Human("Al"), battle.Human("Bo")]);

        Assert.Equal(expected, string.Join(' ', command.FindEntityActors(named).Select(actor => actor.Name)));
    }
}
