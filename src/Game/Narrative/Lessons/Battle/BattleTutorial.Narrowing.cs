/*
 * Keeps a cache of the screens' controls, locks them together and reopens the few that a step
 * names, beside one ability and one object that may be tapped. CacheAllSelectablesInScene has to
 * run before controls or ability buttons can be found. Each Activate call records what it opened,
 * and DisactivateLastActivatedSelectables uses that record to close it again. It belongs before
 * the next step's calls, since UpdateSelectablesUI adds to the list of open controls without
 * emptying it.
 */
using Game;
using Game.Abilities;
using UI.Battle;

// What the present step lets the player use: some controls, one ability, one unit or tile.
public sealed partial class BattleTutorial
{
    /// <param name="button">None where the screen has no button for it.</param>
    public readonly record struct ActiveSelectableAbility(Entity entity, Ability abilityTemplate, ActiveAbilityButton? button);

    /// <summary>Controls of these names, and those below them, are never locked: a player may leave or turn the sound down.</summary>
    public List<string> sparedUI = [];

    /// <summary>
    /// A snapshot: controls created after the last caching are neither locked nor found until it is
    /// taken again.
    /// </summary>
    readonly List<Control> selectableCache = [];

    public List<Control> activeSelectableUIs { get; } = [];

    /// <summary>The one thing that may be tapped now; none while nothing may.</summary>
    public SceneObject? activeSelectableObject { get; set; }

    /// <summary>The ability whose button is to be pressed: taps count only as its targets.</summary>
    public ActiveSelectableAbility? activeSelectableAbility { get; private set; }

    public void CacheAllSelectablesInScene()
    {
        selectableCache.Clear();
        foreach (var screen in new Component?[] { HUD.Instance, GameResultScreen.Instance, InGameMenu.Instance }.Living())
            selectableCache.AddRange(screen.AllBelow<Control>(inactive: true));
    }

    public void ActivateSelectableUI(List<string> names) => UpdateSelectablesUI(names);

    /// <summary>Locks every control but those of these names, whose clicks are then told.</summary>
    public void UpdateSelectablesUI(List<string>? names)
    {
        selectableCache.RemoveAll(static control => !control.Alive());
        foreach (var control in selectableCache)
        {
            if (!control.Object.GetAncestry().Exists(above => sparedUI.Contains(above.Name)))
                control.Interactable = false;
            // The leading slash makes a name match whole path parts only: "Switch" fits
            // "/HUD/GroupAttack/Switch" but not "/HUD/MySwitch", and "GroupAttack/Switch" narrows
            // it further. Null names reopen nothing.
            foreach (var _ in names?.FindAll(name =>
                $"/{control.Object.Path()}".EndsWith($"/{name}", StringComparison.Ordinal)) ?? [])
            {
                control.Interactable = true;
                control.Object.Add<TutorialSelectableEventHandler>();
                activeSelectableUIs.Add(control);
            }
        }
    }

    public void ActivateSelectableAbility(Ability template)
    {
        if (SelectedAlien().OrNone() is not { } alien)
            return;
        alien.abilities!.EnableAbility(template);
        // Buttons hold an instance of the ability, so the match goes by the name of its prefab.
        // Without a match the ability is still recorded, with no button to point at.
        var button = selectableCache.Living().ConvertAll(control => control.Get<ActiveAbilityButton>()).Living()
            .Find(candidate => candidate.abilityInstance.OrNone()?.Prefab.OrNone()?.Name == template.Name);
        activeSelectableAbility = new(alien, template, button);
        // While the alien is still acting, the button is refreshed only when that action
        // completes; the handler then removes itself, so it runs once.
        if (alien.actions.OrNone()?.ActionInUse.OrNone() is not { } running)
        {
            button.OrNone()?.UpdateButton();
            return;
        }
        running.onComplete.Add(Refresh);

        void Refresh(Game.Actions.ActionResult _)
        {
            running.onComplete.Remove(Refresh);
            button.OrNone()?.UpdateButton();
        }
    }

    public void ActivateSelectableEntity(string name) =>
        Allow(LifeformManager.Instance.AllEntities.Living().Find(unit => unit.IsCalled(name)), $"unit \"{name}\"");

