using Game.Abilities;

/// <summary>What a step of the battle's lesson says.</summary>
public sealed class TutorialPrompt : Component
{
    /// <summary>A term, or the words themselves.</summary>
    [Term] public string prompt = "";

    public void ShowPrompt() => BattleTutorial.Instance.OrNone()?.ShowPrompt(prompt);
}

/// <summary>The controls that a step leaves usable.</summary>
public sealed class TutorialUISelector : Component
{
    /// <summary>The names of their objects; "GroupAttack/Switch" where a name alone is not enough.</summary>
    public List<string> activatedUI = [];

    /// <summary>The hand shows a hold, not a click.</summary>
    public bool isHoldUI;

    /// <summary>The hand points at the first of the controls.</summary>
    public bool promptToInteract = true;

    /// <summary>Pixels from the middle of the control to the fingertip.</summary>
    public Vector2 uiPositionOffset;

    public void ActivateSelectables()
    {
        if (BattleTutorial.Instance.OrNone() is not { } lesson)
            return;
        lesson.UpdateSelectablesUI(activatedUI);
        Point();
    }

    public void Point()
    {
        if (promptToInteract)
            BattleTutorial.Instance.OrNone()?.PromptInteractActivatedUI(isHoldUI, uiPositionOffset);
    }
}

/// <summary>The ability of the selected alien that a step leaves usable.</summary>
public sealed class TutorialAbilitySelector : Component
{
    /// <summary>The ability's template.</summary>
    public Ability? abilityTemplate;

    /// <summary>The hand points at the ability's button.</summary>
    public bool promptToInteract = true;

    public void ActivateSelectable()
    {
        if (BattleTutorial.Instance.OrNone() is not { } lesson || !abilityTemplate.Alive())
            return;
        lesson.ActivateSelectableAbility(abilityTemplate);
        if (promptToInteract)
            lesson.PromptInteractActivatedAbility();
    }
}

/// <summary>The unit, tile or hiding spot that a step lets the player tap.</summary>
public sealed class TutorialObjectSelector : Component
{
    public enum TutorialObjectType { Entity, Tile, HidingSpot }

    /// <summary>Where in the world it is.</summary>
    public Vector3 selectedPosition;

    /// <summary>What is meant, of all that is there.</summary>
    public TutorialObjectType type;

    public void ActivateSelectable()
    {
        if (type == TutorialObjectType.Tile)
            BattleTutorial.Instance.OrNone()?.ActivateSelectableTile(selectedPosition);
        else if (type == TutorialObjectType.HidingSpot)
            BattleTutorial.Instance.OrNone()?.ActivateSelectableHidingSpot(selectedPosition);
        else
            BattleTutorial.Instance.OrNone()?.ActivateSelectableEntity(selectedPosition);
    }
}

/// <summary>Marks the place that a step is about.</summary>
public sealed class TutorialObjectHighlighter : Component
{
    /// <summary>What marks the place; an <see cref="ObjectiveHighlight"/> stands beside it.</summary>
    public GridObject? highlightGridObject;

    /// <summary>Where in the world the mark goes.</summary>
    public Vector3 highlightPosition;

    public void Highlight()
    {
        if (!highlightGridObject.Alive())
            return;
        highlightGridObject.SetPosition(highlightPosition);
        highlightGridObject.Get<ObjectiveHighlight>().OrNone()?.TurnOnHighLighting();
    }
}
