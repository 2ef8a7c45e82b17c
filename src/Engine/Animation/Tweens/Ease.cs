namespace Engine;

/// <summary>How a change spends its time. "In" begins gently, "Out" ends gently.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,

    // Screens name these two by number.
    OutBounce = 24,
    InBack = 26,
    OutBack,
    InOutBack,
}

public static class Easing
{
    /// <summary>How far the change has come after this share of its time: 0 at 0, 1 at 1, and in between also beyond.</summary>
    public static float At(this Ease ease, float time) => time <= 0 ? 0 : time >= 1 ? 1 : ease switch
    {
        Ease.InSine => 1 - MathF.Cos(time * MathF.PI / 2),
        Ease.InQuad => time * time,
        Ease.InCubic => time * time * time,
        Ease.InBack => time * time * (2.7f * time - 1.7f),
        Ease.OutSine => Out(Ease.InSine, time),
        Ease.OutQuad => Out(Ease.InQuad, time),
        Ease.OutCubic => Out(Ease.InCubic, time),
        Ease.OutBack => Out(Ease.InBack, time),
        Ease.InOutSine => InOut(Ease.InSine, time),
        Ease.InOutQuad => InOut(Ease.InQuad, time),
        Ease.InOutCubic => InOut(Ease.InCubic, time),
        Ease.InOutBack => InOut(Ease.InBack, time),
        Ease.OutBounce => Bounce(time),
        _ => time,
    };

    static float Out(Ease gentleStart, float time) => 1 - gentleStart.At(1 - time);

    static float InOut(Ease gentleStart, float time) =>
        time < 0.5f ? gentleStart.At(time * 2) / 2 : 1 - gentleStart.At(2 - time * 2) / 2;

    /// <summary>A fall and three hops, each half as long as the one before and so a quarter as high.</summary>
    static float Bounce(float time)
    {
        var (since, half) = (time * 2.75f, 1f);
        for (; since > half && half > 0.125f; half /= 2)
            since -= half * 1.5f;
        return 1 - half * half + since * since;
    }
}
