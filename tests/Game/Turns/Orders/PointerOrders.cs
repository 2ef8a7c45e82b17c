using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using Tarnwick;
using UI.Battle;

/// <summary>Gives every order by pointing and clicking. One that the game doesn't take fails the test.</summary>
sealed class PointerOrders(TestRun run) : IOrders
{
    const float longestHold = 3;

    static FindInteractableObjects Taps => FindInteractableObjects.Instance;

    /// <summary>Who ends a walk at a door that is for sale, and has the price, is asked about it.</summary>
    static DoorUnlockPanel? Question =>
        HUD.Instance!.doorUnlockPanel.OrNone() is { unlockPrompt.Active: true } panel ? panel : null;

    public void Walk(Entity unit, Tile goal) => Command(unit, goal);
    public void Hide(Entity unit, HidingSpot spot) => Command(unit, spot);
    public void ComeOut(Entity unit) => Command(unit, unit.hidingSpot!.ExternalTile!);
    public void Strike(Entity unit, Entity prey) => Command(unit, prey);

    public void Open(Entity unit, Door door)
    {
        Select(unit);
        run.Confirm(door.Object);
        run.Until(() => door.state == Door.DoorState.Open);
        run.UntilOrdersAreTaken();
    }

    public void Crawl(Entity unit, HidingSpot opening)
    {
        Select(unit);
        run.Confirm(opening.Object);
        run.UntilOrdersAreTaken();
    }

    public void Use(Ability ability, SceneObject target)
    {
        var (unit, isUsed, on) = (ability.User!, false, new Listening());
        if (ability.Get<DoorUnlockEffect>().Alive() && Question.Alive())
        {
            Answer("Yes");
            return;
        }
        Select(unit);
        on.Add(unit.events.onAbilityActivate, (_, used, _) => isUsed |= used == ability);
        Press(ability, until: () => isUsed || ability.isPicking);
        if (!isUsed && ability.isPicking)
            run.Confirm(target);
        on.End();
        Assert.True(isUsed, $"{Sneak.Where(unit)} didn't use {ability.Name} on {target.Name} at {target.Transform.Position}.");
        run.UntilOrdersAreTaken();
    }

    public void EndTurn()
    {
        // A prompt can come while he is on his way to the button.
        for (var tries = 0; tries < 3 && !Raid.IsTurnOver; tries++)
        {
            Decline();
            // It is away while anybody is busy.
            run.Until(() => Scenes.First<TurnEnder>().OrNone()?.Get<Button>()!.IsUsable == true);
            Hold(Scenes.First<TurnEnder>()!, until: () => Raid.IsTurnOver);
        }
        Assert.True(Raid.IsTurnOver, "The turn doesn't end.");
        if (Scenes.First<SpeedUpButton>().OrNone() is { } hurry)
            for (var tier = 1; tier < hurry.speedTierSettings.Count && hurry.Object.Active; tier++)
                run.Grip.Press(hurry);
    }

    public bool Attend()
    {
        if (WayOn().OrNone() is not { } button)
            return false;
        if (button is Control control)
            run.Grip.Choose(control);
        else
            run.Grip.Press(button);
        run.Seconds(0.2f);
        return true;
    }

    /// <summary>What a prompt or one of the teacher's remarks wants clicked.</summary>
    static Component? WayOn() =>
        Tutorial.IsTutorialDisplaying ? Tutorial.Instance!.lastTut!.Below<PromptButtons>().OrNone()?.DismissButton
        : BattleTutorial.Instance.OrNone()?.promptObject.OrNone() is { Active: true } remark ? remark.Transform
        : null;

    /// <summary>One in hiding is reached through its spot.</summary>
    public void Select(Entity unit)
    {
        Decline();
        var thing = unit.hidingSpot.Alive() ? unit.hidingSpot.Object : unit.Object;
        if (Taps.Selectable != thing)
            run.PointAt(thing);
        Assert.True(Taps.Selectable == thing, $"{Sneak.Where(unit)} can't be selected.");
    }

    void Command(Entity unit, Component target)
    {
        Select(unit);
        if (Taps.Interactable != target.Object)
            run.PointAt(target.Object);
        // What the last order has set off may begin after a pause, and no second tap counts meanwhile.
        run.UntilOrdersAreTaken();
        var (hasBegun, on) = (false, new Listening());
        on.Add(unit.events.onActionBegin, (_, _) => hasBegun = true);
        run.Confirm(target.Object);
        on.End();
        Assert.True(hasBegun, $"{Sneak.Where(unit)} takes no order about {target.Name} at {target.Transform.Position}.");
        run.UntilOrdersAreTaken();
    }

    /// <summary>A mission's bar wants some buttons held. The waves' panel takes a click, and shows one new shape at a time.</summary>
    void Press(Ability ability, Func<bool> until)
    {
        if (Scenes.All<EntityAbilityButton>().Find(button => button.Ability == ability).OrNone() is { } onBar)
        {
            Hold(onBar, until);
            return;
        }
        if (Scenes.All<BuiltInAbilityButton>().Find(one => one.abilityName.Contains(ability.Prefab!.Name)).OrNone() is { } shared)
            for (var turns = 0; turns < shared.abilityName.Count && shared.activeAbilityButton.abilityInstance != ability; turns++)
                run.Grip.Press(shared.cycleAbilityButton!.Transform);
        var onPanel = Scenes.All<ActiveAbilityButton>().Find(button => button.abilityInstance == ability);
        Assert.True(onPanel.Alive(), $"{Sneak.Where(ability.User!)} has no button for {ability.Name}.");
        // No hand is back there sooner, and what it has pressed last may now be another alien's button.
        run.Until(() => Interface.IsSeen);
        run.Grip.Press(onPanel);
        run.Frames(2);
    }

    void Decline()
    {
        run.UntilOrdersAreTaken();
        if (Question.Alive())
            Answer("No");
    }

    void Answer(string button)
    {
        // Before that no click counts.
        run.Seconds(0.6f);
        run.Grip.Choose(Question!.AllBelow<Button>().Single(answer => answer.Name == button));
        Assert.Null(Question);
        run.UntilOrdersAreTaken();
    }

    void Hold(Component button, Func<bool> until) => run.Grip.Press(Hand.MiddleOf(button), until, longestHold);
}
