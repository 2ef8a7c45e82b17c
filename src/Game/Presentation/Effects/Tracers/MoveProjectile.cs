/// <summary>A shot on its way. It is only seen: what it does, the attack has decided.</summary>
public sealed class MoveProjectile : Component
{
    /// <summary>How fast the shot flies, in metres a second.</summary>
    public int moveSpeed = 1;

    /// <summary>Metres after which a shot that has met nobody is gone.</summary>
    public float range = 8;

    Entity? user;
    Weapon? weapon;

    protected override void OnFirstStep()
    {
        (user, weapon) = (Above<Entity>(), Above<Weapon>());
        if (!user.Alive())
            return;
        // The recoil mustn't take it along.
        Object.SetParent(user.Object);
        if (WeaponTracer.AimOf(user).OrNone() is { } aim)
            Transform.LookAlong(aim.Position - Transform.Position);
    }

    protected override void OnStep()
    {
        // A ray, since a shot crosses a whole unit between two frames.
        var way = moveSpeed * Time.Step;
        var hasHit = Physics.RayAll(Transform.Position, Transform.Forward, way)
            .Exists(hit => hit.Object.Above<Entity>().OrNone() is { } unit && unit != user);
        Transform.Position += Transform.Forward * way;
        range -= way;
        if (!hasHit && range > 0)
            return;
        if (weapon.Alive() && weapon.temp == Object)
            weapon.temp = null;
        Object.Destroy();
    }
}
