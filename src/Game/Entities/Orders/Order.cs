using Game;
using Game.Actions;
using static EntityCommands;

/// <summary>
/// What a unit would do about something, and what keeps it from that. The player is shown this at his first tap, and his second
/// one carries it out: whoever wants to know whether an order can be given asks here.
/// </summary>
/// <param name="Deed">None where the player can't have meant any order.</param>
/// <param name="Way">The tiles of the walk, from the one on which it begins.</param>
/// <param name="Cost">The action points for the walk and for what is done at its end.</param>
/// <param name="Refusal">Why the unit can't do it: a term, or the words themselves.</param>
/// <param name="Barrier">Who stands in its way, if that is why.</param>
public readonly record struct Order(
    ActionType Deed, SceneObject Target, List<PathNode> Way, int Cost, string? Refusal, Entity? Barrier)
{
    public bool IsPossible => Deed != ActionType.None && Refusal is null;

    /// <param name="way">Takes in the way, in place of a new list.</param>
    public static Order For(Entity unit, SceneObject target, List<PathNode>? way = null) =>
        For(unit, unit.commands.OrNone()?.GetAttemptedActionType(target) ?? ActionType.None, target, way);

    public static Order For(Entity unit, ActionType deed, SceneObject target, List<PathNode>? way = null)
    {
        way ??= [];
        if (!IsMeant(unit, deed, target))
            return new(ActionType.None, target, way, 0, null, null);
        var price = deed switch
        {
            ActionType.Attack => unit.MainAttack.OrNone()?.apCost ?? 0,
            ActionType.EnterHidingSpot => HidingSpot.EntryCost,
            _ => 0,
        };
        (string? Refusal, Entity? Barrier) answer = WhyNoOrder(unit, deed) is { } why ? (why, null) : deed switch
        {
            ActionType.Attack => Attack.FindWay(unit, target.Above<Entity>(), way),
            ActionType.EnterHidingSpot when target.Get<HidingSpot>()!.WhyClosedTo(unit) is { } closed => (closed, null),
            ActionType.EnterHidingSpot =>
                unit.movement.FindOrderedWay(target.Get<HidingSpot>()!.ExternalTile, price, way),
            ActionType.Move or ActionType.ExitHidingSpot => unit.movement.FindOrderedWay(target.Get<Tile>(), price, way),
            ActionType.OpenDoor => (target.Get<Door>()!.WhyClosedTo(unit), null),
            _ => default,
        };
        return new(deed, target, way, EntityMovement.CostOf(way) + price, answer.Refusal, answer.Barrier);
    }

    static bool IsMeant(Entity unit, ActionType deed, SceneObject target) =>
        unit.commands.OrNone() is { isControllable: true } && unit.turn == TurnManager.currentTurn
        && unit.actions.OrNone()?.action.OrNone()?.IsChangedAt(target) != true && deed switch
        {
            ActionType.Move => target.Get<Tile>().OrNone() is { } tile && tile != unit.CurrentTile,
            ActionType.ExitHidingSpot => target.Get<Tile>().Alive() && unit.hidingSpot.Alive(),
            ActionType.EnterHidingSpot => target.Get<HidingSpot>().OrNone() is { } spot && spot != unit.hidingSpot
                && (unit.isGroupAttacking || !spot.IsCrawledTo(unit)),
            ActionType.OpenDoor => target.Get<Door>().Alive(),
            ActionType.Attack or ActionType.GroupAttack => unit.commands!.IsPrey(target),
            _ => false,
        };

    /// <summary>Why the unit takes no order of that kind, whatever it is about: a term.</summary>
    static string? WhyNoOrder(Entity unit, ActionType deed) =>
        unit.movement.IsImmobilized ? "ui/battle/held"
        : unit.isGroupAttacking && deed is ActionType.ExitHidingSpot ? "ui/battle/only_out_to_strike"
        : unit.isGroupAttacking && deed is ActionType.EnterHidingSpot or ActionType.OpenDoor ? "ui/battle/not_with_the_group"
        : unit.commands!.WhyForbidden(deed);

    /// <summary>Tells the player what keeps the unit from it. While anybody is busy, he gives no orders.</summary>
    public void Explain()
    {
        if (!TurnManager.IsSomeoneDoingSomething)
            InfoNotificationManager.Explain(Refusal);
    }
}
