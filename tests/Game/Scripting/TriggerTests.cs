using Tarnwick.Saving;
using static Script;

public sealed class TriggerTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData("", 1)]
    [InlineData("repeating", 2)]
    [InlineData("disabled", 0)]
    [InlineData("inactive", 0)]
    [InlineData("loading", 0)]
    [InlineData("loading allowed", 1)]
    [InlineData("loading disabled inactive override", 2)]
    public void The_gate_says_how_many_of_two_calls_get_through(string state, int expected)
    {
        var trigger = Make<DebugTrigger>();
        var times = trigger.onTriggered.Counted();
        (trigger.repeatingTrigger, trigger.overrideTrigger) = (state.Contains("repeating"), state.Contains("override"));
        trigger.canTriggerAfterLoad = state.Contains("allowed");
        if (state.Contains("loading"))
            (LoadLevelManager.slotToLoad, LoadLevelManager.stage) = ("any", LoadLevelManager.Stage.Starting);
        trigger.enabled = !state.Contains("disabled");
        trigger.Object.SetActive(!state.Contains("inactive"));

        trigger.SetOffTrigger();
        trigger.SetOffTrigger();

        Assert.Equal(expected, times());
    }

    [Fact]
    public void A_list_sets_whatever_a_unit_is_and_may()
    {
        (string Call, string With)[] changes =
        [
            ("EntityCommands.IsControllable", "true"), ("EntityCommands.AllowMoveCommands", "false"),
            ("EntityCommands.AllowAttackCommands", "false"), ("EntityCommands.AllowInHidingSpots", "false"),
            ("Entity.CanBeSeen", "false"), ("Entity.CanBeAttacked", "false"), ("Entity.CanHear", "false"),
            ("Entity.Dodge", "30"), ("Entity.BiomassWorth", "7"),
            ("Unit.AllowPatrol", "false"), ("Unit.AllowFriendlyFire", "true"), ("Unit.IsInterrupted", "true"),
        ];
        using var content = new TestContent(("props/Dummy", $"""
            components:
              - Entity
              - Unit
              - EntityCommands
              - DebugTrigger:
                  onTriggered: [{string.Join(", ", changes.Select(change => $"{{ target: /, call: {change.Call}, with: {change.With} }}"))}]
            """));
        var dummy = Templates.Get("props/Dummy")!;
        var (unit, mind, commands) = (dummy.Get<Entity>()!, dummy.Get<Game.Unit>()!, dummy.Get<EntityCommands>()!);

        dummy.Get<DebugTrigger>()!.onTriggered.Raise();

        Assert.Empty(Content.Problems);
        Assert.Equal((true, false, false, false),
            (commands.isControllable, commands.allowMoveCommands, commands.allowAttackCommands, commands.allowInHidingSpots));
        Assert.Equal((false, false, false, 30, 7), (unit.canBeSeen, unit.canBeAttacked, unit.canHear, unit.dodge, unit.biomassWorth));
        Assert.Equal((false, true, true), (mind.allowPatrol, mind.allowFriendlyFire, mind.isInterrupted));
    }

    [Theory]
    [InlineData("KillTrigger", "PerformTrigger", "onTriggered")]
    [InlineData("RoomCheckTrigger", "InRoomTriggered", "enteredRoomEvent")]
    [InlineData("RoomCheckTrigger", "NotInRoomTriggered", "leftRoomEvent")]
    [InlineData("MissionDependantTrigger", "OnPassed", "onPassed")]
    [InlineData("MissionDependantTriggerV2", "OnFailed", "onFailed")]
    public void A_list_runs_anothers_list_without_its_test(string trigger, string call, string list)
    {
        using var content = new TestContent(("props/Chain", $$"""
            components:
              - DebugTrigger: { onTriggered: [{ target: /, call: {{trigger}}.{{call}} }] }
              - {{trigger}}: { {{list}}: [{ target: /Lamp, call: SetActive, with: false }] }
            children: [Lamp]
            """));
        var chain = Templates.Get("props/Chain")!.Copy();

        chain.Get<DebugTrigger>()!.SetOffTrigger();

        Assert.False(chain.Find("Lamp")!.ActiveSelf);
    }

    [Fact]
    public void A_triggers_delay_starts_anew_each_time_and_an_actions_only_once()
    {
        var trigger = Make<DebugTrigger>(it => (it.triggerDelay, it.repeatingTrigger) = (1, true));
        var action = Make<CustomAction>(it => it.delay = 1);
        var (fired, acted) = (trigger.onTriggered.Counted(), action.action.Counted());
        for (var round = 1; round <= 2; round++)
        {
            trigger.SetOffTrigger();
            action.DoAction();
            run.Seconds(0.9f);
            Assert.Equal((round - 1, round == 1 ? 0 : 2), (fired(), acted()));
            run.Seconds(0.2f);
            Assert.Equal((round, round), (fired(), acted()));
        }
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void Only_a_delay_in_real_time_runs_out_while_the_game_stands_still(bool realTime, int expected)
    {
        var action = Make<CustomAction>(it => (it.delay, it.useRealTime) = (1, realTime));
        var acted = action.action.Counted();
        Time.Scale = 0;
        run.Frames(1);

        action.DoAction();
        run.Seconds(2);

        Assert.Equal(expected, acted());
    }

    [Fact]
    public void A_delay_that_deactivation_has_ended_leaves_nothing_for_a_save_to_resume()
    {
        var trigger = Make<DebugTrigger>(it => it.triggerDelay = 1);
        var times = trigger.onTriggered.Counted();
        trigger.SetOffTrigger();
        Assert.True(trigger.delayStarted);

        trigger.Object.SetActive(false);
        trigger.Object.SetActive(true);
        run.Seconds(2);

        Assert.Equal((false, 0), (trigger.delayStarted, times()));
    }

    [Fact]
    public void A_trigger_that_sets_itself_off_is_stopped_and_named_and_works_again_afterwards()
    {
        var trigger = Make<DebugTrigger>(it => it.repeatingTrigger = true);
        var times = trigger.onTriggered.Counted();
        trigger.onTriggered.Add(trigger.SetOffTrigger);
        trigger.onTriggered.Add(trigger.SetOffTrigger);

        trigger.SetOffTrigger();
        Assert.Contains("DebugTrigger", Assert.Single(run.TakeErrors()));
        trigger.SetOffTrigger();

        Assert.Single(run.TakeErrors());
        Assert.Equal(200, times());
    }

    [Fact]
    public void A_timed_event_goes_on_past_the_gate()
    {
        var times = Make<TimedEvent>(it => (it.minTime, it.maxTime, it.triggered) = (0.9f, 1, true)).onTriggered.Counted();

        run.Seconds(3.2f);

        Assert.Equal(3, times());
    }

    [Theory]
    [InlineData(0, 3, false, new[] { 1, 1, 1, 1 }, 3, 1)]
    [InlineData(0, 3, false, new[] { -5, 1 }, -4, 0)]
    [InlineData(5, 0, true, new[] { -10, 1 }, 1, 1)]
    [InlineData(5, 0, true, new[] { -10, 1, -1 }, 0, 2)]
    public void A_counter_stops_at_its_target(int start, int target, bool repeats, int[] changes, int end, int fired)
    {
        var counter = Make<CountTrigger>(it => (it.startValue, it.targetValue, it.repeatingTrigger) = (start, target, repeats));
        var times = counter.onTriggered.Counted();
        run.Frames(1);

        Array.ForEach(changes, counter.Add);

        Assert.Equal((end, fired), (counter.CurrentValue, times()));
    }

    [Fact]
    public void A_counter_follows_another_trigger_and_runs_the_first_list_of_each_count()
    {
        var source = Make<DebugTrigger>(it => it.repeatingTrigger = true);
        var counter = Make<CountTrigger>(it => (it.targetValue, it.updateWithEvent) = (3, source));
        counter.countEvents = [new() { countIndex = 2 }, new() { countIndex = 2 }];
        var stops = counter.countEvents.ConvertAll(stop => stop.onCountIndexReached.Counted());
        run.Frames(1);

        source.onUpdate.Raise();
        source.SetOffTrigger();
        source.SetOffTrigger();

        Assert.Equal((2, 1, 0), (counter.CurrentValue, stops[0](), stops[1]()));
    }

    [Theory]
    [InlineData(StatTrigger.Operator.GreaterThan, "4 5")]
    [InlineData(StatTrigger.Operator.GreaterOrEqual, "3 4 5")]
    [InlineData(StatTrigger.Operator.LessThan, "1 2")]
    [InlineData(StatTrigger.Operator.LessOrEqual, "1 2 3")]
    [InlineData(StatTrigger.Operator.Equal, "3")]
    [InlineData(StatTrigger.Operator.Between, "2 3 4")]
    public void Values_are_compared(StatTrigger.Operator operation, string passing) =>
        Assert.Equal(passing, string.Join(' ', Enumerable.Range(1, 5).Where(value => operation.Holds(value, 3, 2, 4))));
}
