using Game;

/// <summary>Makes the tracers beside it a weapon's shot: they go from its muzzle to whom its unit attacks.</summary>
public sealed class WeaponTracer : Component
{
    /// <summary>Their start goes along with the muzzle; otherwise it stays where the shot was fired.</summary>
    public bool followsMuzzle;

    /// <summary>The middle of whom a unit attacks: a clip holds the gun at one height, and a Grunt is lower than that.</summary>
    public static Transform? AimOf(Entity? user) =>
        user.OrNone()?.unit.OrNone()?.currentAttackTarget.OrNone()?.Above<Entity>().OrNone()?.animationConfig.OrNone()
            ?.GetAttachPoint(AttachPointPosition.Middle).OrNone()?.Transform;

    protected override void OnFirstStep()
    {
        if (Above<Entity>().OrNone() is not { } user || AimOf(user).OrNone() is not { } aim)
        {
            Object.Destroy();
            return;
        }
        if (!followsMuzzle)
            Object.SetParent(user.Object);
        foreach (var tracer in GetAll<ITracerEffect>())
            tracer.SetEffectPositions(Transform, aim);
    }
}