    /// <summary>
    /// This lookup is given a grid position, hence the conversion; those for tiles and hiding spots
    /// are handed the world position itself.
    /// </summary>
    public void ActivateSelectableEntity(Vector3 position) =>
        Allow(Grid.Instance.GetGridObjectWithComponentInParent<Entity>(Grid.Instance.WorldToGridSpace(position)),
            $"entity at position \"{position}\"");

    public void ActivateSelectableTile(Vector3 position) =>
        Allow(Grid.Instance.GetGridObject<Tile>(position), $"tile at position \"{position}\"");

    public void ActivateSelectableHidingSpot(Vector3 position) =>
        Allow(Grid.Instance.GetGridObject<HidingSpot>(position), $"hiding spot at position \"{position}\"");

    public void DisactivateLastActivatedSelectables()
    {
        foreach (var control in activeSelectableUIs.Living())
        {
            control.Interactable = false;
            // Without its handler the control no longer relays clicks to the lesson, and reopening
            // it later does not add a second relay to this one.
            control.Get<TutorialSelectableEventHandler>().OrNone()?.DestroyNow();
        }
        activeSelectableUIs.Clear();
        activeSelectableObject = null;
        // The alien recorded at activation is used, not the present selection, which may have
        // changed since.
        if (activeSelectableAbility is var (alien, template, _))
            alien.OrNone()?.abilities!.DisableAbility(template);
        activeSelectableAbility = null;
    }

    public void DisactivateUISelectables()
    {
        UpdateSelectablesUI(null);
        uiPrompter.OrNone()?.HidePrompter();
    }

    public void DisactivateAbilitySelectables() =>
        LifeformManager.Instance.AlienCharacterEntities.ForEach(alien => alien.abilities.OrNone()?.DisableAllAbilities());

    public void DisactivateAllSelectables()
    {
        DisactivateLastActivatedSelectables();
        DisactivateUISelectables();
        DisactivateAbilitySelectables();
    }

    public void PromptInteractUI(RectTransform element, bool isHold, Vector2 offset)
    {
        // Corner plus half the size is the middle in the element's own space: corner (-50, -20)
        // and size (100, 40) give (0, 0). The offset is added after the conversion, so the
        // element's scale does not affect it.
        var middle = element.ToWorld(new(element.Corner + element.Size / 2, 0));
        var at = new Vector2(middle.X, middle.Y) + offset;
        if (isHold)
            uiPrompter.OrNone()?.PromptHoldAt(at);
        else
            uiPrompter.OrNone()?.PromptClickAt(at);
    }

    public void PromptInteractActivatedUI(bool isHold, Vector2 offset)
    {
        // The first control is the first in cache order, with the HUD before the result screen and
        // the menu, whatever order the step names them in.
        if (activeSelectableUIs.FirstOrDefault().OrNone() is { } control)
            PromptInteractUI(control.Rect, isHold, offset);
    }

    /// <summary>
    /// The offset counts from the middle: on a button 100 high it is 35 upwards, 15 short of the
    /// edge.
    /// </summary>
    public void PromptInteractActivatedAbility()
    {
        // Near its upper edge, so that its icon is seen.
        if (activeSelectableAbility is var (_, _, button) && button.Alive())
            PromptInteractUI(button.mainButton.Rect, isHold: false, new(0, button.mainButton.Rect.Size.Y * 0.35f));
    }

    /// <summary>
    /// A miss is only logged and leaves activeSelectableObject as it was.
    /// </summary>
    void Allow(Component? found, string wanted)
    {
        if (found.Alive())
            activeSelectableObject = found.Object;
        else
            Log.Error($"Selectable {wanted} was not found");
    }

    static Entity? SelectedAlien()
    {
        const string asking = $"while \"{nameof(ActivateSelectableAbility)}\" is called";
        if (FindInteractableObjects.Instance.Selectable.OrNone() is not { } selected)
            Log.Error($"No unit selected {asking}.");
        else if (selected.Get<Entity>().OrNone() is not { } unit)
            Log.Error($"Unit selected {asking} is not an entity");
        else if (unit.faction != Faction.Alien)
            Log.Error($"Unit selected {asking} is not an alien");
        else
            return unit;
        return null;
    }
}
