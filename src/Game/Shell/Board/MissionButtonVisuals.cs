/// <summary>How a marker on the board glows, swells and pulses. It is solid: the opacity of its colour says how much it glows.</summary>
public sealed class MissionButtonVisuals : Component, IHoverListener, IPressListener, IClickListener, ISelectListener, ISubmitListener
{
    const float pulseGrowth = 0.08f, pulseGrowthSpeed = 0.22f, litPulseGrowth = 0.04f, litPulseGlow = 1.5f;

    /// <summary>How much more the marker glows under the pointer.</summary>
    public float hoverHighlightMultiplier = 1.2f;

    /// <summary>Its body.</summary>
    public MeshRenderer? meshRend;

    /// <summary>Its size under the pointer, and how fast it gets there.</summary>
    public float scaleValue = 1.1f, scaleSpeed = 10;

    /// <summary>How many times a second the pulse goes from one colour to the other.</summary>
    public float pulseSpeed = 10;

    /// <summary>The colours between which the next mission's pulses.</summary>
    public Colour pulseColorA = new(1, 0.92156863f, 0.015686275f, 1), pulseColorB = new(0, 0, 1, 1);

    /// <summary>Shows the mission's name; else the first label below the marker does.</summary>
    public Label? buttonText;

    MissionButtons? missionButtons;
    Colour originalColour, originalFontColor;
    Vector3 originalMeshScale;
    float pulseTime;
    bool reversePulse;

    public bool pulse { get; private set; }
    public bool IsSelected { get; private set; }
    public bool IsHovered { get; private set; }

    bool IsLit => IsHovered || IsSelected;

    protected override void OnCreate()
    {
        originalFontColor = (buttonText = buttonText.OrNone() ?? Below<Label>()).OrNone()?.Colour ?? Colour.White;
        if (meshRend.Alive())
            (originalColour, originalMeshScale) = (meshRend.Material.Colour, meshRend.Transform.LocalScale);
    }

    public void Assign(MissionButtons owner, Material material, Colour font, bool pulses)
    {
        (missionButtons, originalColour, originalFontColor, pulse) = (owner, material.Colour, font, pulses);
        meshRend.OrNone()?.Material = material;
        ShowLook();
    }

    public void OnPointerEnter() => Hover(true);
    public void OnPointerExit() => Hover(false);
    public void OnPointerDown(Vector2 at) => buttonText.OrNone()?.Sink(true);
    public void OnPointerUp(Vector2 at) => buttonText.OrNone()?.Sink(false);
    public void OnPointerClick() => SelectButton();
    public void OnSelect() => Hover(IsHovered || PlayerBindings.IsKeyed);
    public void OnDeselect() => Hover(IsHovered && !PlayerBindings.IsKeyed);
    public void OnSubmit() => SelectButton();

    /// <summary>Opens the mission's panel. A second time closes what the first has opened.</summary>
    public void SelectButton()
    {
        var wasSelected = IsSelected;
        missionButtons.OrNone()?.DeselectButtons();
        IsSelected = !wasSelected;
        ShowLook();
        if (wasSelected)
            missionButtons.OrNone()?.OnMissionWindowClose();
        else
            Get<MissionButton>().OrNone()?.OnButtonClick();
    }

    public void Deselect()
    {
        if (IsSelected)
            ResetButtonScale();
        IsSelected = false;
        ShowLook();
    }

    protected override void OnStep()
    {
        if (!meshRend.Alive())
            return;
        var (factor, speed) = pulse ? (1 + pulseGrowth * Pulse(), pulseGrowthSpeed) : (1, scaleSpeed);
        if (IsLit)
            (factor, speed) = (scaleValue + (pulse ? litPulseGrowth : 0), scaleSpeed);
        var body = meshRend.Transform;
        if (body.LocalScale != originalMeshScale * factor)
            body.LocalScale = Maths.MoveToward(body.LocalScale, originalMeshScale * factor, speed * Time.Step);
    }

    /// <summary>Answers how near it is to the second colour.</summary>
    float Pulse()
    {
        var share = reversePulse ? pulseTime : 1 - pulseTime;
        Paint(Colour.Lerp(pulseColorA, pulseColorB, share), litPulseGlow);
        if ((pulseTime += Time.Step * pulseSpeed) > 1)
            (pulseTime, reversePulse) = (0, !reversePulse);
        return share;
    }

    void Hover(bool hovered)
    {
        if (IsHovered && !hovered && !IsSelected)
            ResetButtonScale();
        IsHovered = hovered;
        ShowLook();
    }

    /// <summary>It shrinks from its full size, and its pulse begins at the widest.</summary>
    void ResetButtonScale()
    {
        (pulseTime, reversePulse) = (0, false);
        meshRend.OrNone()?.Transform.LocalScale = originalMeshScale * scaleValue;
    }

    void ShowLook()
    {
        buttonText.OrNone()?.Glow(IsLit ? originalFontColor with { A = 1 } : originalFontColor, IsLit);
        Paint(originalColour, hoverHighlightMultiplier);
    }

    void Paint(Colour colour, float whenLit)
    {
        if (meshRend.OrNone()?.OwnMaterial is { } material)
            (material.Colour, material.Glow) = (colour with { A = 1 }, Math.Clamp(colour.A * (IsLit ? whenLit : 1), 0, 1));
    }
}
