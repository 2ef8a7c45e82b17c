namespace Game.Actions;

// As an order for the group attack: the way into range, and behind it the defender's tile.
public sealed partial class Attack
{
    /// <summary>Whom the order is for; none for an attack that was never one.</summary>
    public Entity? Marked { get; private set; }

    /// <summary>The attack strikes with the group. A pounce or an answer to a blow is no order, and waits for nobody.</summary>
    bool IsOrder => cachedTiles.Count > 0;

    /// <summary>Nobody sets off for it: whom it is for has died since, or come over to the swarm.</summary>
    public bool IsVain => Spares(user!, Marked) || !BasicCanAttack(user, user!.MainAttack, Marked);

    Tile StrikingTile => cachedTiles[^2];
    Tile DefendersTile => cachedTiles[^1];

    public override (int Points, int Strikes) Price =>
        (base.Price.Points + user!.MainAttack!.apCost, user.MainAttack.attackActionCost);

    /// <summary>Shows an order to attack. An attack that couldn't be made leaves none.</summary>
    public override void CacheTiles(object? target)
    {
        var (defender, way) = ((target as SceneObject).OrNone()?.Above<Entity>(), new List<PathNode>());
        if (FindWay(user!, defender, way) is { Refusal: { } refusal })
        {
            InfoNotificationManager.Explain(refusal);
            ClearPath();
            return;
        }
        user!.MainAttack!.groupAttackTarget = Marked = defender;
        ShowOrder([.. way.Select(node => node.tile), defender!.CurrentTile!]);
    }

    /// <summary>
    /// Leads on to the nearest place where the attacker shuts out none of the group who could still join it, unless it would strike less
    /// hard from there, or be noticed or shot where it wasn't before.
    /// </summary>
    static List<PathNode> LeaveRoom(Entity attacker, Entity defender, List<PathNode> way)
    {
        // An earlier order of its own is taken back before it gets this one, and holds no place any more.
        var ordered = GroupAttack.Instance.commandedEntities;
        var turn = ordered.IndexOf(attacker);
        ordered.Remove(attacker);
        var others = GroupAttack.Instance.Waiting.FindAll(other => other != attacker && !other.movement.IsImmobilized
            && WhyNot(other, other.MainAttack, defender) is null && FindPlaces(other, defender).Count > 0);
        var farther = !ShutsOut(way[^1]) ? null : FindPlaces(attacker, defender).Where(place => !ShutsOut(place))
            .Select(place => attacker.movement.GetStealthyPath(way[0], place, RuleFor(attacker), null))
            .FirstOrDefault(longer => longer is { Count: > 0 } && Damage(longer) >= Damage(way) && Warning(longer) <= Warning(way)
                && Shots(longer) <= Shots(way));
        if (turn >= 0)
            ordered.Insert(turn, attacker);
        return farther ?? way;

        bool ShutsOut(PathNode place) => others.Exists(other => FindPlaces(other, defender, [place.tile]).Count == 0);
        int Damage(List<PathNode> way) => AttackPreview.Expect(attacker, defender, way).Damage;
        Unit.AlertState Warning(List<PathNode> way) => PathWarning.Of(way.ConvertAll(static node => node.tile), attacker);
        int Shots(List<PathNode> way) =>
            PathWarning.FindShots(way.ConvertAll(static node => node.tile), attacker).Sum(static shot => shot.Damage);
    }

    /// <summary>Where the unit could strike from, the nearest first.</summary>
    /// <param name="taken">Where another will stand.</param>
    static List<PathNode> FindPlaces(Entity attacker, Entity defender, HashSet<Tile>? taken = null) =>
        [.. attacker.movement.GetMoveAreaNodes(attacker.MovementTile.OrNone()?.pathNode, RuleFor(attacker) with { avoided = taken })
            .Where(place => taken?.Contains(place.tile) != true
                && !place.IsObstructedByEntity(attacker) && !place.IsGroupAttackOccupiedTile(attacker)
                && CanAttackFromPosition(attacker, place.Position, attacker.MainAttack, defender, defender.Transform.Position))];

    /// <summary>The walk must leave what the blow costs.</summary>
    static StepRule RuleFor(Entity attacker) => new() { limitToAP = attacker.ap.data.Value - attacker.MainAttack!.apCost };

    protected override void ShowMarkers()
    {
        StrikingTile.gaPathPrediction.EnableGAMarker(endColour);
        DefendersTile.gaPathPrediction.EnableGAMarker(targetColour);
    }

    public override bool IsChangedAt(SceneObject pointed) => base.IsChangedAt(pointed) || IsOrder
        && (pointed == DefendersTile.Object || pointed.Get<Entity>().OrNone()?.CurrentTile == DefendersTile);

    /// <summary>The player points at something: the end of the order takes it back, its target leaves only the walk.</summary>
    protected override void OnPointedAt(SceneObject pointed)
    {
        if (pointed == StrikingTile.Object)
            Withdraw();
        // The very way that is shown: another one could be barred by the time when it is walked.
        else if (IsChangedAt(pointed))
            user!.Run(user.actions!.DoAction(DefaultActions.Instance.move, WayNodes, overrideGA: false));
    }

    void Unmark()
    {
        if (Marked.Alive() && user.OrNone()?.MainAttack.OrNone() is { } config && config.groupAttackTarget == Marked)
            config.groupAttackTarget = null;
    }
}
