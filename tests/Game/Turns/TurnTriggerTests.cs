using static TurnManager;

public sealed class TurnTriggerTests
{
    [Theory]
    [InlineData(true, TurnType.Alien, 0, false, "0")]
    [InlineData(true, TurnType.Alien, 1, true, "1 2 3 4 5")]
    [InlineData(false, TurnType.Human, 1, false, "3")]
    [InlineData(false, TurnType.Alien, 0, true, "0 2 4")]
    public void A_trigger_lets_turns_pass_and_goes_off_once_or_ever_again(
        bool anyTurn, TurnType side, int delay, bool repeats, string expected)
    {
        using var battle = new Battle();
        var trigger = new SceneObject("Trigger").Add<TurnTrigger>();
        (trigger.anyTurn, trigger.turnType, trigger.activationTurnDelay, trigger.repeatingTrigger) = (anyTurn, side, delay, repeats);
        var (turn, heard) = (0, new List<int>());
        trigger.onTriggered.Add(() => heard.Add(turn));
        battle.Frames(1);

        for (; turn < 6; turn++)
            GlobalEventsManager.Instance.onStartTurn.Raise(turn % 2 == 0 ? TurnType.Alien : TurnType.Human);
        trigger.enabled = false;
        GlobalEventsManager.Instance.onStartTurn.Raise(side);

        Assert.Equal(expected, string.Join(' ', heard));
    }
}
