using static Script;

public sealed class AnnouncerTests : IDisposable
{
    readonly Battle battle = new();
    readonly Announcements speakers = Install();

    public void Dispose() => battle.Dispose();

    /// <summary>What can be read of the line.</summary>
    string Typed => speakers.Get<Label>()!.Text.Split("<color")[0];

    public static Announcements Install() => Templates.Get("screens/battle/story/Announcer")!.Copy().Below<Announcements>()!;

    void Say(string text, string speaker = "Building", TurnManager.TurnType turn = default, int turnsAgo = 0) =>
        speakers.AddPAMessage(new()
        {
            data = text,
            actorName = speaker,
            pool = new() { turnType = turn },
            turnStarted = Battle.Turns.turnCount - turnsAgo,
        });

    [Theory]
    [InlineData("Wait%pause=2% now", "Wait now", "4:pause 2")]
    [InlineData("<speed = 10>%pause%Go", "Go", "0:speed 10, 0:pause ")]
    [InlineData("<b>5%</b> <voffset=2>up</voffset> <color=#fff>", "<b>5%</b> up <color=#fff>", "")]
    [InlineData("50% less,%pause=1% <pause", "50% less, <pause", "9:pause 1")]
    public void Commands_are_cut_out_of_a_line_and_all_else_stays(string written, string text, string commands)
    {
        var line = TypedLine.Parse(written);

        Assert.Equal((text, commands), (line.Text, string.Join(", ", line.Commands.SelectMany(place =>
            place.Select(command => $"{place.Key}:{(command.IsPause ? "pause" : "speed")} {command.Value}")))));
    }

    [Fact]
    public void The_panel_comes_types_at_the_lines_pace_changes_its_speaker_and_leaves()
    {
        var panel = speakers.parentObject.Transform;
        battle.Start();
        var away = panel.LocalPosition;
        Say("%speed=10%Stay calm.%pause=2% Or run.");
        Say("Nobody runs.%pause=1%", "Security");

        battle.Until(() => Typed != "");
        Assert.Equal(speakers.endTextTransform.LocalPosition, panel.LocalPosition);
        battle.Seconds(0.45f);
        Assert.Equal("Stay c", Typed);
        battle.Seconds(2.2f);
        Assert.Equal("Stay calm.", Typed);
        battle.Until(() => Typed == "N");
        battle.Seconds(0.4f);
        Assert.Equal(("Nobody runs.", "Security"), (Typed, Assert.Single(Scenes.All<PAPersonality>()).speakerID));

        battle.Until(() => !speakers.IsPAOnScreen, seconds: 2.5f);
        Assert.Equal(away, panel.LocalPosition);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void News_that_has_waited_too_long_is_dropped(int turns, bool isShown)
    {
        battle.Start();
        Say("News", turnsAgo: turns);

        battle.Until(() => !speakers.IsAnnouncementShowing);

        Assert.Equal(isShown, speakers.IsPAOnScreen);
    }

    [Fact]
    public void A_line_for_the_other_turn_holds_the_queue_but_no_cancel()
    {
        battle.Start();
        Say("Now");
        Say("Later", turn: TurnManager.TurnType.Human);
        Say("After that");
        battle.Seconds(5);
        Assert.Equal(("Now", 2), (Typed, speakers.PAMessageList.Count));

        var cancel = speakers.Run(speakers.CancelAnnouncements());
        battle.Until(() => cancel.IsDone, seconds: 2);
        Say("Anew");

        battle.Until(() => Typed == "Anew", seconds: 2);
    }

    [Fact]
    public void The_first_mood_of_that_very_name_is_mumbled()
    {
        var (first, second) = (Make<AudioLibrary>(), Make<AudioLibrary>());
        var voice = Make<MumbletalkManager>(it =>
            it.emotions = [new() { emotion = "Calm", library = first }, new() { emotion = "Calm", library = second }]);

        Assert.Equal((first, null), (voice.GetLibraryFromEmotion("Calm"), voice.GetLibraryFromEmotion("calm")));
    }
}
