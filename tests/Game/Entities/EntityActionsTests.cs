/*
 * Checks how a unit runs actions made from templates, and what is left of them afterwards. Chore
 * is the action used throughout: it waits a second and then reports its end, so the tests can look
 * at the state before and after that moment. EntityActions copies a template below its
 * ActionInstances child and lists it as active while it runs; when it ends, only a persistent copy
 * stays there. The tests start actions directly or through EntityCommands, let time pass and
 * compare the lists, the children and the callbacks.
 */
using Game.Actions;
using Tarnwick.Saving;

public sealed class EntityActionsTests
{
    /// <summary>A second of work for a unit.</summary>
    sealed class Chore : BasicAction
    {
        public override IEnumerator DoAction(object? _target)
        {
            yield return Wait.Seconds(1);
            // This call is what ends the action for its caller; without it the unit would stay
            // busy after the wait.
            OnActionFinish(null);
        }
    }

    static readonly string[] oneEach = ["first", "second"];

    static EntityActions MakeUnit()
    {
        var unit = new SceneObject("Someone");
        unit.Add<EntityActions>();
        // Health of 1 makes the unit a living one.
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

        // The second round uses the same template. A persistent copy from the first round is used
        // again, since one child remains and not two, and the first callback must not be called a
        // second time.
        foreach (var name in oneEach)
        {
            var work = actions.Run(actions.DoAction(chore, null, _ => heard.Add(name)));
            Assert.True(actions.IsActionActive(chore) && actions.ActionInUse.Alive());
            // The limit leaves a tenth of a second beyond the chore's own second.
            run.Until(() => work.IsDone, seconds: 1.1f);
            run.Frames(1);
            Assert.Equal((0, 0), (actions.activeActions.Count, actions.activePrefabs.Count));
        }

        Assert.Equal(oneEach, heard);
        Assert.Equal(kept, actions.Object.Find("ActionInstances")!.Children.Count);
    }

    [Fact]
    public void A_lesson_holds_an_action_back()
    {
        using var run = new TestRun();
        var actions = MakeUnit();
        var unit = actions.Get<Entity>()!;
        unit.tutorialPause = true;
        var work = actions.Run(actions.DoAction(MakeTemplate(isPersistent: false), null));
        // Three seconds are three times what the chore needs, so only the pause can be holding it.
        run.Seconds(3);
        Assert.True(actions.ActionInUse.Alive());
        unit.tutorialPause = false;
        // Less than the chore's second plus a tenth is allowed, so the action has to go on soon
        // after the pause ends.
        run.Until(() => work.IsDone, seconds: 1.1f);
    }

    [Fact]
    public void Half_done_work_does_not_outlast_a_save_but_what_is_kept_does()
    {
        using var run = new TestRun();
        var actions = MakeUnit();
        actions.Run(actions.DoAction(MakeTemplate(isPersistent: false), null));
        actions.Run(actions.DoAction(MakeTemplate(isPersistent: true), null));
        // An empty entry stands first in the list, and loading has to drop it without tripping
        // over it.
        actions.activeActions.Insert(0, null!);

        // The flag has to be up before OnPostLoad is called, as the cleaning tested here belongs
        // to loading a saved game.
        LoadLevelManager.loadingFromSlot = true;
        _ = actions.OnPostLoad();
        run.Frames(1);

        Assert.True(Assert.Single(actions.activeActions).isPersistent);
        Assert.True(Assert.Single(actions.activePrefabs).isPersistent);
        Assert.Single(actions.Object.Find("ActionInstances")!.Children);
    }

    [Fact]
    public void A_command_keeps_the_next_one_out_until_its_action_has_ended()
    {
        using var run = new TestRun();
        var unit = MakeUnit().Object;
        var commands = unit.Add<EntityCommands>();
        // The attack command takes its action from here, so this has to exist before the command
        // is given.
        new SceneObject("Actions").Add<DefaultActions>().attack = MakeTemplate(isPersistent: false);

        commands.DoActionType(EntityCommands.ActionType.Attack, unit);
        run.Seconds(0.5f);
        Assert.NotNull(commands.currentAction);
        // Together with the half second before, this makes 1.1 seconds, just past the end of the
        // chore.
        run.Seconds(0.6f);
        Assert.Null(commands.currentAction);
    }
}
