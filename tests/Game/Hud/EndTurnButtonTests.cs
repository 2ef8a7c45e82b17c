public sealed class EndTurnButtonTests
{
    [Fact]
    public void A_touch_does_nothing_a_hold_says_what_comes_and_ends_the_turn_and_a_key_does_it_at_once()
    {
        using var run = new TestRun("Level_Outpost");
        var screen = Scenes.Object("Screen")!;
        var (button, banner) = (screen.Find("EndTurn")!, screen.Find("EndTurnBanner")!);
        var ring = button.Find("Ring")!.Get<Picture>()!;
        var heard = new List<string>();
        GlobalEventsManager.Instance.onEndTurnButtonPressed.Add(() => heard.Add("held"));
        GlobalEventsManager.Instance.onEndTurn += turn => heard.Add($"{turn} over");
        Ready();
        run.Point(Hand.MiddleOf(button.Get<Button>()!));

        Hold(0.1f);
        Assert.Equal((0, false), (ring.Fill, banner.Active));
        LetGo();
        Assert.Empty(heard);

        Hold(1);
        Assert.Equal(0.57f, ring.Fill, 0.02f);
        Assert.True(banner.Active);
        LetGo();
        Assert.Equal((0, false), (ring.Fill, banner.Active));

        Hold(1.8f);
        LetGo();
        Ready();
        Assert.Equal(["held", "held", "Alien over", "Human over"], heard);

        run.Press(Key.Enter);
        Ready();
        Assert.Equal(6, heard.Count);

        void Ready() => run.Until(() => TurnManager.Instance.waitsForPlayer);

        void Hold(float seconds)
        {
            Signals.Press(Key.MouseLeft);
            run.Seconds(seconds);
        }

        void LetGo()
        {
            Signals.Release(Key.MouseLeft);
            run.Seconds(0.6f);
        }
    }
}
