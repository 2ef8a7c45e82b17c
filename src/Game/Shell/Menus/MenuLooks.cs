/// <summary>How the words of a menu button answer the pointer.</summary>
static class LabelLooks
{
    const float glowPower = 0.4f, pressedScale = 0.96f;

    public static void Glow(this Label label, Colour face, bool glows) =>
        (label.Colour, label.Outline) = (face, glows ? face with { A = glowPower * glowPower } : Colour.Clear);

    public static void Sink(this Label label, bool isPressed) => label.Rect.LocalScale = new(isPressed ? pressedScale : 1);
}

/// <summary>A flat button that fills, brightens and swells under the pointer.</summary>
public sealed class CampaignMenuButtons : Component, IHoverListener, IPressListener
{
    /// <summary>The button's words.</summary>
    public Label? buttonText;

    /// <summary>How much is seen of the words at rest, and under the pointer.</summary>
    public float normalAlpha = 0.8f, highlightedAlpha = 1;

    /// <summary>Its size under the pointer.</summary>
    public Vector3 hoverScale = Vector3.One;

    /// <summary>Its ground.</summary>
    public Picture? fillImage;

    /// <summary>The ground's colours.</summary>
    public Colour fillDefaultColour, fillHoverColour, fillClickColour;

    Vector3 defaultScale;
    bool isClicked, isHovered;

    protected override void OnCreate() => defaultScale = Transform.LocalScale;
    protected override void OnEnable() => Show(clicked: false, hovered: false);

    public void OnPointerEnter() => Show(isClicked, hovered: true);
    public void OnPointerExit() => Show(isClicked, hovered: false);

    public void OnPointerDown(Vector2 at)
    {
        Get<TextEffectsForButtonEvents>().OrNone()?.ButtonHoldDown();
        Show(clicked: true, isHovered);
    }

    public void OnPointerUp(Vector2 at)
    {
        Get<TextEffectsForButtonEvents>().OrNone()?.ButtonRelease();
        Show(clicked: false, isHovered);
    }

    void Show(bool clicked, bool hovered)
    {
        (isClicked, isHovered) = (clicked, hovered);
        buttonText.OrNone()?.Colour.A = clicked || hovered ? highlightedAlpha : normalAlpha;
        fillImage.OrNone()?.Tint = clicked ? fillClickColour : hovered ? fillHoverColour : fillDefaultColour;
        Transform.LocalScale = clicked || hovered ? hoverScale : defaultScale;
    }
}

/// <summary>Lets events make a label glow and sink in.</summary>
public sealed class TextEffectsForButtonEvents : Component
{
    /// <summary>The label.</summary>
    public Label richText = null!;

    /// <summary>How much is seen of the label at rest.</summary>
    public float defaultAlphaValue = 1;

    /// <summary>The label takes another colour while it is held down.</summary>
    public bool useColorForPressed;

    /// <summary>The label's colour while it is held down.</summary>
    public Colour pressedColor;

    Colour highlightedColor;

    protected override void OnCreate() => highlightedColor = richText.Colour with { A = 1 };
    protected override void OnFirstStep() => TurnOffGlow();

    public void TurnOnGlow() => richText.Glow(highlightedColor, true);
    public void TurnOffGlow() => richText.Glow(highlightedColor with { A = defaultAlphaValue }, false);

    public void ButtonHoldDown()
    {
        richText.Sink(true);
        if (useColorForPressed)
            richText.Colour = pressedColor;
    }

    public void ButtonRelease()
    {
        richText.Sink(false);
        richText.Colour = highlightedColor;
    }
}
