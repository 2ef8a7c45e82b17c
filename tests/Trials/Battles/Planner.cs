using Game;
using Game.Abilities;
using Tarnwick;

/// <summary>
/// Gives any order that he is offered, alone or in a plan for the group, and chooses abilities after it. What he was promised is
/// done, or he can read why not.
/// </summary>
sealed class Planner(TestRun run, int seed)
{
    const float longestPlan = 240;

    readonly Random dice = new(seed);
    readonly List<string> diary = [], faults = [];

    /// <summary>Abilities that he has chosen, and that have yet to be used.</summary>
    readonly HashSet<Ability> owed = [];

    string told = "";

    static FindInteractableObjects Taps => FindInteractableObjects.Instance;

    static bool IsReady => Raid.IsOver || TurnManager.Instance.waitsForPlayer && !TurnManager.IsSomeoneDoingSomething
        && !CutsceneManager.CutscenePlaying;

    public void Play(int plans)
    {
        GlobalEventsManager.Instance.onAbilityActivate.Add((_, ability, unit) =>
        {
            owed.Remove(ability);
            Expect(!ability.targets.Exists(static target => target.targetGO.OrNone()?.Get<Entity>().OrNone() is { IsAlive: false }),
                $"{unit} pays for {ability} on the dead.");
        });
        for (; plans > 0 && !Raid.IsOver; plans--)
        {
            var inGroup = Raid.Swarm.Count > 1 && dice.Next(3) > 0;
            GroupAttack.Instance.ToggleGroupAttack(inGroup);
            foreach (var unit in Raid.Swarm.OrderBy(_ => dice.Next()).ToList())
                for (var deeds = dice.Next(3); deeds > 0 && !Raid.IsOver && unit.Alive() && unit.IsAlive; deeds--)
                {
                    if (dice.Next(3) > 0)
                        Order(unit);
                    else
                        Use(unit);
                    // Without an order an ability is used at once, also while the group's plan is made.
                    Rest();
                    if (!inGroup)
                        Check();
                }
            if (inGroup && !Raid.IsOver)
                GroupAttack.Instance.StartGroupAttack();
            Rest();
            Check();
            GroupAttack.Instance.ToggleGroupAttack(false);
            Assert.True(faults.Count == 0, string.Join('\n', [.. faults, .. diary.TakeLast(20)]));
            run.EndTurn();
        }
    }

    void Order(Entity unit)
    {
        List<Component> things =
        [
            .. unit.movement.GetMoveAreaNodes(unit.MovementTile.OrNone()?.pathNode, StepRule.Ordered(unit.ap.data.Value))
                .OrderBy(_ => dice.Next()).Take(3),
            .. Raid.Garrison, .. Raid.Garrison, .. Scenes.All<HidingSpot>(), .. Door.doors.Living(),
        ];
        var offered = things.ConvertAll(thing => global::Order.For(unit, thing.Object)).FindAll(static order => order.IsPossible);
        if (offered.Count == 0)
            return;
        var order = Any(offered);
        diary.Add($"{Sneak.Where(unit)} is ordered: {order.Deed} {order.Target} at {order.Target.Transform.Position}");
        var (begun, on) = (false, new Listening());
        on.Add(unit.events.onActionBegin, (_, _) => begun = true);
        Point(unit, order.Target);
        if (unit.isGroupAttacking)
            unit.commands!.OnGACommand(order.Target);
        else
            unit.commands!.OnCommand(order.Target);
        Taps.ResetSelections();
        run.Frames(2);
        on.End();
        Expect(begun && (!unit.isGroupAttacking || unit.actions!.IsOrderPrepared) || order.Deed == EntityCommands.ActionType.OpenDoor,
            $"{Sneak.Where(unit)} was offered {order.Deed} on {order.Target}, and doesn't take it.");
    }

    void Use(Entity unit)
    {
        var usable = unit.abilities!.Instances.FindAll(ability => AbilityUse.IsOffered(unit, ability) && AbilityUse.CanUse(ability));
        if (Any(usable).OrNone() is not { } ability)
            return;
        Point(unit, null);
        AbilityUse.Begin(ability);
        run.Frames(1);
        if (ability.isPicking)
        {
            var place = Means.Of(unit).Place!;
            var stand = place == unit.CurrentTile ? unit.Transform : place.Transform;
            var target = Any(ability.activatedAbilityConfig.pickConfig.Targets(unit, stand)
                .FindAll(thing => ability.AbilityEffects.TrueForAll(effect => effect.CanBeAimedAt(thing))));
            if (!target.Alive())
            {
                ability.Cancel();
                run.Frames(2);
                return;
            }
            diary.Add($"{Sneak.Where(unit)} is to use {ability.Name} on {target} at {target.Transform.Position}");
            owed.Add(ability);
            Taps.HoverEnter(target);
            run.Frames(1);
            Taps.Click(target);
        }
        else
            diary.Add($"{Sneak.Where(unit)} uses {ability.Name}");
        Taps.ResetSelections();
        run.Frames(2);
    }

    void Point(Entity unit, SceneObject? thing)
    {
        Taps.Select((unit.hidingSpot.OrNone() ?? (Component)unit).Object);
        if (thing.Alive())
            Taps.HoverEnter(thing);
        run.Frames(1);
    }

    /// <summary>Reads every note until all is done.</summary>
    void Rest() => run.Until(() =>
    {
        told += string.Concat(
            InfoNotificationManager.Instance!.notificationAreaParent!.AllBelow<Label>().Select(static note => note.Text));
        run.Orders.Attend();
        return IsReady;
    }, longestPlan);

    void Check()
    {
        faults.AddRange(run.TakeErrors());
        if (Raid.IsOver)
            return;
        foreach (var ability in owed.Living())
            Expect(told != "" || ability.User.OrNone() is not { IsAlive: true },
                $"{ability.User} hasn't used {ability}, and nobody says why.");
        foreach (var unit in ImpatientPlayer.Units)
            Expect(unit.CurrentTile.OrNone()?.pathNode.IsObstructedByEntity(unit) == false, $"{Sneak.Where(unit)} shares its tile.");
        owed.Clear();
        told = "";
    }

    T? Any<T>(List<T> things) => things.Count > 0 ? things[dice.Next(things.Count)] : default;

    void Expect(bool isSo, string fault)
    {
        if (!isSo)
            faults.Add(fault);
    }
}
