namespace Engine;

/// <summary>Where a text stands in its box.</summary>
public enum TextAlign { UpperLeft, Upper, UpperRight, Left, Centre, Right, LowerLeft, Lower, LowerRight }

/// <summary>A text on a canvas.</summary>
public sealed class Label : Graphic
{
    /// <summary>What it says.</summary>
    public string Text = "";

    /// <summary>The colour of the letters that no mark colours.</summary>
    public Colour Colour = Colour.White;

    /// <summary>A thin line around its letters, for texts over a picture or the world.</summary>
    public Colour Outline = Colour.Clear;

    /// <summary>The height of its letters with all that hangs below them, in canvas units.</summary>
    public float Size = 16;

    /// <summary>All letters are bold, as after &lt;b&gt;.</summary>
    public bool Bold;

    /// <summary>Where the text stands in its box.</summary>
    public TextAlign Align;

    /// <summary>Breaks into lines at the edge of its box.</summary>
    public bool Wraps = true;

    /// <summary>Reads marks such as &lt;b&gt;. Off for what a player typed, which is shown as it is.</summary>
    public bool Rich = true;

    (string Text, float Size, bool Bold, bool Rich, float Width) laidOut;
    TextLayout? layout, unbroken;
    (string, float, bool, bool) measured;

    public Label() => CatchesPointer = false;

    internal TextLayout Layout => LayoutWithin(Wraps ? Rect.Size.X : float.PositiveInfinity);

    /// <summary>The upper left corner of the text from the upper left of its box, y down.</summary>
    internal Vector2 Start
    {
        get
        {
            var free = Rect.Size - Layout.Size;
            return new(0, free.Y * ((int)Align / 3) / 2);
        }
    }

    /// <summary>How far a line stands from the left of the box.</summary>
    internal float Inset(TextLine line) => (Rect.Size.X - line.Width) * ((int)Align % 3) / 2;

    /// <summary>A letter may have a colour of its own, but fades with the text.</summary>
    internal Colour ColourOf(Letter letter) =>
        letter.Style.Colour is { } own ? own with { A = own.A * Colour.A } : Colour;

    internal override float? WantedWidth
    {
        get
        {
            if (unbroken is null || measured != (Text, Size, Bold, Rich))
                (unbroken, measured) = (Make(float.PositiveInfinity), (Text, Size, Bold, Rich));
            // A hair wider, lest rounding break the line that fits.
            return unbroken.Size.X + 0.01f;
        }
    }

    internal override float? WantedHeight(float width) => LayoutWithin(Wraps ? width : float.PositiveInfinity).Size.Y;

    TextLayout LayoutWithin(float width)
    {
        if (layout is null || laidOut != (Text, Size, Bold, Rich, width))
            (layout, laidOut) = (Make(width), (Text, Size, Bold, Rich, width));
        return layout;
    }

    TextLayout Make(float width)
    {
        var style = new TextStyle(Size, Bold);
        return new(Rich ? RichText.Read(Text, style, width) : RichText.Plain(Text, style), style, width);
    }
}
