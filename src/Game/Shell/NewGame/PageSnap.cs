/// <summary>Makes the sideways scroll view beside it come to rest on whole pages, each as wide as the view.</summary>
public sealed class PageSnap : Component
{
    /// <summary>Turn the pages; locked at the ends.</summary>
    public Button? previousButton, nextButton;

    /// <summary>Pages a second.</summary>
    public float speed = 6;

    /// <summary>Hears the number of the page that is shown now, also of the first.</summary>
    public readonly EventList<int> onPageChanged = new();

    ScrollView view = null!;
    float settled;

    /// <summary>The index of the page that is shown; -1 while there is none.</summary>
    public int Page { get; private set; } = -1;

    int Last => view.Content!.Object.Children.Count - 1;

    protected override void OnCreate()
    {
        view = Get<ScrollView>()!;
        previousButton.OrNone()?.OnClick.Add(() => TurnTo(Page - 1));
        nextButton.OrNone()?.OnClick.Add(() => TurnTo(Page + 1));
    }

    protected override void OnStep()
    {
        var width = view.Rect.Size.X;
        if (Page < 0 || view.Offset != settled)
            TurnTo((int)MathF.Round(view.Offset / width));
        if (!Input.PointerHeld)
            view.Offset = Maths.MoveToward(view.Offset, Page * width, speed * width * Time.RealStep);
        settled = view.Offset;
        previousButton.OrNone()?.Interactable = Page > 0;
        nextButton.OrNone()?.Interactable = Page < Last;
    }

    void TurnTo(int page)
    {
        if (page != Page && page >= 0 && page <= Last)
            onPageChanged.Raise(Page = page);
    }
}
