using Game.Abilities;

/// <summary>One ability on the bar. It starts by its number key, by a press, or by a hold if it picks no target.</summary>
public sealed class EntityAbilityButton : Component, IHoverListener, IPressListener
{
    const float endTime = 1.5f;

    /// <summary>The icon's tints: usable, unusable under the pointer, and unusable.</summary>
    public Colour normalColor = Colour.White, highlightColor = Colour.White, greyColor = Colour.White;

    /// <summary>Locked while the ability can be neither used nor cancelled.</summary>
    public Button mainButton = null!;

    /// <summary>The icon. What it shows at first stands in for abilities without one.</summary>
    public Picture abilityImage = null!;

    /// <summary>Shown while the ability's target is being picked.</summary>
    public Picture overlayImage = null!;

    /// <summary>Shows the ability's key.</summary>
    public Label abilityNumberText = null!;

    /// <summary>Shown while the ability cools down.</summary>
    public SceneObject cooldownGO = null!;

    /// <summary>Shows the turns that the ability still cools down.</summary>
    public Label cooldownText = null!;

    /// <summary>Tells what the ability does and costs.</summary>
    public Tooltip tooltip = null!;

    /// <summary>Shown while the ability shimmers.</summary>
    public SceneObject? shimmerEffect;

    /// <summary>Heard when the pointer comes over a usable ability, and when it starts.</summary>
    public AudioLibrary? onValidAbilityHover, onAbilityUsed;

    readonly HoldTimer hold = new();
    Sprite? defaultSprite;
    bool isHovered;

    /// <summary>Told after every click, whatever came of it.</summary>
    public EventList OnClickEvent { get; } = new();

    public AbilityBar? Bar { get; private set; }
    public Entity? Entity { get; private set; }
    public Ability? Ability { get; private set; }

    /// <summary>Lessons disable it to lock the ability.</summary>
    public Button Button => mainButton;

    public int BarIndex => Ability.OrNone()?.barIndex ?? -1;
    public bool CanUseAbility => mainButton.IsActiveAndEnabled && AbilityUse.CanUse(Ability);
    public bool CanBeCancelled => AbilityUse.CanCancel(Ability);
    public string CostsInfo => Ability.Alive() ? AbilityTexts.Costs(Ability) : "";
    public string Tooltip => Ability.Alive() ? AbilityTexts.ActiveTooltip(Ability) : "";

    public bool IsShimmering => Ability.OrNone()?.Prefab.OrNone() is { } template
        && UIEffects.Instance.OrNone()?.IsGameObjectShimmering(template.Object) == true;

    int KeyNumber => (BarIndex + 1) % 10;

    protected override void OnCreate()
    {
        defaultSprite = abilityImage.Sprite;
        tooltip.getTooltip = () => Tooltip;
        TutorialUIElementsManager.Instance.AddElement(TutorialUIRef.HUD, mainButton);
    }

    protected override void OnDisable()
    {
        if (isHovered)
            OnPointerExit();
        hold.Stop();
    }

    public void Show(AbilityBar bar, Entity entity, Ability ability)
    {
        hold.Stop();
        (Bar, Entity, Ability) = (bar, entity, ability);
        Name = $"{ability.DisplayName} (Button)";
        abilityImage.Sprite = ability.normalIcon ?? defaultSprite;
        (mainButton.HoveredSprite, mainButton.PressedSprite) = (ability.hoveredIcon, ability.pressedIcon);
    }

    public void UpdateButton(bool? isBattleBusy = null)
    {
        if (!Ability.Alive())
            return;
        var isOpen = (mainButton.IsActiveAndEnabled && AbilityUse.CanUse(Ability, isBattleBusy) || CanBeCancelled)
            && !Entity!.hidingSpot.Alive();
        if (isOpen || !Ability.isPicking)
            (mainButton.Interactable, abilityImage.Grey) = (isOpen, isOpen ? 0 : 1);
        abilityNumberText.Show(AbilityTexts.KeyOf(KeyNumber));
        AbilityUse.ShowCooldown(Ability, cooldownGO, cooldownText);
        overlayImage.enabled = Ability.isPicking;
        shimmerEffect.OrNone()?.SetActive(IsShimmering);
        Tint();
    }

    void Tint() => abilityImage.Tint = mainButton.Interactable ? normalColor : isHovered ? highlightColor : greyColor;

    public void OnPointerEnter()
    {
        isHovered = true;
        Tint();
        if (CanUseAbility)
            onValidAbilityHover.OrNone()?.PlayClip(Vector3.Zero);
        Ability.OrNone()?.OnPreview();
    }

    public void OnPointerExit()
    {
        isHovered = false;
        Tint();
        LetGo();
    }

    public void OnPointerDown(Vector2 at)
    {
        if (!Ability.Alive())
            return;
        GlobalEventsManager.Instance.onAbilityHover.Raise(Ability, AbilityType.Activated);
        if (!mainButton.Interactable)
        {
            Explain(Ability);
            return;
        }
        GlobalEventsManager.Instance.onAbilitySelect.Raise(Ability);
        // A hold only starts what is usable: without this the pointer could never take an ability back.
        if (Ability.allowSkipTimer || CanBeCancelled)
            OnClick();
        else if (CanUseAbility)
        {
            hold.Start(this, endTime, OnClick);
            Ability.OnPreview();
        }
    }

    public void OnPointerUp(Vector2 at)
    {
        if (hold.IsCounting)
            InfoNotificationManager.Explain("ui/abilities/hold");
        LetGo();
    }

    void Explain(Ability ability)
    {
        if (Entity!.hidingSpot.Alive())
            InfoNotificationManager.Explain("ui/abilities/in_hiding");
        else
            AbilityUse.Explain(ability);
    }

    void LetGo()
    {
        hold.Stop();
        // A pick that has begun shows its own.
        if (Ability.OrNone() is { isPicking: false } ability)
            ability.OnEndPreview();
    }

    protected override void OnLateStep()
    {
        if (!Ability.Alive() || !IsKeyedIn)
            return;
        Log.Info($"Clicked Ability : {Object}");
        if (mainButton.Interactable)
            OnClick();
        else
            Explain(Ability);
    }

    bool IsKeyedIn => PlayerBindings.Instance.playerActions is var actions
        && (Input.LastDevice == Device.Keyboard && HUD.HearsRelease(actions.useAbilities[KeyNumber])
        || Bar!.AbilityBarActive && Interface.Selected == Object && HUD.HearsPress(actions.submit));

    public void OnClick() => Run(Click());

    IEnumerator Click()
    {
        if (CanBeCancelled)
            yield return AbilityUse.Cancel(Ability!);
        else if (CanUseAbility && mainButton.Interactable)
        {
            onAbilityUsed.OrNone()?.PlayClip(Vector3.Zero);
            // It would lie over the targets.
            tooltip.HideTooltip();
            AbilityUse.Begin(Ability!);
            mainButton.Interactable = CanBeCancelled;
            // Also for an ability that is still to be aimed: that takes the pointer.
            Bar.OrNone()?.ControllerUseAbilityBar(false);
        }
        OnClickEvent.Raise();
    }
}
