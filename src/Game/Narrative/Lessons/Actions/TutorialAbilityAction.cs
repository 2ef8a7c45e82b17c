/*
 * Offers the steps of a lesson about the hive's screen: they switch and reorder panels, make
 * buttons glow or pop, and wait for the player to open a menu or upgrade something. The parts of
 * the screen are looked up anew at each use, which throws when the screen isn't open. A step that
 * waits calls Await of the base class, which drops the earlier wait, and then subscribes to the
 * event that sets off the next trigger. Some steps work in pairs through a field: one stores an
 * index or a rectangle, the other uses it.
 */
using Brisko.Widget;

/// <summary>The steps of the hive's lesson. It waits for one thing at a time: use one for each event.</summary>
public sealed class TutorialAbilityAction : TutorialChainAction
{
    /// <summary>What <see cref="EnableAbilityInteract"/> gives the player.</summary>
    public int biomassGift = 20;

    int activeAbilityIndex, passiveAbilityIndex;
    RectTransform? relocateTransform;

    /// <summary>Not kept: the screen may be made anew each time that it opens.</summary>
    static HiveView Hive => (MainUIHandler.Instance.OrNone()?.GetHive as HiveView).OrNone()
        ?? throw new InvalidOperationException("A step of the hive's lesson needs the hive's screen open.");

    static AbilitiesContainer Parts => Hive.hiveAbilities.AbilitiesContainerObj;
    static MutagenMenuAbilities Menu => Hive.hiveAbilities.MutagenMenuAbilities;
    static PlayerUnitUpgradeView UnitUpgrade => Parts.playerUnitUpgradeView.Get<PlayerUnitUpgradeView>()!;
    static AbilityDescriptionView Description => Parts.abilityDescriptionView.Get<AbilityDescriptionView>()!;

    public void EnableAbilitiesPanel() => Hive.AbilityButton.Get<Toggle>()!.IsOn = true;
    public void EnableAbilitiesOverlay(bool on) => Parts.abilitiesOverlay.SetActive(on);
    public void SetAbilitiesOverlayAsLastSibling() => BringToFront(Parts.abilitiesOverlay);
    public void SetAbilityPanelAsLastSibling() => BringToFront(Parts.abilitiesContainer);
    public void SetUpgradeAbilityAsLastSibling() => BringToFront(Parts.abilityDescriptionPanel);
    public void SetPlayerUpgradeButtonViewAsLastSibling() => BringToFront(Parts.playerUnitUpgradeView);

    public void SetActiveAbilityButtonGlowEffect(int index) => Glow(Menu.ActiveAbilites[index].PortraitImage, true);
    public void DisableActiveAbilityButtonGlowEffect(int index) => Glow(Menu.ActiveAbilites[index].PortraitImage, false);
    public void SetPassiveAbilityButtonGlowEffect(int index) => Glow(Menu.PassiveAbilities[index].PortraitImage, true);
    public void DisablePassiveAbilityButtonGlowEffect(int index) => Glow(Menu.PassiveAbilities[index].PortraitImage, false);
    public void SetUnitUpgradeButtonGlowEffect(bool on) => ShowGlowImage(UnitUpgrade.upgradeButton.Object, on);
    public void EnableAbilityUpgradeButtonGlowEffect(bool on) => ShowGlowImage(Description.upgradeButton.Object, on);
    public void EnableAbilitiesButtonTutUIGlow(bool on) => ShowGlowImage(Hive.AbilityButton, on);

    /// <summary>
    /// Reuses a PopLoop that is on the thing already, so repeated calls don't add more of them.
    /// </summary>
    public void SetPopAnimationEffect(SceneObject thing) => (thing.Get<PopLoop>().OrNone() ?? thing.Add<PopLoop>()).Execute();
    public void DisablePopAnimationEffect(SceneObject thing) => thing.Get<PopLoop>().OrNone()?.Stop();

    /// <summary>
    /// Has to come before SetButtonActiveAbilityToTutorialTrigger, which reads the index when it is
    /// called; until it is set, the index is 0.
    /// </summary>
    public void SetCurrentActiveAbilityOnly(int index) => activeAbilityIndex = index;
    public void SetCurrentPassiveAbilityOnly(int index) => passiveAbilityIndex = index;

    public void SetButtonActiveAbilityToTutorialTrigger(PointerDownTrigger trigger) =>
        trigger.SetButtonRuntime(Menu.ActiveAbilites[activeAbilityIndex].SelectButton);

    public void SetButtonPassiveAbilityToTutorialTrigger(PointerDownTrigger trigger) =>
        trigger.SetButtonRuntime(Menu.PassiveAbilities[passiveAbilityIndex].SelectButton);

    public void OnRegisterAbilityOpenEvent(SceneObject? next)
    {
        // Fetched before Await: if the hive isn't open, this throws while the earlier wait still
        // stands.
        var menu = Menu;
        Await(next);
        // Goes on listening after the menu has opened, so a second opening sets off the trigger
        // again unless another wait has replaced this one. The upgrade steps stop at the first
        // event.
        On.Add(menu.OnAbilityMenuOpenEvent, SetOffNext);
    }

    public void OnRegisterAbilityUpgradeEvent(SceneObject? next)
    {
        var view = Description;
        Await(next);
        On.Add(view.OnAbilityUpdatedEvent, LeaveAndSetOffNext);
    }

    public void OnRegisterUnitUpgradeEvent(SceneObject? next)
    {
        var view = UnitUpgrade;
        Await(next);
        On.Add(view.OnPlayerUnitUpdatedEvent, LeaveAndSetOffNext);
    }

    public void OnRegisterEnterHiveEvent(SceneObject? next) => AwaitScreen(WidgetName.HIVE, next);

    /// <summary>
    /// Only remembers the rectangle; RelocateRectTransformTo moves it, and does nothing when none
    /// was set.
    /// </summary>
    public void SetRectTransformToRelocate(RectTransform rect) => relocateTransform = rect;
    public void RelocateRectTransformTo(SceneObject parent) => relocateTransform.OrNone()?.Object.SetParent(parent);
    /// <summary>
    /// Raises the click event itself, so what listens to the button runs as if the player had
    /// pressed it.
    /// </summary>
    public void OnClickUpgradeButton() => UnitUpgrade.upgradeButton.OnClick.Raise();

    /// <summary>Unlocks a button of the bar in a battle, and pays for its use.</summary>
    public void EnableAbilityInteract(int index)
    {
        // The biomass is added whether or not the bar has a button at this index.
        BiomassManager.Instance.globalBiomass.Add(biomassGift);
        HUD.Instance.OrNone()?.abilityBar.OrNone()?.Buttons.GetSafe(index).OrNone()?.Button.Interactable = true;
    }

    /// <summary>
    /// Indexes start at 0, so with 4 children the last place is 3. The part must have a parent.
    /// </summary>
    static void BringToFront(SceneObject part) => part.SiblingIndex = part.Parent!.Children.Count - 1;

    /// <summary>
    /// Switching off stops the FadeLoop but leaves it on the control, where the next switching on
    /// finds it. Switching on also has FirstChoice lead to the control.
    /// </summary>
    static void Glow(Component control, bool on)
    {
        if (!on)
        {
            control.Get<FadeLoop>().OrNone()?.Stop();
            return;
        }
        (control.Get<FadeLoop>().OrNone() ?? control.Object.Add<FadeLoop>()).Execute();
        FirstChoice.LeadTo(control.Object);
    }
}
