namespace Game.UI;

public sealed class LoadingText
{
    /// <summary>The terms of a tip's title and of its words.</summary>
    [Term] public string screenName = "", description = "";
}

/// <summary>Pictures and the tips that go with them.</summary>
public sealed class LoadScreen
{
    /// <summary>The pictures, of which one is shown.</summary>
    public List<Sprite> mainImage = [];

    /// <summary>The tips, of which one is shown.</summary>
    public List<LoadingText> text = [];

    /// <summary>Plain titles and words, for a screen without tips.</summary>
    public List<string> screenNamesText = [], descriptionText = [];
}

/// <summary>Something to look at while a level opens, drawn by lot.</summary>
public sealed class LoadScreens : Component
{
    /// <summary>What there is to draw from.</summary>
    public List<LoadScreen> loadScreens = [];

    /// <summary>Shows the picture.</summary>
    public Picture? mainImage;

    /// <summary>Show the tip's title and its words.</summary>
    public Label? screenNameText, descriptionText;

    LoadingText? bottomText;

    public void Localise()
    {
        if (bottomText is not null)
            Write(LocaliseUtil.LabelText(bottomText.screenName), LocaliseUtil.LabelText(bottomText.description));
    }

    protected override void OnFirstStep()
    {
        if (Whim.Of(loadScreens) is not { } screen)
            return;
        mainImage.OrNone()?.Sprite = Whim.Of(screen.mainImage);
        Write(Whim.Of(screen.screenNamesText) ?? "", Whim.Of(screen.descriptionText) ?? "");
        bottomText = Whim.Of(screen.text);
        Localise();
    }

    protected override void OnEnable()
    {
        LocaliseUtil.AddOnLocaliseEvent(Localise);
        TarnwickCursor.DisplayControllerCursor(false);
    }

    protected override void OnDisable() => LocaliseUtil.RemoveOnLocaliseEvent(Localise);

    void Write(string title, string words)
    {
        screenNameText.OrNone()?.Text = title;
        descriptionText.OrNone()?.Text = words;
    }
}
