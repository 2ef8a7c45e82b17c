/// <summary>All that the player can say with keys, mouse and controller.</summary>
public sealed class PlayerActions : ActionSet
{
    /// <summary>A stick or trigger that turns or zooms the view must be moved this far.</summary>
    const float firmly = 0.8f;

    public readonly InputAction panUp, panDown, panLeft, panRight, rotateCW, rotateCCW, zoomPositive, zoomNegative;
    /// <summary>
    /// The index is the number in the action's name: 0 to 9.
    /// </summary>
    public readonly InputAction[] useAbilities;
    public readonly InputAction cycleUnitsPositive, cycleUnitsNegative, groupAttackSetup, groupAttackExecute, endTurn;
    public readonly InputAction issueCommand, selectConfirm, select, deselect, viewTutorials, skillBarToggle;
    public readonly InputAction mouseUp, mouseDown, mouseLeft, mouseRight, cursorUp, cursorDown, cursorLeft, cursorRight;
    public readonly InputAction scrollUp, scrollDown, slideLeft, slideRight, skillBarLeft, skillBarRight;
    public readonly InputAction submit, cancel, pause, detailsUp, detailsDown, navigateInputMenuUp, navigateInputMenuDown;
    public readonly InputAction skipCutscene, speedCutsceneUp, speedCutsceneDown;
    /// <summary>
    /// These hold no keys of their own: their values come from the single actions they are built
    /// on.
    /// </summary>
    public readonly TwoAxisAction pan, mouseMove, cursorMove;
    public readonly OneAxisAction scroll, slide;

    /// <summary>
    /// Makes the actions without any keys. The texts are what PlayerBindings looks actions up by,
    /// and it names "Issue Command", "Select" and "Select/Confirm" itself, so a text changed here
    /// must be changed there too.
    /// </summary>
    public PlayerActions()
    {
        (panUp, panDown, panLeft, panRight) = (Add("Pan Up"), Add("Pan Down"), Add("Pan Left"), Add("Pan Right"));
        (rotateCW, rotateCCW) = (Add("Rotate Clockwise", firmly), Add("Rotate Anti-Clockwise", firmly));
        useAbilities = [.. Enumerable.Range(0, 10).Select(number => Add($"Use Ability {number}"))];
        (cycleUnitsPositive, cycleUnitsNegative) = (Add("Cycle Positive"), Add("Cycle Negative"));
        (groupAttackSetup, groupAttackExecute) = (Add("Group Attack Hotkey"), Add("Execute Group Attack"));
        (endTurn, issueCommand, selectConfirm) = (Add("End Turn"), Add("Issue Command"), Add("Select/Confirm"));
        (select, deselect, viewTutorials) = (Add("Select"), Add("Deselect"), Add("View Tutorials"));
        (zoomPositive, zoomNegative) = (Add("Zoom Positive", firmly), Add("Zoom Negative", firmly));
        skillBarToggle = Add("Toggle Skill Bar");

        (mouseUp, mouseDown) = (AddSystem("Mouse Up"), AddSystem("Mouse Down"));
        (mouseLeft, mouseRight) = (AddSystem("Mouse Left"), AddSystem("Mouse Right"));
        (scrollUp, scrollDown) = (AddSystem("Scroll Up"), AddSystem("Scroll Down"));
        (slideLeft, slideRight) = (AddSystem("Slide Left"), AddSystem("Slide Right"));
        (skillBarLeft, skillBarRight) = (AddSystem("Skill Bar Left"), AddSystem("Skill Bar Right"));
        (cursorUp, cursorDown) = (AddSystem("Cursor Up"), AddSystem("Cursor Down"));
        (cursorLeft, cursorRight) = (AddSystem("Cursor Left"), AddSystem("Cursor Right"));
        (submit, cancel, pause) = (AddSystem("Submit"), AddSystem("Cancel"), AddSystem("Pause"));
        (detailsUp, detailsDown, skipCutscene) = (AddSystem("Details Up"), AddSystem("Details Down"), AddSystem("Skip Cutscene"));
        (speedCutsceneUp, speedCutsceneDown) = (AddSystem("Increase Cutscene Speed"), AddSystem("Decrease Cutscene Speed"));
        (navigateInputMenuUp, navigateInputMenuDown) = (AddSystem("Navigate Input Up"), AddSystem("Navigate Input Down"));

        // The axes come last because they take the actions made above, which would still be null
        // earlier. In each pair the negative way stands first: left before right, down before up.
        // Swapped, the stick would move a slider against its buttons, for which SliderBarAction
        // sets left to -1 itself.
        pan = new(panLeft, panRight, panDown, panUp);
        mouseMove = new(mouseLeft, mouseRight, mouseDown, mouseUp);
        cursorMove = new(cursorLeft, cursorRight, cursorDown, cursorUp);
        (scroll, slide) = (new(scrollDown, scrollUp), new(slideLeft, slideRight));
    }

    /// <summary>
    /// PlayerBindings calls this at each enabling and then lays its own file of controls over the
    /// result. The set is new each time, so references to actions of an earlier set go stale and
    /// should be fetched again.
    /// </summary>
    public static PlayerActions CreateDefaultBindings()
    {
        var actions = new PlayerActions();
        DefaultBindings(actions);
        return actions;
    }

    /// <summary>
    /// Gives keys to panning alone; the other actions stay without any until a file of controls is
    /// bound. It adds and clears nothing, so it is meant for a set that is still empty.
    /// </summary>
    public static void DefaultBindings(PlayerActions actions)
    {
        // A side effect beyond the bindings: making the default set also locks the pointer, where
        // there is one.
        if (TarnwickCursor.Instance.Alive())
            TarnwickCursor.Instance.IsLocked = true;
        actions.panUp.Bindings.Add(Key.LeftStickUp);
        actions.panDown.Bindings.Add(Key.LeftStickDown);
        actions.panLeft.Bindings.Add(Key.LeftStickLeft);
        actions.panRight.Bindings.Add(Key.LeftStickRight);
    }

    /// <summary>
    /// Goes through Add like the others, so only the mark sets these apart. No threshold is passed,
    /// so Add's own holds.
    /// </summary>
    InputAction AddSystem(string name)
    {
        var action = Add(name);
        action.IsSystem = true;
        return action;
    }
}
