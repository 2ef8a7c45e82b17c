/// <summary>Points at what an objective is about: its outline pulses, and a marker bobs above it.</summary>
public sealed class ObjectiveHighlight : GameBehaviour
{
    /// <summary>It is switched on.</summary>
    [GameSave] public bool isHighlighting;

    /// <summary>It points at a tile, or at an object.</summary>
    public bool isTile, isObject;

    /// <summary>The marker shows whatever the fog says, and whoever's turn it is.</summary>
    public bool isMenu;

    /// <summary>The object, which has an outline.</summary>
    public SceneObject? objectToHighlight;

    /// <summary>What is shown on the tile.</summary>
    public SceneObject? highlightTile;

    /// <summary>The tile's outline.</summary>
    public HighlighterController? tileHighlighterController;

    /// <summary>The colours of the pulse.</summary>
    public Gradient objectiveGradient = new();

    /// <summary>How fast the outline pulses, in radians a second.</summary>
    public float objectPulseSpeed = 3;

    /// <summary>The marker; its first picture takes the colour.</summary>
    public SceneObject? uiObject;

    /// <summary>The marker is shown.</summary>
    public bool displayUIObject;

    /// <summary>The marker pulses too.</summary>
    public bool useHighlightColorOnArrow = true;

    /// <summary>The marker also takes the gradient's opacity.</summary>
    public bool useGradientAlpha;

    /// <summary>How fast the marker pulses, as a factor on the outline's speed.</summary>
    public float colorLerpSpeed = 1;

    /// <summary>The marker's colour when it doesn't pulse.</summary>
    public Colour objectiveArrowSetColor;

    /// <summary>The height about which the marker bobs.</summary>
    public float uiObjectHeight = 2;

    /// <summary>How far the marker bobs each way.</summary>
    public float amplitude = 1;

    /// <summary>How fast the marker bobs, in radians a second.</summary>
    public float uiLerpSpeed = 3;

    /// <summary>A further picture pulses with the marker.</summary>
    public bool fadeImage;

    /// <summary>The further picture that may pulse with the marker.</summary>
    public Picture? imageToFade;

    HighlighterController? objectHighlighterController;
    Picture? arrow;
    Vector3 startPosUIObject;

    bool IsAllowed => isTile && tileHighlighterController.Alive() ? tileHighlighterController.AllowHighlight
        : isMenu || isObject && ObjectOutline.OrNone() is { AllowHighlight: true };

    /// <summary>A unit may get its outline only with its figure.</summary>
    HighlighterController? ObjectOutline => objectHighlighterController =
        objectHighlighterController.OrNone() ?? Dye(objectToHighlight.OrNone()?.Get<HighlighterController>());

    public void TurnOnHighLighting() => isHighlighting = true;
    public void TurnOffHighLighting() => isHighlighting = false;

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        Dye(tileHighlighterController);
        if (!uiObject.Alive())
            return;
        startPosUIObject = uiObject.Transform.LocalPosition with { Y = uiObjectHeight };
        arrow = uiObject.Below<Picture>(inactive: true);
    }

    protected override void OnStep()
    {
        var isAllowed = IsAllowed;
        if (isAllowed && isObject)
            Pulse(ObjectOutline);
        if (isAllowed && isTile && tileHighlighterController.Alive())
        {
            Pulse(tileHighlighterController);
            highlightTile.OrNone()?.SetActive(isHighlighting);
        }
        uiObject.OrNone()?.SetActive(isAllowed && displayUIObject && isHighlighting);
        if (uiObject.Alive() && uiObject.ActiveSelf)
            Bob(uiObject.Transform, (float)Time.Now);
    }

    HighlighterController? Dye(HighlighterController? outline)
    {
        if (outline.Alive())
            (outline.objectiveGradient, outline.pulseSpeed) = (objectiveGradient, objectPulseSpeed);
        return outline;
    }

    void Pulse(HighlighterController? outline)
    {
        if (outline.Alive() && outline.isObjectiveGradientHighlight != isHighlighting)
            outline.IsObjectiveGradientHighlight = isHighlighting;
    }

    void Bob(Transform marker, float time)
    {
        marker.LocalPosition = startPosUIObject + Vector3.UnitY * amplitude * MathF.Sin(time * uiLerpSpeed);
        var pulse = objectiveGradient.At((MathF.Sin(time * objectPulseSpeed * colorLerpSpeed) + 1) / 2);
        if (arrow.Alive())
            arrow.Tint = !useHighlightColorOnArrow ? objectiveArrowSetColor : useGradientAlpha ? pulse : pulse with { A = 1 };
        if (useHighlightColorOnArrow && fadeImage && imageToFade.Alive())
            imageToFade.Tint = pulse;
    }
}
