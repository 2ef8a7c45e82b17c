/// <summary>A question with a row of answers, put together from two templates.</summary>
public sealed class MultiOptionBox : Component
{
    /// <summary>The template of the frame.</summary>
    public MultiOptionBoxLayout? layoutPrefab;

    /// <summary>What the frame shows.</summary>
    public MultiOptionBoxLayoutData layoutData = new();

    /// <summary>The template of an answer.</summary>
    public MultiOptionBoxButton? buttonPrefab;

    /// <summary>The answers, in their order.</summary>
    public List<MultiOptionBoxButtonData> boxButtons = [];

    protected override void OnCreate()
    {
        if (!buttonPrefab.Alive() || !layoutPrefab.Alive())
        {
            Log.Warning("Missing 'buttonPrefab' or missing 'layoutPrefab'.");
            return;
        }
        var layout = layoutPrefab.Object.Copy(Object).Get<MultiOptionBoxLayout>()!;
        layout.PrepareLayout(layoutData);
        var generatedButtons = boxButtons.ConvertAll(_ =>
            buttonPrefab.Object.Copy(layout.buttonParent).Get<MultiOptionBoxButton>()!);
        foreach (var (button, data) in generatedButtons.Zip(boxButtons))
            button.PrepareButton(data, generatedButtons);
    }
}

public sealed class MultiOptionBoxLayoutData
{
    public sealed class ImageData
    {
        /// <summary>The picture; none keeps the template's.</summary>
        public Sprite? imageSprite;

        /// <summary>The tint of the picture.</summary>
        public Colour imageColour = Colour.White;
    }

    /// <summary>The term of the question.</summary>
    [Term] public string layoutBlurb = "";

    /// <summary>The looks of the plate and of its edge.</summary>
    public ImageData fillImage = new(), borderImage = new();
}

/// <summary>The frame of a question.</summary>
public sealed class MultiOptionBoxLayout : Component
{
    /// <summary>Holds the answers.</summary>
    public SceneObject? buttonParent;

    /// <summary>Shows the question.</summary>
    public Label? layoutBlurb;

    /// <summary>The plate and its edge.</summary>
    public Picture? fillImage, borderImage;

    MultiOptionBoxLayoutData? layoutData;

    bool NullError => Lacks(layoutBlurb, nameof(layoutBlurb)) || Lacks(buttonParent, nameof(buttonParent))
        || Lacks(fillImage, nameof(fillImage)) || Lacks(borderImage, nameof(borderImage));

    public void PrepareLayout(MultiOptionBoxLayoutData data)
    {
        layoutData = data;
        if (NullError)
            return;
        UpdateBlurb();
        SetImageData(fillImage!, data.fillImage);
        SetImageData(borderImage!, data.borderImage);
    }

    public void UpdateBlurb()
    {
        if (layoutData is null || NullError)
            return;
        layoutBlurb!.Text = LocaliseUtil.GetTerm(layoutData.layoutBlurb);
        Get<UnbindingMessageGlyphs>().OrNone()?.UpdateText();
    }

    protected override void OnEnable()
    {
        UpdateBlurb();
        LocaliseUtil.AddOnLocaliseEvent(UpdateBlurb);
    }

    protected override void OnDisable() => LocaliseUtil.RemoveOnLocaliseEvent(UpdateBlurb);

    static void SetImageData(Picture image, MultiOptionBoxLayoutData.ImageData data) =>
        (image.Sprite, image.Tint) = (data.imageSprite ?? image.Sprite, data.imageColour);

    static bool Lacks(EngineObject? part, string name)
    {
        if (!part.Alive())
            Log.Warning($"No '{name}' passed in.");
        return !part.Alive();
    }
}
