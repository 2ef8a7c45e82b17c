using Game.Abilities.Effects;
using Game.Actions;

namespace Game.Abilities;

/// <summary>The steps of all who attack what they pursue, and throw a flashbang at what they can't attack.</summary>
public abstract class FighterAI : PursuerAI
{
    static readonly int dearestStep = Pathfinding.DiagonalCost(new(1, 1));

    /// <summary>It throws the first of its abilities that has this in its name.</summary>
    public string flashbangName = "abl_passive_strikerDeathExplosion";

    Ability? Flashbang => Self.abilities.OrNone()?.GetFirstAbilityInstance(flashbangName);

    public override IEnumerator DoTurn(Entity entity)
    {
        entity.events.onReachTile.Add(KeepTheShot);
        try
        {
            yield return base.DoTurn(entity);
        }
        finally
        {
            entity.events.onReachTile.Remove(KeepTheShot);
        }
    }

    /// <summary>He doesn't spend the points that his shot costs on running closer to somebody whom he can strike from here.</summary>
    void KeepTheShot(Tile from, Tile to)
    {
        if (Self.MainAttack.OrNone() is { } attack && Self.ap.data.Value < attack.apCost + dearestStep
            && EnemiesInVision.Exists(enemy => Attack.CanAttack(Self, attack, enemy, enemy.Transform.Position)))
            Self.movement.CancelMovement();
    }

    /// <summary>For content to wire: it attacks out of turn, if somebody is in reach.</summary>
    public void TargetAndAttack() => Run(AttackOr(null));

    protected IEnumerator AttackOr(Func<IEnumerator>? otherwise)
    {
        yield return FindTarget();
        if (targetGameObj.Alive())
            yield return AttemptAttack();
        else if (otherwise != null)
            yield return otherwise();
    }

    IEnumerator AttemptAttack()
    {
        var before = Self.attackActions.data.Value;
        if (before <= 0)
            yield break;
        yield return Do(DefaultActions.Instance.attack, targetGameObj);
        attacked |= Self.attackActions.data.Value < before;
    }

    protected IEnumerator AttemptFlashbang(Tile? tile)
    {
        if (!tile.Alive() || Flashbang.OrNone() is not { } flashbang)
            yield break;
        flashbang.OnActivate([new(Self.Object, TargetType.User), new(tile.Object, TargetType.PickTarget)]);
        yield return null;
        // A blow would break off the throw's movement, or the throw the blow's.
        yield return HandleAbilities(Self);
    }

    /// <summary>The best place to throw at, by chance among equals; none unless it sees an enemy within a throw.</summary>
    public Tile? GetFlashBangTile()
    {
        if (Flashbang.OrNone() is not { IsUsable: true } flashbang)
            return null;
        var candidates = flashbang.activatedAbilityConfig.pickConfig.Targets(Self, Self.Transform)
            .ConvertAll(candidate => candidate.Get<Tile>()).Living().Distinct().ToList();
        if (!candidates.Exists(HoldsSeenEnemy))
            return null;
        var scores = candidates.ConvertAll(tile => CalculateFlashbangScore(flashbang, tile));
        var best = scores.Max();
        return Chance.Of([.. candidates.Where((_, i) => scores[i] == best)]);
    }

    public float CalculateFlashbangScore(Ability? flashbang, Tile? tile) =>
        tile.Alive() && flashbang.OrNone()?.Get<AddAbilitiesEffect>().OrNone() is { } blast
            ? Score(tile, blast.AoE.Targets(Self, tile.Transform))
            : 0;

    /// <param name="caught">What the blast would reach from that tile.</param>
    protected abstract float Score(Tile tile, List<SceneObject> caught);

    protected Entity? EnemyOn(Tile tile) =>
        tile.gridObject.GetRelativeGridObjectWithComponentInParent<Entity>(test: IsLivingEnemy);

    protected bool HoldsSeenEnemy(Tile tile) => tile.gridObject
        .GetRelativeGridObjectWithComponentInParent<Entity>(test: unit => IsLivingEnemy(unit) && Sees(unit)).Alive();

    protected bool Sees(Entity enemy) => EnemiesInVision.Contains(enemy);

    bool IsLivingEnemy(Entity unit) => unit.IsAlive && Self.IsMyEnemy(unit, _assimilateAlertTest: true);
}
