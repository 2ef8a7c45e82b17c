using static Script;
using static TurnManager;

public sealed class ActionTests : IDisposable
{
    readonly Battle battle = new();

    public void Dispose() => battle.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scripted_pause_holds_the_reactions_until_it_is_stopped_or_destroyed(bool isDestroyed)
    {
        battle.Start();
        var pause = Make<ReactionAction>();
        var (begun, ended) = (pause.onReaction.Counted(), pause.onFinish.Counted());
        pause.DoAction();
        Battle.Reactions.AddReaction(battle.Reaction(battle.Human("Guard"), "look", priority: 1));
        battle.Seconds(2);
        Assert.Equal((1, false), (begun(), battle.Heard.Contains("look")));

        if (isDestroyed)
            pause.Object.Destroy();
        else
            pause.StopReaction();
        battle.Until(() => battle.Heard.Contains("look"));

        Assert.Equal(isDestroyed ? 0 : 1, ended());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_outranks_a_scripted_pause_cuts_in(bool isTakenUpByAWalker)
    {
        battle.Start();
        var (walker, door) = (battle.Alien("Walker"), battle.Alien("Door"));
        var pause = Make<ReactionAction>();
        battle.Frames(1);

        pause.DoAction();
        if (isTakenUpByAWalker)
            walker.Run(Battle.Reactions.HandleReactions());
        battle.Seconds(0.5f);
        Battle.Reactions.AddReaction(battle.Reaction(door, "door", priority: -500));

        battle.Until(() => battle.Heard.Contains("door done"));
    }

    [Theory]
    [InlineData(TurnType.Human, false, 1)]
    [InlineData(TurnType.Any, false, 3)]
    [InlineData(TurnType.Any, true, 2)]
    [InlineData(TurnType.None, false, 0)]
    public void A_round_and_the_next_turns_start_are_told_to_those_who_ask(TurnType side, bool atTheEnd, int expected)
    {
        var times = Make<TurnChangeTrigger>(it => (it.turnType, it.repeatingTrigger, it.triggeredOn) =
            (side, true, atTheEnd ? OnTurnChangedTrigger.TriggerTime.TurnEnd : default)).onTriggered.Counted();
        battle.Frames(1);

        battle.Start();
        battle.EndTurn();
        battle.Until(() => currentTurn == TurnType.Alien);

        Assert.Equal(expected, times());
    }

    [Theory]
    [InlineData(RandomRotationAction.RotationMethod.Set, 100)]
    [InlineData(RandomRotationAction.RotationMethod.Add, 40)]
    public void A_drawn_entry_turns_its_unit_upright(RandomRotationAction.RotationMethod method, float expected)
    {
        var guard = battle.Human("Guard");
        guard.Transform.LocalAngles = new(20, 300, 0);

        Make<RandomRotationAction>(it => it.config = [new() { rotationMethod = method, angle = 100, entity = guard }]).DoAction();

        Assert.InRange(Vector3.Distance(new(0, expected, 0), guard.Transform.LocalAngles), 0, 0.01f);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void A_clips_list_runs_at_its_end_or_at_once(bool waits, int meanwhile)
    {
        var player = Make<ClipPlayer>(it => it.Clips = [Content.Get<Clip>("clips/interface/ObjectiveFlash")]);
        var action =
            Make<PlayAnimationAction>(it => (it.ani, it.animationName, it.waitForFinish) = (player, "ObjectiveFlash", waits));
        var finished = action.onAnimationFinished.Counted();

        action.DoAction();
        battle.Seconds(0.5f);
        Assert.Equal(meanwhile, finished());
        battle.Seconds(0.5f);

        Assert.Equal(1, finished());
    }

    [Fact]
    public void A_clip_that_gives_way_to_another_has_ended()
    {
        var player = Make<ClipPlayer>(it => it.Clips =
            [Content.Get<Clip>("clips/interface/ObjectiveFlash"), Content.Get<Clip>("clips/interface/ObjectiveEntry")]);
        var action =
            Make<PlayAnimationAction>(it => (it.ani, it.animationName, it.waitForFinish) = (player, "ObjectiveFlash", true));
        var finished = action.onAnimationFinished.Counted();
        action.DoAction();

        player.Play("ObjectiveEntry");
        battle.Frames(2);

        Assert.Equal(1, finished());
    }
}
