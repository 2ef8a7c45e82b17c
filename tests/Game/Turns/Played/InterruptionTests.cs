using Game;
using Game.Abilities.Effects;
using Tarnwick;
using static ProvingGround;

/// <summary>A level may switch any unit off in the middle of whatever it does, and bring it back later.</summary>
public sealed class InterruptionTests : IDisposable
{
    readonly ProvingGround ground = new();
    readonly Entity alien, guard;

    public InterruptionTests() => (alien, guard) = (ground.Place("Grunt", 1, 0), ground.Dummy("LowGuard", 5, 2, facing: 90));

    public void Dispose() => ground.Dispose();

    static HidingSpot Locker => Scenes.All<HidingSpot>().Single();

    void Begin(SceneObject? action, Component? target) => alien.Run(alien.actions!.DoAction(action, target.OrNone()?.Object));

    void BeginGroupAttack()
    {
        ground.Dummy("Grunt", 8, 4);
        GroupAttack.Instance.ToggleGroupAttack(true);
        alien.commands!.DoActionType(EntityCommands.ActionType.Attack, guard.Object);
        GroupAttack.Instance.StartGroupAttack();
        GroupAttack.Instance.ToggleGroupAttack(false);
    }

    void SwitchOffAndOn(Entity unit)
    {
        Assert.True(TurnManager.IsEntityDoingSomething(unit), "It was too late for that.");
        unit.Object.SetActive(false);
        Assert.False(TurnManager.IsEntityDoingSomething(unit));
        ground.Run.Seconds(1);
        unit.Object.SetActive(true);
        ground.Run.Seconds(4);
        Assert.Equal((false, unit.hidingSpot.Alive() ? "Hidden" : "Idle"),
            (TurnManager.IsSomeoneDoingSomething, unit.AniController!.AnimatorComponent!.StateOf().Name));
    }

    [Theory]
    [InlineData("walk", 0.5f)]
    [InlineData("strike", 1f)]
    [InlineData("strike with the group", 1f)]
    [InlineData("hide", 1.5f)]
    [InlineData("come out", 0.5f)]
    [InlineData("come out", 1.3f)]
    public void Whoever_comes_back_takes_orders_again(string deed, float seconds)
    {
        var actions = DefaultActions.Instance;
        if (deed == "come out")
            ground.Do(alien, actions.enterHidingSpot, Locker);
        switch (deed)
        {
            case "walk":
                Begin(actions.move, At(1, 4));
                break;
            case "strike":
                Begin(actions.attack, guard);
                break;
            case "hide":
                Begin(actions.enterHidingSpot, Locker);
                break;
            case "come out":
                Begin(actions.exitHidingSpot, null);
                break;
            default:
                BeginGroupAttack();
                break;
        }
        ground.Run.Seconds(seconds);

        SwitchOffAndOn(alien);
        Assert.Equal(alien.hidingSpot.Alive(), alien.CurrentTile == Locker.InternalTile);

        alien.ap.data.Value = 9;
        FindInteractableObjects.Instance.Select(alien.Object);
        PathPrediction.Instance.PredictPath(alien, At(3, 0).pathNode);
        alien.commands!.OnCommand(At(3, 0).Object);
        ground.Settle();
        Assert.Equal((At(3, 0), At(3, 0).Transform.Position), (alien.CurrentTile, alien.Transform.Position));
    }

    [Fact]
    public void A_guard_who_comes_back_has_done_with_looking_around()
    {
        Cast<LookAroundEffect>(guard, guard);
        ground.Run.Seconds(1);

        SwitchOffAndOn(guard);
    }
}
