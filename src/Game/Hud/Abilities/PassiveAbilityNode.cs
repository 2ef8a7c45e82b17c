using Game.Abilities;

/// <summary>One passive ability's icon. Pointed at, it shows how far the ability reaches and how long it still lasts.</summary>
public sealed class PassiveAbilityNode : Component, IHoverListener
{
    /// <summary>The icon. What it shows at first stands in for abilities without one.</summary>
    public Picture abilityImage = null!;

    /// <summary>Tells what the ability does.</summary>
    public Tooltip tooltip = null!;

    /// <summary>Fades in over the icon, with the turns that are left.</summary>
    public CanvasGroup overlayObject = null!;

    /// <summary>Shows the turns that the ability still lasts.</summary>
    public Label cooldownText = null!;

    /// <summary>Seconds until the overlay fades in, and how much of its opacity it gains in a second.</summary>
    public float displayWait = 0.5f, fadeSpeed = 4;

    /// <summary>Frames the icon that was pointed at last.</summary>
    public Picture overlayImage = null!;

    Sprite? defaultSprite;
    Tween? fade;
    bool showsRange;

    /// <summary>The ability that the icon is for; none while it isn't shown.</summary>
    public Ability? Ability { get; private set; }
    public Button Button => Get<Button>()!;
    public string Tooltip => Ability.Alive() ? AbilityTexts.PassiveTooltip(Ability) : "";

    protected override void OnCreate()
    {
        (defaultSprite, overlayObject.Alpha) = (abilityImage.Sprite, 0);
        tooltip.getTooltip = () => Tooltip;
    }

    /// <summary>Shows an ability; without one the icon is hidden.</summary>
    public void DisplayNode(Ability? ability)
    {
        Object.SetActive(ability.Alive());
        if (ability == Ability)
            return;
        HideUI();
        EnableOverlay(false);
        Ability = ability;
        abilityImage.Sprite = ability.OrNone()?.passiveIcon ?? ability.OrNone()?.normalIcon ?? defaultSprite;
    }

    public void EnableOverlay(bool state) => overlayImage.enabled = state;

    public void OnPointerEnter()
    {
        if (!Ability.Alive())
            return;
        ShowUI();
        GlobalEventsManager.Instance.onAbilityHover.Raise(Ability, AbilityType.Passive);
        PassiveAbilityGrid.Instance.OrNone()?.ActiveNodes.ForEach(node => node.EnableOverlay(node == this));
    }

    public void OnPointerExit() => HideUI();

    public void ShowUI()
    {
        if (!Ability.Alive())
            return;
        if (Ability.HighestTurnsRemaining > 0)
        {
            cooldownText.Show(Ability.HighestTurnsRemaining);
            FadeTo(1).After(displayWait);
        }
        // A pick that is under way has the floor.
        showsRange = !TurnManager.IsSomeoneDoingSomething;
        if (!showsRange)
            return;
        if (Ability.abilityType == AbilityType.Activated)
            Ability.DisplayRangeAroundUser();
        else
        {
            TileHighlightPlayer.Instance.OrNone()?.SetRangeArea(null);
            Ability.aoeRangeEff.OrNone()?.OnPreview();
        }
    }

    public void HideUI()
    {
        if (fade != null)
            FadeTo(0);
        if (!showsRange)
            return;
        showsRange = false;
        // A pick that has begun meanwhile outlines its own.
        if (!AbilityUse.IsPicking)
            TileHighlightPlayer.Instance.OrNone()?.SetRangeArea(null);
        Ability.OrNone()?.aoeRangeEff.OrNone()?.OnEndPreview();
    }

    Tween FadeTo(float alpha)
    {
        fade?.Stop();
        return fade = overlayObject.FadeTo(alpha, MathF.Abs(alpha - overlayObject.Alpha) / fadeSpeed).Eased(Ease.Linear);
    }
}
