/// <summary>Blurs what lies behind the picture beside it, more and more, whenever it is shown. It takes real time.</summary>
public sealed class FadeInBlur : Component
{
    /// <summary>Seconds until the blur is at its last strength.</summary>
    public float duration = 1;

    /// <summary>The picture's blur at first and at last.</summary>
    public float blurStrengthStart, blurStrengthFinal = 1;

    /// <summary>The battle slows to a stop while the blur grows, and nothing here starts it again.</summary>
    public bool alterTimeWithBlur;

    protected override void OnEnable() => Run(Blur(Get<Picture>()));

    public void SetCurrentTime(float speed)
    {
        if (alterTimeWithBlur)
            TimeManager.Instance.OrNone()?.currentTime = speed;
    }

    IEnumerator Blur(Picture? glass)
    {
        for (var progress = 0f; progress < 1;)
        {
            progress = duration > 0 ? MathF.Min(progress + Time.RealStep / duration, 1) : 1;
            glass.OrNone()?.Blur = float.Lerp(blurStrengthStart, blurStrengthFinal, progress);
            SetCurrentTime(1 - progress);
            yield return null;
        }
    }
}
