public sealed class MultiOptionBoxButtonData
{
    /// <summary>One look of an answer.</summary>
    public sealed class PerStateData
    {
        /// <summary>The answer's size.</summary>
        public Vector3 scale = Vector3.One;

        /// <summary>The tints of the answer's edge and its plate.</summary>
        public Colour borderColour = Colour.White, fillColour = Colour.White;

        /// <summary>How much is seen of the answer's words.</summary>
        public float textAlpha = 1;
    }

    /// <summary>A controller begins here.</summary>
    public bool isDefaultSelection;

    /// <summary>The term of the answer's words.</summary>
    [Term] public string buttonText = "";

    /// <summary>Other sounds than the template's.</summary>
    public AudioLibrary? clickAudio, hoverAudio;

    /// <summary>The numbers of the answers that up, down, left and right lead to; -1 leaves a way as it is.</summary>
    public Vector4 buttonNavigationIndices = new(-1);

    /// <summary>What it does. An answer that does nothing isn't seen, and only keeps its place.</summary>
    public readonly EventList onClick = new();

    /// <summary>Components that move onto the answer's button.</summary>
    public List<Component> scripts = [];
}

/// <summary>An answer to a question.</summary>
public sealed class MultiOptionBoxButton : Component, IHoverListener, IPressListener, ISelectListener
{
    /// <summary>Takes the click.</summary>
    public Button? button;

    /// <summary>Shows the words.</summary>
    public Label? buttonText;

    /// <summary>The plate and its edge.</summary>
    public Picture? fillImage, borderImage;

    /// <summary>Its sounds.</summary>
    public AudioLibrary? hoverLibrary, clickLibrary;

    /// <summary>Its looks at rest, under the pointer and pressed.</summary>
    public MultiOptionBoxButtonData.PerStateData defaultButtonData = new(), hoverButtonData = new(), clickButtonData = new();

    MultiOptionBoxButtonData? buttonData;
    bool isHovered, isPressed;

    public void PrepareButton(MultiOptionBoxButtonData data, List<MultiOptionBoxButton> all)
    {
        if (!button.Alive() || !buttonText.Alive())
        {
            Log.Error($"The '{(button.Alive() ? nameof(buttonText) : nameof(button))}' field is null.");
            return;
        }
        buttonData = data;
        UpdateButtonText();
        Look();
        button.OnClick.Add(data.onClick.Raise);
        if (data.onClick.Wired.Count == 0)
        {
            AllBelow<Picture>().ForEach(picture => picture.enabled = false);
            button.Interactable = false;
        }
        foreach (var script in data.scripts.Living())
        {
            script.enabled = false;
            script.CopyTo(Object).OrNone()?.enabled = true;
        }
        (hoverLibrary, clickLibrary) = (data.hoverAudio.OrNone() ?? hoverLibrary, data.clickAudio.OrNone() ?? clickLibrary);
        button.OnClick.Add(() => clickLibrary.OrNone()?.PlayClip(Vector3.Zero));
        var ways = data.buttonNavigationIndices;
        (button.Up, button.Down) = (Way(ways.X, button.Up), Way(ways.Y, button.Down));
        (button.Left, button.Right) = (Way(ways.Z, button.Left), Way(ways.W, button.Right));
        SetDefaultButton(Input.LastDevice);

        Control? Way(float index, Control? usual) => index >= 0 && (int)index < all.Count ? all[(int)index].button : usual;
    }

    public void OnPointerEnter()
    {
        hoverLibrary.OrNone()?.PlayClip(Vector3.Zero);
        Set(ref isHovered, true);
    }

    public void OnPointerExit() => Set(ref isHovered, false);
    public void OnPointerDown(Vector2 at) => Set(ref isPressed, true);
    public void OnPointerUp(Vector2 at) => Set(ref isPressed, false);

    public void OnSelect()
    {
        if (PlayerBindings.IsController)
            OnPointerEnter();
    }

    public void OnDeselect()
    {
        if (PlayerBindings.IsController)
            OnPointerExit();
    }

    protected override void OnEnable()
    {
        UpdateButtonText();
        LocaliseUtil.AddOnLocaliseEvent(UpdateButtonText);
        Input.WhenDeviceChanged.Add(SetDefaultButton);
        SetDefaultButton(Input.LastDevice);
    }

    protected override void OnDisable()
    {
        isHovered = isPressed = false;
        Look();
        LocaliseUtil.RemoveOnLocaliseEvent(UpdateButtonText);
        Input.WhenDeviceChanged.Remove(SetDefaultButton);
    }

    void UpdateButtonText()
    {
        if (buttonData is not null)
            buttonText.OrNone()?.Text = LocaliseUtil.GetTerm(buttonData.buttonText);
    }

    void SetDefaultButton(Device device)
    {
        if (buttonData is { isDefaultSelection: true } && device == Device.Controller)
            button.OrNone()?.Select();
    }

    void Set(ref bool state, bool value)
    {
        state = value;
        Look();
    }

    void Look()
    {
        var look = isPressed ? clickButtonData : isHovered ? hoverButtonData : defaultButtonData;
        borderImage.OrNone()?.Tint = look.borderColour;
        fillImage.OrNone()?.Tint = look.fillColour;
        if (buttonText.Alive())
            buttonText.Colour = buttonText.Colour with { A = look.textAlpha };
        Transform.LocalScale = look.scale;
    }
}
