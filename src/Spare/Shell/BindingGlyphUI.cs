/// <summary>Shows what does an action on the device in the player's hand.</summary>
public sealed class BindingGlyphUI : Component
{
    const float fontSize = 20;

    /// <summary>The action, as the files in <c>controls</c> name it.</summary>
    public string actionName = "";

    /// <summary>Where the pictures stand.</summary>
    public RectTransform? targetRect;

    SceneObject? glyphGO;

    public InputAction? Action => PlayerBindings.ShownAction(actionName);
    public Binding? Source => Action?[PlayerBindings.IsController ? 2 : 0];

    public void RefreshGlyph()
    {
        if (!glyphGO.Alive())
            return;
        glyphGO.DestroyNow();
        glyphGO = InputGlyph.GetGlyphs(targetRect!, Source ?? default, fontSize);
    }

    protected override void OnFirstStep()
    {
        if (!targetRect.Alive() || Source is not { } source)
            return;
        glyphGO = InputGlyph.GetGlyphs(targetRect, source, fontSize);
        Input.WhenDeviceChanged.Add(Follow);
    }

    protected override void OnEnable() => RefreshGlyph();
    protected override void OnDestroy() => Input.WhenDeviceChanged.Remove(Follow);

    void Follow(Device _) => RefreshGlyph();
}
