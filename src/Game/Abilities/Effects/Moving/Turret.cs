namespace Game.Abilities.Effects;

/// <summary>
/// The upper half of a mech. Its angle lives in the figure: degrees clockwise from the legs' forward, up to 180.
/// </summary>
static class Turret
{
    const string parameter = "MechRotation";
    const float degreesPerSecond = 180;

    /// <summary>Seconds for which a turn is waited for.</summary>
    const float patience = 3;

    public static float AngleTo(Entity mech, Vector3 direction)
    {
        var ahead = mech.Transform.Forward;
        return Maths.Angle(direction, ahead) * (direction.X * ahead.Z < direction.Z * ahead.X ? -1 : 1);
    }

    /// <summary>Takes the short way, which may lead through the back.</summary>
    public static IEnumerator TurnShortWayTo(AnimatorController? figure, float angle)
    {
        if (!figure.Alive())
            yield break;
        var start = figure.GetFloat(parameter);
        if (start < 0 != angle < 0 && MathF.Abs(start) + MathF.Abs(angle) > 180)
        {
            var back = start < 0 ? -180 : 180;
            yield return TurnTo(figure, back);
            figure.SetFloat(parameter, -back);
        }
        yield return TurnTo(figure, angle);
    }

    public static IEnumerator TurnTo(AnimatorController? figure, float angle)
    {
        if (!figure.Alive() || figure.AnimatorComponent.OrNone()?.Has(parameter, ParameterKind.Float) != true)
            yield break;
        figure.SetDampedFloat(parameter, angle, degreesPerSecond);
        if (!IsThere())
            yield return Wait.Until(IsThere, patience, $"the turret of {figure.entity}");

        bool IsThere() => !figure.Alive() || Maths.Nearly(figure.GetFloat(parameter), angle);
    }
}
