namespace Game.Abilities.Effects;

/// <summary>Turns the upper half of its user, a mech.</summary>
public sealed class MechRotationEffect : AbilityEffect
{
    public enum RotateTarget { ResetToForward, FaceEnemy, FaceSound, FacePatrolPoint }

    /// <summary>The figure; without one, the user's.</summary>
    public AnimatorController? aniCont;

    /// <summary>What the upper half turns to; when there is no such thing, straight ahead.</summary>
    public RotateTarget rotTarget;

    public override string PlainEnglish => $"{DefaultDelayText}, {AreaText} will rotate the top half of the mech to face "
        + rotTarget switch
        {
            RotateTarget.FaceEnemy => "their current attack target. ",
            RotateTarget.FaceSound => "their current investigate tile. ",
            RotateTarget.FacePatrolPoint => "their next patrol point. ",
            _ => "forward. ",
        };

    SceneObject? Faced => User!.unit.OrNone() is not { } unit ? null : rotTarget switch
    {
        RotateTarget.FaceEnemy => unit.currentAttackTarget,
        RotateTarget.FaceSound => unit.TileToInvestigate.OrNone()?.Object,
        RotateTarget.FacePatrolPoint => unit.entityPatrolAction.OrNone()?.Next.OrNone()?.Object,
        _ => null,
    };

    public override IEnumerator OnActivate(Target target)
    {
        aniCont = aniCont.OrNone() ?? User!.Below<AnimatorController>();
        return Turret.TurnShortWayTo(aniCont,
            Faced.OrNone() is { } faced ? Turret.AngleTo(User!, faced.Transform.Position - User!.Transform.Position) : 0);
    }
}
