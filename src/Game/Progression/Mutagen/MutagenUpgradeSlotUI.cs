namespace Game.Mutagen;

/// <summary>The button of one slot of the tree: a tap takes the slot, or gives it back.</summary>
public sealed class MutagenUpgradeSlotUI : Component, IHoverListener, IClickListener
{
    /// <summary>The slot that the button stands for.</summary>
    public MutagenUpgradeSlot? mutagenUpgradeSlot;

    /// <summary>The colours of the upgrade's sign: while it can be had or is taken, and otherwise.</summary>
    public Colour activeColor = Colour.White, nonActiveColor = Colour.White;

    /// <summary>The button's ground while the slot can be taken, while it can't, and once it is.</summary>
    public Skin? buttonUnlocked, buttonLocked, buttonPressed;

    /// <summary>Shows the upgrade's sign.</summary>
    public Picture? abilityImage;

    /// <summary>Show the upgrade's name and rule. The first label below the button shows the price.</summary>
    public Label? nameText, ruleText;

    /// <summary>The button's size under the pointer, and the seconds that it takes to get there.</summary>
    public float scaleUpVale = 1, scaleDuration = 0.5f;

    /// <summary>The colour of the price once it is paid, and before.</summary>
    public Colour unlockedFont = Colour.White, lockedFont = Colour.White;

    public readonly EventList ifMutagenActive = new(), onMutagenActivate = new(), onMutagenDeactivate = new();
    public readonly EventList onActiveMutagenHovered = new(), onDisabledButtonClicked = new();

    Button button = null!;
    Label? text;

    protected override void OnCreate()
    {
        (button, text) = (Get<Button>()!, Below<Label>());
        Show(buttonLocked, nonActiveColor, lockedFont);
        Object.Add<MutagenUpgradeTooltip>().slot = this;
        if (mutagenUpgradeSlot.OrNone() is not { } slot)
            return;
        text.Show(slot.active ? slot.cost : slot.Price);
        if (slot.upgrade.OrNone() is { } upgrade)
        {
            abilityImage.OrNone()?.Sprite = upgrade.icon;
            nameText.Show(upgrade.TranslatedName);
            ruleText.Show(upgrade.TranslatedTip);
        }
        if (slot.active)
            ifMutagenActive.Raise();
    }

    protected override void OnFirstStep()
    {
        if (mutagenUpgradeSlot.Alive())
            mutagenUpgradeSlot.activeTemp = mutagenUpgradeSlot.active;
        else
            button.Interactable = false;
    }

    protected override void OnStep()
    {
        if (mutagenUpgradeSlot.OrNone() is not { } slot)
            return;
        button.Interactable = slot.active || slot.ArePrerequistitesMet() && slot.CanAffordToTake;
        if (slot.IsActive())
            Show(buttonPressed, activeColor, unlockedFont);
        else if (button.Interactable)
            Show(buttonUnlocked, activeColor, lockedFont);
        else
            Show(buttonLocked, nonActiveColor, lockedFont);
    }

    public void OnButtonClick()
    {
        if (mutagenUpgradeSlot.OrNone() is { active: true } taken)
        {
            taken.TryDeactivate(withDependents: true);
            onMutagenDeactivate.Raise();
        }
        else if (!button.Interactable || mutagenUpgradeSlot.OrNone() is not { CanAffordToTake: true } slot)
            onDisabledButtonClicked.Raise();
        else if (slot.TryActivate())
            onMutagenActivate.Raise();
    }

    public void OnPointerEnter()
    {
        ScaleUp();
        OnHoverOver();
    }

    public void OnPointerExit() => ScaleDown();
    public void OnPointerClick() => SimulateClickIfDisabled();

    public void ScaleUp() => ScaleTo(button.Interactable ? scaleUpVale : 1);

    /// <summary>Brings the button back to its size, also when it has been locked meanwhile, or it would stay large.</summary>
    public void ScaleDown() => ScaleTo(1);

    public void OnHoverOver()
    {
        if (button.Interactable)
            onActiveMutagenHovered.Raise();
    }

    public void SimulateClickIfDisabled()
    {
        if (!button.Interactable)
            OnButtonClick();
    }

    void ScaleTo(float size)
    {
        Tween.StopAll(Transform);
        Transform.ScaleTo(new(size), scaleDuration);
    }

    void Show(Skin? ground, Colour sign, Colour price)
    {
        Get<Picture>().OrNone()?.Skin = ground;
        abilityImage.OrNone()?.Tint = sign;
        text.OrNone()?.Colour = price;
    }
}

/// <summary>The line between two slots, lit while both are taken.</summary>
public sealed class MutagenUpgradeConnection : Component
{
    /// <summary>The line's looks, dark and lit.</summary>
    public Picture lockedConnection = null!, unlockedConnection = null!;

    /// <summary>The slots at the line's two ends.</summary>
    public MutagenUpgradeSlot? mutagenUpgradeSlot1, mutagenUpgradeSlot2;

    protected override void OnStep()
    {
        var isLit = mutagenUpgradeSlot1.OrNone()?.IsActive() == true && mutagenUpgradeSlot2.OrNone()?.IsActive() == true;
        (lockedConnection.enabled, unlockedConnection.enabled) = (!isLit, isLit);
    }
}
