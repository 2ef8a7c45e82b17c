using static ObjectiveStatus;
using static Script;

public sealed class ObjectiveTests : IDisposable
{
    const string term = "missions/outpost/key";

    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    static Objective Goal(Objective? parent = null, ObjectiveType type = ObjectiveType.Main, int index = 0) => Make<Objective>(
        it => (it.objectiveUIText, it.objectivePriority, it.objectiveUIIndex) = (term, type, index), parent.OrNone()?.Object);

    static void ShowPanel()
    {
        Make<ObjectivesManager>();
        Templates.Get("screens/objectives/Panel")!.Copy(Make<Canvas>().Object);
    }

    [Theory]
    [InlineData(Hidden, Completed)]
    [InlineData(Hidden, Failed)]
    [InlineData(Completed, Revealed, Completed, Failed, Revealed)]
    [InlineData(Failed, Revealed, Failed, Completed, Revealed)]
    [InlineData(Completed, Revealed, Hidden, Completed)]
    [InlineData(Hidden, Revealed, Completed, Hidden, Revealed)]
    [InlineData(Revealed, Revealed, Failed, Hidden, Revealed)]
    public void A_status_changes_only_where_it_may_also_without_a_panel(ObjectiveStatus expected, params ObjectiveStatus[] asked)
    {
        var goal = Goal();

        foreach (var status in asked)
            Make<ChangeObjectiveStateAction>(it => (it.objective, it.status, it.delay) = (goal, status, 5)).DoAction();

        Assert.Equal(expected, goal.CurrentStatus);
        Assert.True(Make<ObjectiveStateCondition>(it =>
            (it.objectives, it.checkStatus) = ([Goal(), goal], expected)).IsValidCondition);
    }

    [Fact]
    public void Goals_that_are_met_at_once_are_told_once()
    {
        ShowPanel();
        var goal = Goal();
        Objective[] all = [goal, Goal(goal), Goal(goal)];
        Array.ForEach(all, objective => objective.Reveal());
        run.Until(() => goal.displayedOnce);

        Array.ForEach(all[1..], part => part.Complete());
        run.Seconds(1.3f);

        Assert.Single(Sounds.Playing("objectives/Complete"));
    }

    [Fact]
    public void A_reached_goal_fails_its_open_optional_parts_and_takes_its_group_away()
    {
        ShowPanel();
        var goal = Goal();
        var (early, part, optional) = (Goal(goal), Goal(goal), Goal(goal, ObjectiveType.Optional));
        Array.ForEach([early, goal, part, optional], objective => objective.Reveal());
        run.Until(() => goal.displayedOnce);

        goal.Complete();

        Assert.Equal((Revealed, Failed), (part.CurrentStatus, optional.CurrentStatus));
        Assert.Null(early.ui);
        run.Until(() => !optional.ui!.Object.Active);
        Assert.True(goal.ui!.Object.Active);
        run.Until(() => !goal.manager!.Object.Active);
        Assert.Equal(0, goal.ui.mainText.Colour.A);
    }

    [Theory]
    [InlineData(Completed, false)]
    [InlineData(Failed, false)]
    [InlineData(Completed, true)]
    public void A_settled_goal_that_stays_has_its_mark_and_its_colour_also_in_a_row_built_later(ObjectiveStatus end, bool later)
    {
        if (!later)
            ShowPanel();
        var goal = Goal();
        (goal.fadeUIWhenCompleted, goal.fadeUIWhenFailed) = (false, false);
        goal.Reveal();
        run.Seconds(5);

        Make<ChangeObjectiveStateAction>(it => (it.objective, it.status) = (goal, end)).DoAction();
        if (later)
        {
            ShowPanel();
            goal.LoadObjective();
        }
        run.Seconds(2);

        var (box, colour) = (goal.ui!.checkbox, goal.ui.mainText.Colour);
        Assert.Equal((end == Completed, end == Failed), (box.tick.ActiveSelf, box.cross.ActiveSelf));
        Assert.True((end == Completed ? colour.G - colour.R : colour.R - colour.G) > 0.3f, $"{colour}");
        Assert.Equal(1, colour.A);
    }

    [Fact]
    public void The_highest_index_stands_first_and_a_goal_revealed_anew_has_one_group()
    {
        ShowPanel();
        List<Objective> goals = [Goal(index: 2), Goal(index: 1), Goal(index: 3)];
        var shown = goals[0].onDisplayed.Counted();
        goals.ForEach(goal => goal.Reveal());
        run.Seconds(1);

        goals[0].Hide();
        goals[0].Reveal();
        run.Seconds(3);

        Assert.Equal([3, 2, 1],
            Scenes.All<ObjectiveObjectManager>(inactive: true).Select(group => group.MainObjective!.objectiveUIIndex));
        Assert.Equal(1, shown());
    }

