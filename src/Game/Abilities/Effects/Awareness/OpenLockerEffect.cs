namespace Game.Abilities.Effects;

/// <summary>Its user opens each locker beside it into which it saw an enemy slip, and that one has to come out.</summary>
public sealed class OpenLockerEffect : AbilityEffect
{
    public override string PlainEnglish => $"{DefaultDelayText}, the user will open a locker beside it into which it saw an enemy slip";

    List<Entity> Found => User.OrNone()?.unit.OrNone() is { } memory ? memory.enemyList.FindAll(IsFoundBy(memory)) : [];

    public override bool IsUsableWithTargets(List<Target>? _targets) => Found.Count > 0;

    public override IEnumerator OnActivate(Target _target)
    {
        foreach (var enemy in Found)
        {
            yield return User!.rotation.RotateToFace(EntityRotation.RotationMethod.Smart, enemy.hidingSpot!.Object);
            yield return enemy.actions!.DoAction(DefaultActions.Instance.exitHidingSpot, null);
        }
    }

    /// <summary>Where it was seen last is the only place from which one gets into that locker.</summary>
    static Predicate<Entity> IsFoundBy(Unit memory) => enemy =>
        enemy.Alive() && enemy.hidingSpot.OrNone() is { hidingSpotType: HidingSpotType.Locker } locker
        && locker.ExternalTile.OrNone() is { } exit && memory.lastKnownEnemyTiles.GetValueOrDefault(enemy) == exit
        && !enemy.movement.IsHidingSpotExitObstructed
        && memory.user.CurrentTile.OrNone()?.pathNode.movementConnections.Contains(exit.pathNode) == true;
}
