/// <summary>Hands an action to the buttons below it, one for each of its slots.</summary>
public sealed class KeybindUI : Component
{
    /// <summary>The action, as the files in <c>controls</c> name it.</summary>
    public string actionName = "";

    protected override void OnFirstStep() =>
        AllBelow<KeybindUIElement>(inactive: true).ForEach(row => row.Init(PlayerBindings.GetAction(actionName)));
}

/// <summary>Shows what is bound in one slot of an action, and listens for something else.</summary>
public sealed class KeybindUIElement : Component
{
    const float fontSize = 14;

    /// <summary>0 is the key, 1 the second key, 2 the controller's button.</summary>
    public int actionBindingIndex;

    /// <summary>Seen while it listens.</summary>
    public SceneObject? waitingForInput;

    /// <summary>Where the key's picture stands, if not over the whole row.</summary>
    public Transform? glyphParent;

    /// <summary>Names the action that has the key already.</summary>
    public Label? taker;

    /// <summary>The player pressed what another action has.</summary>
    public readonly EventList onRejected = new();

    InputAction? playerAction;
    SceneObject? bindingGO;

    public bool waitingForKeybind { get; private set; }

    /// <summary>What is bound in the slot; none for an empty one.</summary>
    public Binding? Binding => playerAction?[actionBindingIndex] is { IsEmpty: false } binding ? binding : default(Binding?);

    public void Init(InputAction? action)
    {
        playerAction = action;
        Draw();
    }

    public void BeginListening()
    {
        if (Binding is { } old && !Input.IsCaptured)
            Run(Listen(playerAction!, old));
    }

    protected override void OnEnable()
    {
        LocaliseUtil.AddOnLocaliseEvent(Draw);
        Draw();
    }

    protected override void OnDisable()
    {
        LocaliseUtil.RemoveOnLocaliseEvent(Draw);
        StopRoutines();
        if (waitingForKeybind)
            Input.IsCaptured = waitingForKeybind = false;
    }

    IEnumerator Listen(InputAction action, Binding old)
    {
        Input.IsCaptured = waitingForKeybind = true;
        Draw();
        Binding? pressed;
        // From the next frame on: this one has the press that began it.
        do
            yield return null;
        while ((pressed = Engine.Binding.Pressed()) is null);

        var found = pressed.Value;
        var fits = found.Device == (old.Device == Device.Controller ? Device.Controller : Device.Keyboard);
        var other = TakerOf(found, action);
        if (fits && other is null)
            action.Bindings[actionBindingIndex] = found;
        else if (fits && found.Key != Key.Escape)
            Reject(other!);
        // Else its new action would hear it let go.
        yield return Wait.Until(() => !Input.Held(found.Key));
        yield return null;
        Input.IsCaptured = waitingForKeybind = false;
        LocaliseUtil.Relocalise();
        Below<Button>().OrNone()?.Select();
    }

    /// <summary>What has no row of its own belongs to the menus.</summary>
    void Reject(InputAction other)
    {
        taker.Show(Scenes.All<KeybindUI>().Find(row => row.actionName == other.Name).OrNone()?.Below<Label>().OrNone()?.Text
            ?? LocaliseUtil.GetTerm("options/keys/taken"));
        onRejected.Raise();
    }

    /// <summary>Menus and battle share their keys, but for those that work in both: the pause and the pointer.</summary>
    static InputAction? TakerOf(Binding found, InputAction action)
    {
        var actions = PlayerBindings.Instance.playerActions;
        InputAction[] everywhere = [actions.pause, actions.cursorUp, actions.cursorDown, actions.cursorLeft, actions.cursorRight];
        return actions.All.FirstOrDefault(other => other != action && other.Bindings.Contains(found)
            && (other.IsSystem == action.IsSystem || everywhere.Contains(other) || everywhere.Contains(action)));
    }

    void Draw()
    {
        bindingGO.OrNone()?.DestroyNow();
        waitingForInput.OrNone()?.SetActive(waitingForKeybind);
        Below<Button>().OrNone()?.Interactable = Binding is not null && !waitingForKeybind;
        if (Binding is { } binding && !waitingForKeybind)
            bindingGO = InputGlyph.GetGlyphs(glyphParent.OrNone() ?? Transform, binding, fontSize);
    }
}
