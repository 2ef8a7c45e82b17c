/// <summary>A ring that grows and fades, also while the battle is halted.</summary>
public sealed class TouchCursorEffect : Component
{
    /// <summary>Real seconds until the ring has its full size, and is gone.</summary>
    public float effectDuration = 0.7f;

    /// <summary>The ring's opacity at first.</summary>
    public float initialAlpha = 0.5f;

    /// <summary>How soon the ring pales: the higher, the sooner; 1 is evenly.</summary>
    public float fadeAlphaPow = 7;

    Routine? routine;

    /// <summary>Begins the ring anew. False while it still spreads.</summary>
    public bool StartEffect()
    {
        if (routine is { IsDone: false })
            return false;
        Object.SetActive(true);
        routine = Run(Spread(Get<Picture>()));
        return true;
    }

    IEnumerator Spread(Picture? ring)
    {
        for (var timer = 0f; timer < effectDuration;)
        {
            timer = MathF.Min(timer + Time.RealStep, effectDuration);
            var share = timer / effectDuration;
            Transform.LocalScale = new(share);
            ring.OrNone()?.Tint.A = MathF.Pow(1 - share, fadeAlphaPow) * initialAlpha;
            yield return null;
        }
        Object.SetActive(false);
    }
}

/// <summary>Answers every press with a ring under the pointer or the finger, for the whole run.</summary>
public sealed class TouchCursorEffectManager : Component
{
    static TouchCursorEffectManager? instance;

    /// <summary>The rings, which take turns; a press whose ring still spreads gets none.</summary>
    public List<TouchCursorEffect> cursors = [];

    int nextActiveCursorIndex;

    protected override void OnCreate()
    {
        if (TheOne.FirstWins(ref instance, this))
            Object.Survive();
    }

    protected override void OnEnable() => Input.WhenPressed.Add(OnTap);
    protected override void OnDisable() => Input.WhenPressed.Remove(OnTap);

    public void OnTap(Vector2 pixel)
    {
        if (cursors.Count == 0 || !cursors[nextActiveCursorIndex].StartEffect())
            return;
        // A screen's places in the world are its pixels, however it is scaled.
        cursors[nextActiveCursorIndex].Transform.Position = new(pixel, 0);
        nextActiveCursorIndex = (nextActiveCursorIndex + 1) % cursors.Count;
    }
}
