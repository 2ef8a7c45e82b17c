using Game.Abilities;
using UI.General;

namespace UI.Battle;

/// <summary>
/// One ability of the panel. A tap uses it, a hold tells what it does, and sliding off does neither. A mouse needn't press: it
/// rests.
/// </summary>
public sealed class ActiveAbilityButton : HudPiece, IPressListener, IHoverListener
{
    const float fadeSeconds = 0.25f;

    /// <summary>The icon.</summary>
    public Picture abilityIconIdle = null!;

    /// <summary>The icon's opacity while the button can be tapped, and while it can't.</summary>
    public float enabledAlpha = 0.4f, disabledAlpha = 0.2f;

    /// <summary>Despite its name, the frame of a button that can be tapped.</summary>
    public SceneObject disabledFrame = null!;

    /// <summary>Shown while the ability cools down, and while its target is being picked.</summary>
    public SceneObject cooldownUI = null!, cancelUI = null!;

    /// <summary>Shows the turns that the ability still cools down.</summary>
    public Label cooldownText = null!;

    /// <summary>Shows the ability's key.</summary>
    public Label keyText = null!;

    /// <summary>Tells what the ability does.</summary>
    public AbilityDescriptionPanel descriptionPanel = null!;

    /// <summary>Fades the ability's description in and out.</summary>
    public FadeInOutCanvasGroup descriptionFade = null!;

    /// <summary>Seconds of a press until the description appears.</summary>
    public float showDescriptionDelay = 1;

    /// <summary>Seconds that a mouse rests until the description appears.</summary>
    public float restDelay = 0.5f;

    Routine? cr_ButtonPressed, rest;
    bool isPreviewing, isHeld, isHovered;

    public Ability? abilityInstance { get; private set; }
    public Button mainButton => Get<Button>()!;

    /// <summary>The ability can be used now. Lessons disable this component to lock it.</summary>
    public bool CanUseAbility => IsActiveAndEnabled && AbilityUse.CanUse(abilityInstance);
    public bool CanBeCancelled => AbilityUse.CanCancel(abilityInstance);

    protected override void OnFirstStep()
    {
        if (HUD.Instance.OrNone()?.abilityCancelButton.OrNone() is { } cancel)
            On.Add(cancel.OnClick, CancelAbility);
    }

    protected override void OnDisable()
    {
        // Nobody tells it when the pointer leaves meanwhile.
        isHeld = isHovered = false;
        CancelAbility();
        HideDescription();
    }

    public void UpdateUI(Ability ability, bool? isBattleBusy = null)
    {
        if (ability != abilityInstance)
        {
            CancelAbility();
            HideDescription();
            abilityInstance = ability;
            (abilityIconIdle.Sprite, mainButton.PressedSprite) = (ability.normalIcon, ability.pressedIcon);
            Name = $"{ability.DisplayName} (Button)";
            AwaitRest();
        }
        UpdateButton(isBattleBusy);
    }

    public void UpdateButton(bool? isBattleBusy = null)
    {
        if (!abilityInstance.Alive())
            return;
        var isOpen = IsActiveAndEnabled && AbilityUse.CanUse(abilityInstance, isBattleBusy) || CanBeCancelled;
        if (isOpen || !abilityInstance.isPicking)
        {
            disabledFrame.SetActive(mainButton.Interactable = isOpen);
            (abilityIconIdle.Tint.A, abilityIconIdle.Grey) = isOpen ? (enabledAlpha, 0) : (disabledAlpha, 1);
        }
        AbilityUse.ShowCooldown(abilityInstance, cooldownUI, cooldownText);
        cancelUI.SetActive(abilityInstance.isPicking);
    }

    public void OnPointerDown(Vector2 at)
    {
        isHeld = true;
        CancelAbility();
        rest?.Stop();
        if (!abilityInstance.Alive())
            return;
        if (isPreviewing = mainButton.Interactable)
            abilityInstance.OnPreview();
        ShowCancelButton(mainButton.Interactable
            && abilityInstance.activatedAbilityConfig.pickMode == ActivatedAbilityConfig.PickMode.None);
        cr_ButtonPressed = Run(ButtonHeld(abilityInstance));
    }

    IEnumerator ButtonHeld(Ability ability)
    {
        yield return Describe(ability, showDescriptionDelay);
        ShowCancelButton(false);
        cr_ButtonPressed = null;
    }

    IEnumerator Describe(Ability ability, float delay)
    {
        yield return Wait.Seconds(delay);
        descriptionPanel.UpdateUI(ability);
        descriptionFade.FadeIn(fadeSeconds);
    }

    public void OnPointerUp(Vector2 at)
    {
        isHeld = false;
        var isTap = cr_ButtonPressed != null;
        CancelAbility();
        FadeDescription();
        if (!isTap || !abilityInstance.Alive())
            return;
        if (mainButton.Interactable)
        {
            GlobalEventsManager.Instance.onAbilityHover.Raise(abilityInstance, AbilityType.Activated);
            GlobalEventsManager.Instance.onAbilitySelect.Raise(abilityInstance);
        }
        ClickAbility();
    }

    public void OnPointerEnter()
    {
        isHovered = true;
        AwaitRest();
    }

    void AwaitRest()
    {
        if (isHovered && Input.LastDevice != Device.Touch && !Input.PointerHeld && abilityInstance.Alive())
            rest = Run(Describe(abilityInstance, restDelay));
    }

    public void OnPointerExit()
    {
        isHovered = false;
        CancelAbility();
        rest?.Stop();
        // What its own press has shown goes with the end of that.
        if (!isHeld)
            FadeDescription();
    }

    /// <summary>The press that is under way uses nothing.</summary>
    public void CancelAbility()
    {
        if (isPreviewing && abilityInstance.OrNone() is { isPicking: false } ability)
            ability.OnEndPreview();
        if (cr_ButtonPressed != null)
            ShowCancelButton(false);
        cr_ButtonPressed?.Stop();
        (cr_ButtonPressed, isPreviewing) = (null, false);
    }

    public void ClickAbility()
    {
        if (CanBeCancelled)
            Run(AbilityUse.Cancel(abilityInstance!));
        else if (CanUseAbility && mainButton.Interactable)
        {
            AbilityUse.Begin(abilityInstance!);
            mainButton.Interactable = CanBeCancelled;
        }
        else if (abilityInstance.OrNone() is { } closed)
            AbilityUse.Explain(closed);
        GlobalAudioManager.BattleSounds?.activeAbilityButtonClick.PostOnPlayerListener();
    }

    void FadeDescription()
    {
        if (descriptionFade.Object.Active)
            descriptionFade.FadeOut(fadeSeconds);
    }

    void HideDescription()
    {
        rest?.Stop();
        descriptionFade.canvasGroupAlpha = 0;
        descriptionFade.Object.SetActive(false);
    }

    void ShowCancelButton(bool show)
    {
        if (HUD.Instance.OrNone() is not { } hud)
            return;
        if (hud.abilityCancelButtonImage.Alive())
            hud.abilityCancelButtonImage.Sprite = abilityIconIdle.Sprite;
        hud.abilityCancelButton.OrNone()?.Object.SetActive(show);
    }
}
