/// <summary>Lets texts and pictures pale away after a while, and again whenever anybody shows them anew.</summary>
public sealed class FadeOverTime : Component
{
    /// <summary>Less opacity than this changes no pixel.</summary>
    const float Unseen = 1 / 512f;

    /// <summary>The texts that fade.</summary>
    public List<Label> texts = [];

    /// <summary>The pictures that fade.</summary>
    public List<Picture> images = [];

    /// <summary>Texts and pictures fade after the timer; without this they begin one frame later.</summary>
    public bool fadeOut;

    /// <summary>Seconds until texts and pictures begin to fade.</summary>
    public float timer;

    /// <summary>Seconds of each fade. One begins in every frame, so the whole is quick at first and lingers.</summary>
    public float duration;

    protected override void OnStep()
    {
        timer -= Time.Step;
        if (timer >= 0)
            return;
        if (fadeOut && Time.Step > 0)
            FadeWhatIsSeen();
        fadeOut = true;
    }

    void FadeWhatIsSeen()
    {
        foreach (var text in texts)
            if (text.Alive() && text.Colour.A > Unseen)
                Fade(text);
        foreach (var image in images)
            if (image.Alive() && image.Tint.A > Unseen)
                Fade(image);
    }

    void Fade(Label text) => Fade(text.Colour, colour => text.Colour = colour);
    void Fade(Picture image) => Fade(image.Tint, colour => image.Tint = colour);

    void Fade(Colour first, Action<Colour> show)
    {
        if (Time.Step < duration)
            Run(ColourFade.Out(first, duration, show));
        else
            // A fade that is over within one frame never gets beyond its first colour.
            show(first with { A = 0 });
    }
}