    [Fact]
    public void A_goal_without_a_text_shows_no_row_and_one_that_joins_late_leaves_the_others_known()
    {
        ShowPanel();
        var first = Make<Objective>(it => it.objectiveUIText = "no/such/term");
        first.Reveal();
        run.Seconds(3);

        var late = Goal();
        run.Frames(1);

        Assert.False(first.ui!.Object.Active);
        Assert.Equal([first, late], Objective.objectives);
    }

    [Theory]
    [InlineData("2/5", "3/5", true, false)]
    [InlineData("3/5", "2/5", false, true)]
    [InlineData("3/5", "3/4", false, false)]
    [InlineData("3/5", "none/5", false, true)]
    [InlineData("3/5", "", false, false)]
    public void A_counter_shows_which_way_it_went(string before, string after, bool up, bool down)
    {
        ShowPanel();
        var goal = Goal();
        goal.statusInfo = before;
        goal.Reveal();

        goal.statusInfo = after;
        goal.OnUpdate();

        var arrows = goal.ui!.counterUI;
        Assert.Equal((up, down), (arrows.counterUp.ActiveSelf, arrows.counterDown.ActiveSelf));
    }

    [Fact]
    public void A_hint_that_was_taken_away_comes_back_only_with_a_new_text()
    {
        ShowPanel();
        var goal = Goal();
        goal.hint = "missions/outpost/ducts";
        goal.Reveal();
        var line = goal.manager!.hintObject!;
        run.Until(() => line.Active);

        goal.manager.RemoveHint();
        goal.OnUpdate();
        Assert.False(line.Active);
        goal.hint = term;
        goal.OnUpdate();

        Assert.True(line.Active);
    }

    [Fact]
    public void A_hint_that_comes_with_time_stands_below_its_own_goal_and_outlasts_other_news()
    {
        ShowPanel();
        var (goal, other) = (Goal(index: 1), Goal());
        var updater = goal.Object.Add<ObjectiveUpdater>();
        (updater.objectiveToUpdate, updater.objectiveAlterations) = (goal, [Make<ObjectiveAlteration>(it =>
            (it.textToAdd, it.alterationTime, it.addTextToOrginal, it.objectiveHint) = ("Look up.", 3, false, true))]);
        goal.Reveal();
        other.Reveal();
        run.Seconds(4);

        goal.OnUpdate();

        Assert.Equal(("- Look up.", true), (goal.ui!.hintUI!.HintText, goal.manager!.hintObject!.Active));
        Assert.False(other.manager!.hintObject!.Active);
    }

    [Fact]
    public void Three_main_goals_lie_open_below_one_another_and_an_optional_one_says_so_above_its_text()
    {
        run.Open("Level_Outpost");
        run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 30);
        var last = Goal(type: ObjectiveType.Optional, index: -2);
        Goal(index: -1).Reveal();
        last.Reveal();
        run.Until(() => last.displayedOnce);
        run.Seconds(1);

        // Just inside its plate's left edge.
        Assert.Null(Interface.At(Hand.MiddleOf(last.ui!) with { X = 18 }));
        Assert.True(Hand.MiddleOf(last.manager!.optionalObjHeader!.Get<Label>()!).Y > Hand.MiddleOf(last.ui!.mainText).Y);
    }

    [Fact]
    public void A_part_revealed_anew_has_one_row()
    {
        ShowPanel();
        var goal = Goal();
        var part = Goal(goal);
        goal.Reveal();
        part.Reveal();

        part.Hide();
        part.Reveal();
        run.Frames(1);

        Assert.Equal([part.ui!], goal.manager!.subObjectiveParent.AllBelow<ObjectiveUI>(inactive: true));
    }

    [Fact]
    public void Alterations_come_one_a_frame_and_end_before_one_that_was_called_off()
    {
        var goal = Goal();
        var updater = goal.Object.Add<ObjectiveUpdater>();
        updater.objectiveToUpdate = goal;
        foreach (var text in new[] { "first", "second", "third" })
            updater.objectiveAlterations.Add(Make<ObjectiveAlteration>(it => (it.textToAdd, it.alterationTime) = (text, 1)));
        updater.objectiveAlterations[2].Triggered = true;
        goal.Reveal();

        run.Until(() => goal.FinalUIText.EndsWith("first", StringComparison.Ordinal));
        run.Seconds(1);

        Assert.Equal($"{LocaliseUtil.GetTerm(term)}\n [Hint]: second", goal.FinalUIText);
    }
}
