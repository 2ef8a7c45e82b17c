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
