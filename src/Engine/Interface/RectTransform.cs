namespace Engine;

/// <summary>
/// The place of what shows on a canvas: a rectangle held to its parent's by anchors, with x to the right and y up from
/// its pivot. Left alone it fills its parent. On a screen canvas, places in the world are pixels from the lower left.
/// </summary>
public sealed partial class RectTransform : Transform
{
    [Data] Vector2 anchorLow = Vector2.Zero, anchorHigh = Vector2.One, pivot = new(0.5f), excess;
    Vector2 size, toldSize;
    int sizeVersion = -1, inverseVersion = -1;
    Matrix4x4? inverse;
    Area? given;

    /// <summary>The point of the parent that the lower left corner holds to, as shares of the parent's size.</summary>
    public Vector2 AnchorLow { get => anchorLow; set => Change(ref anchorLow, value); }

    /// <summary>The point of the parent that the upper right corner holds to, as shares of the parent's size.</summary>
    public Vector2 AnchorHigh { get => anchorHigh; set => Change(ref anchorHigh, value); }

    /// <summary>The point that turning and scaling keep in place, as shares of the own size.</summary>
    public Vector2 Pivot { get => pivot; set => Change(ref pivot, value); }

    /// <summary>By how much it is larger than what its anchors span.</summary>
    public Vector2 Excess { get => excess; set => Change(ref excess, value); }

    /// <summary>The way from its anchors to its pivot: what a movement on the screen changes.</summary>
    public Vector2 Place
    {
        get => new(OwnPosition.X, OwnPosition.Y);
        set
        {
            if (Place != value)
                OwnPosition = new(value, OwnPosition.Z);
        }
    }

    public Vector2 Size
    {
        get
        {
            if (sizeVersion != Version)
                (size, sizeVersion) = (given is { } area ? area.High - area.Low : ParentSize * (anchorHigh - anchorLow) + excess, Version);
            return size;
        }
        set => Excess = value - ParentSize * (anchorHigh - anchorLow);
    }

    /// <summary>Where on the screen its middle is seen.</summary>
    public Vector2 Pixel => Object.Above<Canvas>()!.ToScreen(ToWorld(new(Corner + Size / 2, 0)));

    /// <summary>The lower left corner in its own space, where the pivot lies at 0.</summary>
    public Vector2 Corner => -pivot * Size;

    public override Vector3 LocalPosition
    {
        get => given is { } area && Above.Alive()
            ? new(Above.Corner + area.Low + pivot * Size, OwnPosition.Z)
            : OwnPosition + Anchor;
        set => OwnPosition = value - Anchor;
    }

    /// <summary>The point of the parent, from its pivot, that the own pivot holds to.</summary>
    Vector3 Anchor => Above.Alive()
        ? new(Above.Corner + Above.Size * (anchorLow + (anchorHigh - anchorLow) * pivot), 0)
        : Vector3.Zero;

    RectTransform? Above => Object.Parent.OrNone()?.Transform as RectTransform;
    Vector2 ParentSize => Above.Alive() ? Above.Size : Vector2.Zero;

    /// <summary>Makes it as wide as what it holds.</summary>
    [Data] public bool FitsWidth { get; set; }

    /// <summary>Makes it as high as what it holds.</summary>
    [Data] public bool FitsHeight { get; set; }

    /// <summary>Its parent's layout leaves it where its own distances put it, and keeps no room for it.</summary>
    [Data] public bool IgnoresLayout { get; set; }

    /// <summary>The width that is set for it alone, whatever its parent's or its contents' size.</summary>
    internal float? OwnWidth => anchorLow.X == anchorHigh.X && !FitsWidth ? excess.X : null;

    /// <summary>The height that is set for it alone, whatever its parent's or its contents' size.</summary>
    internal float? OwnHeight => anchorLow.Y == anchorHigh.Y && !FitsHeight ? excess.Y : null;

    /// <summary>Where its own distances put its left and right edge in a parent so wide.</summary>
    internal (float Left, float Right) Across(float width) => Span(width, anchorLow.X, anchorHigh.X, pivot.X, excess.X, Place.X);
    internal (float Low, float High) Upward(float height) => Span(height, anchorLow.Y, anchorHigh.Y, pivot.Y, excess.Y, Place.Y);

    /// <summary>A layout puts it here, from its parent's lower left corner; its own distances rest until the layout is gone.</summary>
    internal void Give(Area? area)
    {
        if (given == area)
            return;
        given = area;
        Invalidate();
    }

    /// <summary>Lies over its whole parent again, unturned and unscaled.</summary>
    public void Fill()
    {
        (anchorLow, anchorHigh, pivot, excess) = (Vector2.Zero, Vector2.One, new(0.5f), Vector2.Zero);
        Reset();
    }

    /// <summary>Whether a point of the world, on its plane, lies within.</summary>
    public bool Holds(Vector3 world)
    {
        // Asked for each element in each frame, while most stand still.
        if (inverseVersion != Version)
            (inverse, inverseVersion) = (Matrix4x4.Invert(Matrix, out var now) ? now : null, Version);
        var local = inverse is { } toLocal ? Vector3.Transform(world, toLocal) : world - Position;
        var inside = new Vector2(local.X, local.Y) - Corner;
        return inside.X >= 0 && inside.Y >= 0 && inside.X < Size.X && inside.Y < Size.Y;
    }

    /// <summary>Sizes and places it and all below it now, for who can't wait until the frame is arranged.</summary>
    public void LayOut()
    {
        FitContents();
        PlaceChildren(Get<Layout>().OrNone() is { IsRunning: true } layout ? layout : null);
        foreach (var child in Object.ChildList)
            if (child.ActiveSelf && child.Transform is RectTransform rect)
                rect.LayOut();
    }

    internal void PlaceChildren(Layout? layout)
    {
        var isLaidOut = layout.Alive();
        if (isLaidOut)
            layout!.Arrange(Size);
        foreach (var child in Object.ChildList)
            if (child.Transform is RectTransform free && (!isLaidOut || free.IgnoresLayout))
                free.Give(null);
    }

    internal void FitContents()
    {
        if (FitsWidth && Layout.ContentWidth(this) is { } width && width != Size.X)
            Size = Size with { X = width };
        if (FitsHeight && Layout.ContentHeight(this, Size.X) is { } height && height != Size.Y)
            Size = Size with { Y = height };
    }

    /// <summary>Tells the object's components of a new size, once.</summary>
    internal void TellSize()
    {
        if (toldSize == Size)
            return;
        toldSize = Size;
        Object.Tell(static component => component.OnRectChanged());
    }

    static (float, float) Span(float whole, float low, float high, float pivot, float excess, float place)
    {
        var length = whole * (high - low) + excess;
        var start = whole * (low + (high - low) * pivot) + place - pivot * length;
        return (start, start + length);
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Invalidate();
    }
}
