/// <summary>Lets a level's lists reach the battle's screen, which lies in another scene.</summary>
public sealed class TutorialUIBridge : Component
{
    /// <summary>
    /// Ties the two card methods together: a copy gets this name when it is laid on, and removal
    /// finds it by the same name.
    /// </summary>
    public const string INSTANTIATED_UI_HIGHLIGHT_OBJECT_NAME = "TutorialHighlightingObject";

    /// <summary>Laid over the portrait of a card in the roster.</summary>
    public SceneObject? uiHighlightTemplate;

    /// <summary>
    /// Looked up at each call, since the screen may not be there yet or any more; the calls below
    /// then do nothing.
    /// </summary>
    static HUD? Hud => HUD.Instance.OrNone();
    static TutorialInstantiatedButtonHandler? Buttons => Hud.OrNone()?.tutorialInstantiatedButtonHandler.OrNone();

    public void SetUnitCardBlock(bool isBlocked) => Hud.OrNone()?.SetUnitCardBlockerState(isBlocked);
    public void SetPlayerEntitySliderState(bool isOpen) => Hud.OrNone()?.SetPlayerEntityScrollState(isOpen);
    public void SetTutorialInstantiatedButton(string id) => Hud.OrNone()?.SetTutorialInstantiatedButton(id);
    public void SetNextTutorialTriggerObject(SceneObject trigger) => Buttons.OrNone()?.SetNextTutorialTrigger(trigger);
    public void EnableTutorialEntityAbilityButtons(bool status) => Buttons.OrNone()?.EnableTutorialEntityAbilityButtons(status);
    /// <summary>
    /// Passes an int, so it picks another overload than the method above, which passes a bool.
    /// </summary>
    public void ToggleTutorialEntityAbilityButtons(int index) => Buttons.OrNone()?.EnableTutorialEntityAbilityButtons(index);

    /// <param name="cardId">A part of the units' names, in any case.</param>
    public void HighlightPlayerEntityCard(string cardId)
    {
        foreach (var icon in IconsOf(cardId))
            uiHighlightTemplate.OrNone()?.Copy(icon).Name = INSTANTIATED_UI_HIGHLIGHT_OBJECT_NAME;
    }

    public void RemoveHighlightPlayerEntityCard(string cardId)
    {
        foreach (var icon in IconsOf(cardId))
            if (icon.Find(INSTANTIATED_UI_HIGHLIGHT_OBJECT_NAME).OrNone() is { } highlight)
                highlight.DestroyNow();
            else
                Log.Warning($"A card of \"{cardId}\" has no highlight to remove.");
    }

    /// <summary>
    /// Yields the portrait objects of matching cards, or nothing without a screen or slider. Cards
    /// whose unit is gone are skipped before the name is read. The match is by part, so "mar" finds
    /// both "Marine_1" and "Marine_2", and each gets its own highlight.
    /// </summary>
    static IEnumerable<SceneObject> IconsOf(string cardId) =>
        from card in Hud.OrNone()?.playerEntitySliderAnim.OrNone()?.AllBelow<PlayerEntityPrefab>() ?? []
        where card.Entity.Alive() && card.Entity.Name.Contains(cardId, StringComparison.OrdinalIgnoreCase)
        select card.potraitImage.Object;
}
