/// <summary>Shows pictures one after another, by itself or as the player steps through them.</summary>
public sealed class Slideshow : Component, IChecked
{
    public enum TransitionTypeEnum { Fade, ColourFade }

    static readonly Colour clear = new(0, 0, 0, 0);

    /// <summary>The index of the slide that it begins with.</summary>
    public int startingSlide;

    /// <summary>After the last comes the first.</summary>
    public bool loopSlideshow = true;

    /// <summary>It goes on by itself whenever it is shown.</summary>
    public bool autoplay;

    /// <summary>Seconds that a slide stays, unless it says otherwise.</summary>
    public float displayTime;

    /// <summary>Fade lays the new picture over the old one and over the keys; ColourFade goes by way of a colour.</summary>
    public TransitionTypeEnum transitionMethod;

    /// <summary>Seconds that a Fade takes.</summary>
    public float transitionTime = 1;

    /// <summary>The colour of a ColourFade.</summary>
    public Colour fadeToColour = new(0, 0, 0, 1);

    /// <summary>Seconds in which the colour of a ColourFade comes, and in which it goes.</summary>
    public float fadeToColourTime, fadeFromColourTime = 1;

    /// <summary>The pictures.</summary>
    public List<Slide> slides = [];

    /// <summary>Another slide has become the current one.</summary>
    public readonly EventList onSlideChange = new();

    /// <summary>The slideshow was halted, or goes on.</summary>
    public readonly EventList onPause = new(), onResume = new();

    Picture topSlideshowImage = null!, bottomSlideshowImage = null!;
    Routine? cycle, transition;
    bool pausedTransition;

    public int CurrentSlideIndex
    {
        get;
        set
        {
            field = value;
            onSlideChange.Raise();
        }
    }

    public int SlideTotal => slides.Count;
    public bool Paused { get; private set; }
    public Picture CurrentImage => transitionMethod == TransitionTypeEnum.Fade ? topSlideshowImage : bottomSlideshowImage;

    Slide? Current => slides.GetSafe(CurrentSlideIndex);
    bool IsTransitioning => transition is { IsDone: false };

    public void Check(Mistakes mistakes)
    {
        if (slides.Count > 0 && slides.GetSafe(startingSlide) is null)
            mistakes.Add(nameof(startingSlide), $"there are only {slides.Count} slides, and the first is 0");
    }

    protected override void OnCreate()
    {
        bottomSlideshowImage = NewImage("bottomImage");
        bottomSlideshowImage.Object.SiblingIndex = 0;
        for (var i = 0; i < slides.Count; i++)
            slides[i].GenerateBindingFields(Object, $"Slide {i}");
        topSlideshowImage = NewImage("topImage");
        CurrentSlideIndex = startingSlide;
    }

    protected override void OnEnable()
    {
        (Paused, pausedTransition) = (false, false);
        (bottomSlideshowImage.Sprite, bottomSlideshowImage.Tint) = (Current?.slideSprite, Colour.White);
        topSlideshowImage.Tint = clear;
        Input.WhenDeviceChanged.Add(Follow);
        RefreshSlidesGlyphs();
        if (autoplay)
            AutoplaySlideshow();
    }

    protected override void OnDisable()
    {
        Input.WhenDeviceChanged.Remove(Follow);
        StopRoutines();
    }

    public void RefreshSlidesGlyphs()
    {
        foreach (var slide in slides)
        {
            slide.RefreshGlyphSprites();
            slide.SetGlyphsActive(slide == Current);
        }
    }

    public void AutoplaySlideshow()
    {
        Resume();
        if (cycle is not { IsDone: false })
            cycle = Run(Cycle());
    }

    public void Pause()
    {
        Paused = pausedTransition = true;
        onPause.Raise();
    }

    public void Resume()
    {
        Paused = pausedTransition = false;
        onResume.Raise();
    }

    public void NextSlide() => GoToSlide(loopSlideshow && CurrentSlideIndex + 1 >= slides.Count ? 0 : CurrentSlideIndex + 1);
    public void PreviousSlide() => GoToSlide(loopSlideshow && CurrentSlideIndex == 0 ? slides.Count - 1 : CurrentSlideIndex - 1);

    /// <summary>Shows the slide at the index. A change that is under way ends where it stands.</summary>
    public void GoToSlide(int index)
    {
        if (slides.GetSafe(index) is not { } next)
        {
            Log.Error($"{index} is not a valid slide for this slideshow.");
            return;
        }
        transition?.Stop();
        pausedTransition = false;
        Current?.SetGlyphsActive(false);
        next.SetGlyphsActive(true);
        transition = Run(transitionMethod == TransitionTypeEnum.Fade ? Fade(index) : ColourFade(index));
    }

    IEnumerator Cycle()
    {
        while (slides.Count > 1 && Current is { } slide)
        {
            var (time, stay) = (0f, slide.displayTime < 0 ? displayTime : slide.displayTime);
            do
            {
                yield return null;
                time += Paused ? 0 : Time.Step;
            }
            while ((time < stay || Paused) && !IsTransitioning && slide == Current);
            if (!IsTransitioning && slide == Current)
            {
                if (!loopSlideshow && slide == slides[^1])
                    yield break;
                NextSlide();
            }
            while (IsTransitioning)
                yield return null;
        }
    }

    IEnumerator Fade(int index)
    {
        bottomSlideshowImage.Sprite = Current?.slideSprite;
        CurrentSlideIndex = index;
        topSlideshowImage.Sprite = slides[index].slideSprite;
        yield return Blend(clear, Colour.White, transitionTime);
    }

    IEnumerator ColourFade(int index)
    {
        topSlideshowImage.Sprite = null;
        CurrentSlideIndex = index;
        yield return Blend(clear, fadeToColour, fadeToColourTime);
        bottomSlideshowImage.Sprite = slides[index].slideSprite;
        yield return Blend(fadeToColour, clear, fadeFromColourTime);
    }

    IEnumerator Blend(Colour from, Colour to, float seconds)
    {
        for (var time = 0f; time < seconds; time += pausedTransition ? 0 : Time.Step)
        {
            topSlideshowImage.Tint = Colour.Lerp(from, to, time / seconds);
            yield return null;
        }
        topSlideshowImage.Tint = to;
    }

    Picture NewImage(string name)
    {
        var image = new SceneObject(name, Object).Add<Picture>();
        image.CatchesPointer = false;
        return image;
    }

    void Follow(Device _) => RefreshSlidesGlyphs();
}
