/// <summary>Throws something in an arc, so that it comes down on its target.</summary>
public sealed class ThrowGrenade : Component, ITracerEffect
{
    /// <summary>What is thrown: it has a Body, and goes as it lands if it has a DestroyEffectAfterTime.</summary>
    public SceneObject? grenadeObject;

    /// <summary>Metres a second along the straight line; the slower, the higher the arc.</summary>
    public float speed = 1;

    public void SetEffectPositions(Transform _start, Transform _target)
    {
        if (grenadeObject.OrNone()?.Copy(_start.Position, Quaternion.Identity).OrNone() is not { } grenade)
            return;
        var seconds = Vector3.Distance(_start.Position, _target.Position) / speed;
        grenade.Get<DestroyEffectAfterTime>().OrNone()?.timer = seconds;
        grenade.Get<Body>().OrNone()?.Speed += CalculateSpeed(_start.Position, _target.Position, seconds);
    }

    /// <summary>With which a thing must leave to be there after so many seconds.</summary>
    public static Vector3 CalculateSpeed(Vector3 _origin, Vector3 _target, float _seconds) =>
        _seconds > 0 ? (_target - _origin) / _seconds + Vector3.UnitY * (Body.Gravity * _seconds / 2) : Vector3.Zero;
}
