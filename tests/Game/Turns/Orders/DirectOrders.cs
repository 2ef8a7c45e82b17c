using Game;
using Game.Abilities;
using Tarnwick;

/// <summary>Tells the units themselves, by the battle's rules and at its prices: quick, and blind to the screen.</summary>
sealed class DirectOrders(TestRun run) : IOrders
{
    /// <summary>In seconds. Each of twenty guards may fire at who passes them all.</summary>
    const float longestOrder = 90;

    static DefaultActions Actions => DefaultActions.Instance;

    public void Walk(Entity unit, Tile goal) => Do(unit, Actions.move, goal);
    public void Hide(Entity unit, HidingSpot spot) => Do(unit, Actions.enterHidingSpot, spot);
    public void ComeOut(Entity unit) => Do(unit, Actions.exitHidingSpot, unit.hidingSpot!.ExternalTile!);
    public void Strike(Entity unit, Entity prey) => Do(unit, Actions.attack, prey);

    public void Open(Entity unit, Door door)
    {
        unit.unit!.OpenDoor(door);
        run.Until(() => door.state == Door.DoorState.Open);
        run.UntilOrdersAreTaken();
    }

    public void Crawl(Entity unit, HidingSpot opening)
    {
        var puppet = unit.Get<Puppet>()!;
        puppet.crawlTo = new(opening.Transform.Position.X, opening.Transform.Position.Z);
        run.Until(() => !puppet.IsBusy);
        run.UntilOrdersAreTaken();
    }

    public void Use(Ability ability, SceneObject target)
    {
        ProvingGround.Aim(ability, target.Transform);
        run.Frames(2);
        run.UntilOrdersAreTaken();
        // Nobody can order a Grunt in the very frame in which it hatches, before it has looked around.
        run.Frames(2);
        run.UntilOrdersAreTaken();
    }

    public void EndTurn()
    {
        TurnManager.Instance.OnButtonPress();
        run.Until(() => Raid.IsTurnOver);
    }

    public bool Attend()
    {
        if (!Tutorial.IsTutorialDisplaying)
            return false;
        Tutorial.Instance!.DismissPopup();
        // The next one in the queue comes a frame later.
        return true;
    }

    void Do(Entity unit, SceneObject? action, Component target)
    {
        var deed = unit.Run(unit.actions!.DoAction(action, target.Object, overrideGA: false));
        run.Until(() => deed.IsDone, longestOrder);
        run.UntilOrdersAreTaken();
    }
}
