namespace Engine;

/// <summary>From which side a picture fills. Around is clockwise from the top, for sprites.</summary>
public enum FillFrom { Left, Right, Bottom, Top, Around }

/// <summary>A picture on a canvas: a sprite, a panel drawn by a skin, or a plain area.</summary>
public sealed class Picture : Graphic
{
    /// <summary>A drawing, over the skin if there is one.</summary>
    public Sprite? Sprite;

    /// <summary>Makes it a panel.</summary>
    public Skin? Skin;

    /// <summary>Multiplied with its colours; without sprite and skin, the colour of the area.</summary>
    public Colour Tint = Colour.White;

    /// <summary>The share of it that is shown: a bar that fills.</summary>
    public float Fill = 1;

    /// <summary>The side from which it fills.</summary>
    public FillFrom From;

    /// <summary>A sprite keeps its proportions and stands in the middle; false stretches it.</summary>
    public bool KeepsShape = true;

    /// <summary>The sprite is painted once, at its own size, and not anew for each size at which it is seen: for large ones that move.</summary>
    public bool OwnPixels;

    /// <summary>How much of its colour a sprite loses, from 0 to 1.</summary>
    public float Grey;

    /// <summary>Widths and heights by which the sprite is shifted, left and down; what leaves at one side comes in at the other.</summary>
    public Vector2 Offset;

    /// <summary>How much of what lies behind it is blurred: 0 not at all, 1 until no letter can be read.</summary>
    public float Blur;

    /// <summary>What its control shows in place of the sprite.</summary>
    internal Sprite? StateSprite { get; set; }

    internal Sprite? ShownSprite => StateSprite ?? Sprite;
}
