/// <summary>One picture of a slideshow, with the keys that are drawn on it.</summary>
public sealed class Slide
{
    /// <summary>The picture.</summary>
    public Sprite? slideSprite;

    /// <summary>Seconds that it stays; below 0, as long as the slideshow says.</summary>
    public float displayTime = -1;

    /// <summary>Where keys are drawn on it.</summary>
    public List<BindingField> bindingFields = [];

    readonly List<SceneObject> glyphs = [];
    SceneObject? parent;

    public void GenerateBindingFields(SceneObject slideshow, string name)
    {
        parent = new SceneObject(name, slideshow);
        parent.BecomeRectangle();
        RefreshGlyphSprites();
    }

    public void RefreshGlyphSprites()
    {
        glyphs.Living().ForEach(glyph => glyph.DestroyNow());
        glyphs.Clear();
        foreach (var field in bindingFields)
            glyphs.Add(field.GenerateBindingField(new SceneObject($"Binding Field {glyphs.Count}", parent)));
    }

    public void SetGlyphsActive(bool active) => glyphs.Living().ForEach(glyph => glyph.SetActive(active));
}

/// <summary>A place on a slide that shows what does an action on the device in the player's hand.</summary>
public sealed class BindingField
{
    const float fontSize = 20;

    /// <summary>The action, as the files in <c>controls</c> name it.</summary>
    public string actionName = "";

    /// <summary>The way from the slide's middle to the place's own.</summary>
    public Vector2 position;

    /// <summary>How wide and high it is.</summary>
    public Vector2 size = new(100);

    public InputAction? Action => PlayerBindings.ShownAction(actionName);
    public Binding? Source => Action?[PlayerBindings.IsController ? 2 : 0];

    public SceneObject GenerateBindingField(SceneObject field)
    {
        var rect = field.BecomeRectangle();
        rect.AnchorLow = rect.AnchorHigh = new(0.5f);
        (rect.Size, rect.Place) = (size, position);
        if (Source is { } source)
            InputGlyph.GetGlyphs(rect, source, fontSize);
        return field;
    }
}
