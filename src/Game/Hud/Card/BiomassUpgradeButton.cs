public enum UpgradeState { Locked, Unlocked, Purchased }

public sealed class UpgradeButtonTree : GenericGrid<BiomassUpgradeButton, UpgradeButtonTreeColumn>;
public sealed class UpgradeButtonTreeColumn : GenericGridColumn<BiomassUpgradeButton>;

/// <summary>Sells an upgrade to whoever holds it down. Of each row a unit buys one.</summary>
public sealed class BiomassUpgradeButton : Component, IPressListener, IHoverListener, ISubmitListener
{
    static readonly Colour dimmed = new(0.5f, 0.5f, 0.5f);

    /// <summary>The icon.</summary>
    public Picture upgradeImage = null!;

    /// <summary>Shows the upgrade's price.</summary>
    public Label biomassCostText = null!;

    /// <summary>Shown while the upgrade shimmers, and once it is bought.</summary>
    public SceneObject? shimmerEffect, purchasedMark;

    /// <summary>Heard when it is bought.</summary>
    public AudioLibrary? audLib;

    /// <summary>Seconds for which the button must be held.</summary>
    public float endtime = 2;

    readonly HoldTimer hold = new();
    bool isHovered;

    public BiomassUpgrade? upgrade { get; private set; }
    public Entity? entity { get; private set; }
    public UpgradeButtonTree upgradeTree { get; set; } = new();
    public IntVector2 upgradePosition { get; set; }

    public Button Button => Get<Button>()!;
    public string Tooltip => upgrade.Alive() && entity.Alive() ? UpgradeTooltip.Of(upgrade, entity) : "";

    public bool IsPurchased => upgrade.Alive() && entity.OrNone()?.upgrades.OrNone()?.ContainsUpgrade(upgrade) == true;
    public bool HasEnoughEntityBiomass => entity.Alive() && upgrade.Alive() && Biomass.Value >= upgrade.biomassCost;
    public bool IsLowerPurchased => upgradePosition.y == 0 || IsAnyPurchased(rowDiff: -1);

    /// <summary>An upgrade of its own row is bought already.</summary>
    public bool IsUpperPurchased => IsAnyPurchased(rowDiff: 0);
    public bool IsPurchaseAllowed => !IsPurchased && HasEnoughEntityBiomass && IsLowerPurchased;
    public bool IsShimmering => upgrade.Alive() && UIEffects.Instance.OrNone()?.IsGameObjectShimmering(upgrade.Object) == true;

    public UpgradeState upgradeState => IsPurchased ? UpgradeState.Purchased
        : IsPurchaseAllowed && !IsUpperPurchased ? UpgradeState.Unlocked
        : UpgradeState.Locked;

    /// <summary>Why its unit can buy nothing at all, as a term.</summary>
    string? WhyNothing => entity!.hidingSpot.Alive() ? "ui/abilities/in_hiding"
        : entity.movement.IsImmobilized ? "ui/battle/held"
        : null;

    string? WhyNot => WhyNothing
        ?? (IsUpperPurchased ? "ui/abilities/one_upgrade" : !HasEnoughEntityBiomass ? "ui/abilities/no_biomass" : null);

    static IntWrapper Biomass => BiomassManager.Instance.globalBiomass;

    bool IsAnyPurchased(int rowDiff)
    {
        for (var x = 0; x < upgradeTree.SizeX; x++)
            if (upgradeTree.Get(x, upgradePosition.y + rowDiff).OrNone() is { IsPurchased: true })
                return true;
        return false;
    }

    protected override void OnCreate()
    {
        if (Get<Tooltip>().OrNone() is { } tooltip)
            tooltip.getTooltip = () => Tooltip;
    }

    protected override void OnDisable()
    {
        isHovered = false;
        hold.Stop();
    }

    public void Offer(Entity unit, BiomassUpgrade? offered)
    {
        if (unit != entity || offered != upgrade)
            hold.Stop();
        (entity, upgrade) = (unit, offered);
    }

    public void UpdateSprite()
    {
        Object.SetActive(upgrade.OrNone() is { biomassCost: > 1 });
        if (!Object.Active)
            return;
        var state = upgradeState;
        var isKept = UnitCardTemplate.Instance.OrNone() is { isSomeoneDoingSomething: true } || WhyNothing is not null;
        Button.Interactable = !isKept && state == UpgradeState.Unlocked;
        if (!Button.Interactable)
            hold.Stop();
        biomassCostText.Text = HudText.RedUnless(HasEnoughEntityBiomass || IsPurchased, $"{upgrade!.biomassCost}");
        (upgradeImage.Sprite, Button.HoveredSprite, Button.PressedSprite) =
            (upgrade.upgradeSprite, upgrade.onHoverSprite, upgrade.onClickSprite);
        upgradeImage.Grey = isKept || state == UpgradeState.Locked ? 1 : 0;
        shimmerEffect.OrNone()?.SetActive(IsShimmering);
        purchasedMark.OrNone()?.SetActive(state == UpgradeState.Purchased);
        SetHovered(isHovered);
    }

    void SetHovered(bool hovered)
    {
        isHovered = hovered;
        upgradeImage.Tint = upgradeState == UpgradeState.Locked && !hovered ? dimmed : Colour.White;
    }

    public void OnPointerEnter() => SetHovered(true);
    public void OnPointerExit() => SetHovered(false);
    public void OnPointerUp(Vector2 at) => hold.Stop();

    public void OnPointerDown(Vector2 at)
    {
        if (Button.IsUsable)
            hold.Start(this, endtime, OnButtonClicked);
        else
            InfoNotificationManager.Explain(WhyNot);
    }

    /// <summary>Buys at once: a controller has come here on purpose, and needn't hold.</summary>
    public void OnSubmit()
    {
        if (Button.IsUsable)
            OnButtonClicked();
        else
            InfoNotificationManager.Explain(WhyNot);
    }

    public void OnButtonClicked() => PurchaseUpgrade(forcePurchase: false);

    /// <param name="forcePurchase">Also into debt.</param>
    public void PurchaseUpgrade(bool forcePurchase)
    {
        if (!upgrade.Alive() || entity.OrNone()?.upgrades.OrNone() is not { } buyer
            || IsPurchased || !IsPurchaseAllowed && !forcePurchase)
            return;
        audLib.OrNone()?.PlayClip(Vector3.Zero);
        Biomass.Subtract(upgrade.biomassCost);
        buyer.AddUpgrade(upgrade);
        // The number over a target may have grown with it.
        FindInteractableObjects.Instance.OrNone()?.ResetSelections();
        upgradeTree.All().ForEach(static button => button.UpdateSprite());
    }
}
