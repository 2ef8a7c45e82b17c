/// <summary>Throws something in an arc, so that it comes down on its target.</summary>
public sealed class ThrowGrenade : Component, ITracerEffect, IChecked
{
    /// <summary>What is thrown: it has a Body, and goes as it lands if it has a DestroyEffectAfterTime.</summary>
    public SceneObject? grenadeObject;

    /// <summary>Metres a second along the straight line; the slower, the higher the arc.</summary>
    public float speed = 1;

    /// <summary>Degrees above the floor at which <see cref="ShootProjectile"/> throws.</summary>
    public float angle = 20;

    public void Check(Mistakes mistakes)
    {
        if (speed <= 0)
            mistakes.Add(nameof(speed), "nothing lands unless it is above 0");
    }

    public void SetEffectPositions(Transform start, Transform target)
    {
        if (grenadeObject.OrNone()?.Copy(start.Position, Quaternion.Identity).OrNone() is not { } grenade)
            return;
        var timeToReachGoal = Vector3.Distance(start.Position, target.Position) / speed;
        grenade.Get<DestroyEffectAfterTime>().OrNone()?.timer = timeToReachGoal;
        grenade.Get<Body>().OrNone()?.Push(CalculateSpeed(start.Position, target.Position, timeToReachGoal));
    }

    /// <summary>The speed with which a thing must leave to be there after so many seconds.</summary>
    public static Vector3 CalculateSpeed(Vector3 origin, Vector3 target, float seconds) =>
        seconds > 0 ? (target - origin) / seconds + Vector3.UnitY * (Body.Gravity * seconds / 2) : Vector3.Zero;

    /// <summary>The speed with which a thing must leave at so many degrees; exact for a target at its own height.</summary>
    public static Vector3 ShootProjectile(Vector3 target, Vector3 start, float angle, float speedFactor)
    {
        var (way, slope) = ((target - start) with { Y = 0 }, angle / Maths.DegreesPerRadian);
        var reach = way.Length() + (target.Y - start.Y) / MathF.Tan(slope);
        var pace = MathF.Sqrt(MathF.Max(reach * Body.Gravity / MathF.Sin(2 * slope), 0));
        return Maths.Normalise(way with { Y = way.Length() * MathF.Tan(slope) }) * pace * speedFactor;
    }
}
