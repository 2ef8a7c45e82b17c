using Game.Abilities;
using Game.Actions;

public sealed class EntityActionsTests
{
    /// <summary>A second of work for a unit.</summary>
    sealed class Chore : BasicAction
    {
        public override IEnumerator DoAction(object? target)
        {
            yield return Wait.Seconds(1);
            OnActionFinish(null);
        }
    }

    /// <summary>Has its unit do something else on the way, as an attack has it walk.</summary>
    sealed class Errand : BasicAction
    {
        public override IEnumerator DoAction(object? target)
        {
            yield return user!.actions!.DoAction(target as SceneObject, null);
            OnActionFinish(null);
        }
    }

    static readonly string[] oneEach = ["first", "second"];

    static EntityActions MakeUnit()
    {
        var unit = new SceneObject("Someone");
        unit.Add<EntityActions>();
        unit.Add<EntityAbilities>().isLoaded = true;
        unit.Add<Entity>().SetHealth(1);
        return unit.Get<EntityActions>()!;
    }

    static SceneObject MakeTemplate(bool isPersistent)
    {
        var template = new SceneObject("Chore", new Transform());
        template.Add<Chore>().isPersistent = isPersistent;
        return template;
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void Only_a_persistent_action_is_kept_and_each_caller_hears_of_his_own_run(bool isPersistent, int kept)
    {
        using var run = new TestRun();
        var actions = MakeUnit();
        var chore = MakeTemplate(isPersistent);
        var heard = new List<string>();

        foreach (var name in oneEach)
        {
            var work = actions.Run(actions.DoAction(chore, null, _ => heard.Add(name)));
            Assert.True(actions.IsActionActive(chore) && actions.ActionInUse.Alive());
            run.Until(() => work.IsDone, seconds: 1.1f);
            run.Frames(1);
            Assert.Equal((0, 0), (actions.activeActions.Count, actions.activePrefabs.Count));
        }

        Assert.Equal(oneEach, heard);
        Assert.Equal(kept, actions.Object.Find("ActionInstances")!.Children.Count);
    }

    [Fact]
    public void Two_callers_whose_runs_of_a_kept_action_overlap_both_hear_of_its_end()
    {
        using var run = new TestRun();
        var actions = MakeUnit();
        var chore = MakeTemplate(isPersistent: true);
        var heard = new List<string>();

        foreach (var name in oneEach)
        {
            actions.Run(actions.DoAction(chore, null, _ => heard.Add(name)));
            run.Seconds(0.5f);
        }
        run.Seconds(1);

        Assert.Equal((1, "second"), (heard.Count(name => name == "first"), heard[^1]));
    }

    [Fact]
    public void A_lesson_holds_an_action_back()
    {
        using var run = new TestRun();
        var actions = MakeUnit();
        var unit = actions.Get<Entity>()!;
        unit.tutorialPause = true;
        var work = actions.Run(actions.DoAction(MakeTemplate(isPersistent: false), null));
        run.Seconds(3);
        Assert.True(actions.ActionInUse.Alive());
        unit.tutorialPause = false;
        run.Until(() => work.IsDone, seconds: 1.1f);
    }

    [Fact]
    public void Half_done_work_does_not_outlast_a_save_but_what_is_kept_does()
    {
        using var run = new TestRun();
        var actions = MakeUnit();
        actions.Run(actions.DoAction(MakeTemplate(isPersistent: false), null));
        actions.Run(actions.DoAction(MakeTemplate(isPersistent: true), null));
        actions.activeActions.Insert(0, null!);

        actions.isLoaded = true;
        _ = actions.OnPostLoad();
        run.Frames(1);

        Assert.True(Assert.Single(actions.activeActions).isPersistent);
        Assert.True(Assert.Single(actions.activePrefabs).isPersistent);
        Assert.Single(actions.Object.Find("ActionInstances")!.Children);
    }

    [Fact]
    public void A_run_within_a_run_leaves_each_its_own_end()
    {
        using var run = new TestRun();
        var actions = MakeUnit();
        var heard = new List<string>();
        var events = actions.Get<Entity>()!.events;
        events.onActionBegin.Add((template, _) => heard.Add($"{template.Name} begins"));
        events.onActionFinish.Add((template, instance) => heard.Add($"{template.Name} ends as {instance.Name}"));

        var work = actions.Run(actions.DoAction(Arena.Template<Errand>(), MakeTemplate(isPersistent: true)));
        Assert.IsType<Chore>(actions.action);
        run.Until(() => work.IsDone);
        run.Frames(1);

        Assert.Equal(["Errand begins", "Chore begins", "Chore ends as Chore(Clone)", "Errand ends as Errand(Clone)"], heard);
        Assert.Equal("Chore(Clone)", Assert.Single(actions.Object.Find("ActionInstances")!.Children).Name);
        Assert.Empty(actions.activeActions);
    }

    [Theory]
    [InlineData(false, "busy, free, busy, done, free, leap")]
    [InlineData(true, "busy, free, free, leap")]
    public void An_order_waits_for_the_group_attack_and_abilities_chosen_ahead_follow_it(bool isWithdrawn, string told)
    {
        using var run = new TestRun();
        new SceneObject("Group").Add<GroupAttack>();
        var actions = MakeUnit();
        var unit = actions.Get<Entity>()!;
        var heard = new List<string>();
        GlobalEventsManager.Instance.onUnitCommand.Add((_, isBusy) => heard.Add(isBusy ? "busy" : "free"));
        unit.events.onAbilityActivate.Add((_, _, _) => heard.Add("leap"));
        unit.abilities!.CreateAbility(new SceneObject("Leap", new Transform()).Add<Ability>())!
            .targets.Add(new(unit.Object, TargetType.User));
        unit.isGroupAttacking = true;

        Assert.True(actions.Run(actions.DoAction(MakeTemplate(isPersistent: false), null, _ => heard.Add("done"), overrideGA: false)).IsDone);
        run.Seconds(2);
        Assert.Equal((true, false), (actions.HasOrder, TurnManager.IsEntityDoingSomething(unit)));
        if (isWithdrawn)
            actions.actionCoroutine = null;
        var work = actions.Run(actions.OnActionExecute());
        run.Until(() => work.IsDone);

        Assert.Equal(told, string.Join(", ", heard));
        Assert.Empty(actions.Object.Find("ActionInstances")!.Children);
    }

    [Fact]
    public void What_is_no_action_is_not_begun()
    {
        using var run = new TestRun();
        var actions = MakeUnit();
        GlobalEventsManager.Instance.onActionBegin.Add(() => Log.Error("It began."));
        var rock = new SceneObject("Rock", new Transform());
        Assert.True(actions.Run(actions.DoAction(rock, null, _ => Log.Error("It ended."))).IsDone);
    }

    [Fact]
    public void A_unit_has_one_copy_of_a_template_in_each_folder()
    {
        using var run = new TestRun();
        var (actions, chore) = (MakeUnit(), MakeTemplate(isPersistent: false));
        var copy = actions.GetChild("Habits", chore);
        Assert.Same(actions.Object.Find("Habits/Chore"), copy.Object);
        Assert.Same(copy, actions.GetChild("Habits", chore));
    }

    [Fact]
    public void A_command_keeps_the_next_one_out_until_its_action_has_ended()
    {
        using var run = new TestRun();
        var unit = MakeUnit().Object;
        var commands = unit.Add<EntityCommands>();
        new SceneObject("Actions").Add<DefaultActions>().attack = MakeTemplate(isPersistent: false);

        commands.DoActionType(EntityCommands.ActionType.Attack, unit);
        run.Seconds(0.5f);
        Assert.NotNull(commands.currentAction);
        run.Seconds(0.6f);
        Assert.Null(commands.currentAction);
    }
}
