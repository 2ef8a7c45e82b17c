namespace Game.Abilities;

/// <summary>The steps of all who go after aliens: they patrol, look into things, pick a target and follow it.</summary>
public abstract class PursuerAI : EntityAI
{
    /// <summary>It doesn't walk towards an enemy in sight whom it can't get within range of in this turn.</summary>
    public bool cautiousMovement;

    /// <summary>Whom the unit can attack from where it stands, as of the last search.</summary>
    public SceneObject? targetGameObj { get; private set; }

    protected List<Entity> EnemiesInVision => Self.vision.OrNone()?.EnemiesInVision ?? [];
    protected bool SeesEnemy => EnemiesInVision.Count > 0;

    VisionData? LastVision => Self.vision.OrNone()?.lastVisionData;

    /// <summary>A lead that it isn't standing on yet.</summary>
    protected Tile? LeadElsewhere =>
        Memory.TileToInvestigate.OrNone() is { } tile && tile != Self.CurrentTile ? tile : null;

    public static bool CanGetInAttackRange(Entity? entity, Tile? tile, int usableAP) =>
        entity.Alive() && tile.Alive() && entity.MainAttack.OrNone() is { } attack
        && entity.movement.GetPathInToAttackRange(tile, attack, null, tile.Transform.Position, usableAP) != null;

    protected bool Sees(Tile tile) => LastVision?.allVisionTiles.Contains(tile) == true;

    protected bool IsTooCautiousFor(Tile chased) =>
        cautiousMovement && Sees(chased) && !CanGetInAttackRange(Self, chased, Self.ap.data.Value);

    protected override IEnumerator CalmTurn() => Patrol();

    protected override IEnumerator SuspiciousTurn()
    {
        if (Self.HasAP && !Memory.showInvestigateTile)
            Memory.ClearAllInvestigations(goCalm: true);
        return InvestigateSuspicions();
    }

    protected virtual IEnumerator FindTarget()
    {
        if (Memory.LastAlienTile.OrNone() is { } lost && MayStillStandOn(lost))
            yield return Face(lost);
        Aim();
        yield return null;
    }

    /// <summary>The tile is out of its sight but within its range: turning round may be all that it takes.</summary>
    bool MayStillStandOn(Tile lost) => Self.MainAttack.OrNone() is { rotateToFaceDefender: true } attack
        && LastVision != null && !SeesEnemy && !Sees(lost) && DistanceTo(lost) < attack.range;

    protected float DistanceTo(Tile tile) =>
        Vector3.Distance(Self.CurrentTile.OrNone()?.Transform.Position ?? Self.Transform.Position, tile.Transform.Position);

    protected void Aim() =>
        targetGameObj = AimingSystem.Instance.ChooseBestTarget(Self, inAttackRangeOnly: true).OrNone()?.Object;

    public Tile? CalculateBestChaseTarget() =>
        AimingSystem.Instance.ChooseBestTarget(Self, inAttackRangeOnly: false).OrNone() is { } best
            ? best.CurrentTile
            : Memory.LastAlienTile;

    /// <summary>An alert pass with nobody in reach.</summary>
    /// <param name="mayChase">Whether it would follow an enemy at all.</param>
    /// <param name="standOff">What it does about an enemy whom it sees and doesn't follow; none for nothing.</param>
    protected IEnumerator Pursue(bool mayChase, Func<IEnumerator>? standOff)
    {
        var chased = Self.HasAP ? CalculateBestChaseTarget().OrNone() : null;
        if (chased.Alive() && LastVision != null && !Sees(chased))
            yield return Face(chased);
        var seesEnemy = SeesEnemy;
        if (chased.Alive() && chased != Self.CurrentTile && mayChase && Memory.showLastEnemyTile
            && !(seesEnemy && IsTooCautiousFor(chased)))
            yield return Follow(chased);
        else if (!seesEnemy)
            yield return Search();
        else if (standOff != null)
            yield return standOff();
    }

    /// <summary>The trail is cold: it follows another lead, or goes back to its round.</summary>
    IEnumerator Search()
    {
        if (!Self.HasAP)
            yield break;
        if (Memory.showInvestigateTile && LeadElsewhere.OrNone() is { } lead)
        {
            yield return Follow(lead);
            yield break;
        }
        Memory.ClearAllMarkedTiles();
        yield return Patrol();
    }
}
