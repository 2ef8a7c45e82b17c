namespace Engine;

/// <summary>How one stretch of a text looks. Lengths are in canvas units.</summary>
readonly record struct TextStyle(float Size, bool Bold = false, bool Italic = false)
{
    /// <summary>The colour of the letters; none for the text's own.</summary>
    public Colour? Colour { get; init; }
    public float Alpha { get; init; } = 1;

    /// <summary>How far its lines begin from the left.</summary>
    public float Indent { get; init; }

    /// <summary>How far it stands above the line.</summary>
    public float Raise { get; init; }

    public Font Font => Font.Of(Bold, Italic);
}
