/// <summary>Makes its object as wide as the column above it, less the column's padding.</summary>
public sealed class ForceUpdateChildWidth : Component
{
    protected override void OnEnable() => OnRectChanged();

    protected override void OnRectChanged()
    {
        if (Above<ColumnLayout>().OrNone() is not { Transform: RectTransform parent } column || Transform is not RectTransform own)
            return;
        own.Pivot = Vector2.UnitY;
        own.Size = own.Size with { X = parent.Size.X - column.Padding.X - column.Padding.Z };
    }
}

/// <summary>Takes its width from one rectangle and its height from another.</summary>
public sealed class ForceUpdateObjectWidth : Component
{
    /// <summary>Where the width and the height come from.</summary>
    public RectTransform? _parentRectTransform, heightRectTransform;

    /// <summary>How much narrower it is than the rectangle that gives the width.</summary>
    public float offset;

    protected override void OnEnable() => OnRectChanged();

    protected override void OnRectChanged()
    {
        if (_parentRectTransform.Alive() && Transform is RectTransform own)
            own.Size = new(_parentRectTransform.Size.X - offset, (heightRectTransform.OrNone() ?? own).Size.Y);
    }
}

/// <summary>Makes its object as large as a list, whenever that has been filled.</summary>
public sealed class HeightAdjustor : Component
{
    /// <summary>The list whose size is taken.</summary>
    public List ListToPopulate = null!;

    public void Initialize(IEnumerable records) => ListToPopulate.Items = records;

    protected override void OnEnable() => ListToPopulate.OrNone()?.OnRefresh.Add(() => Run(Adjust()));
    protected override void OnDisable() => ListToPopulate.OrNone()?.OnRefresh.Clear();

    IEnumerator Adjust()
    {
        Log.Info("Adjusting width");
        yield return Wait.FrameEnd;
        if (Transform is RectTransform own && ListToPopulate.Transform is RectTransform list)
            own.Size = list.Size;
    }
}

/// <summary>Gives its rectangle the shape of a picture, as large as fits into its parent.</summary>
public sealed class ImageAspectRatioFitter : Component
{
    /// <summary>The picture whose shape is taken.</summary>
    public Picture? image;

    protected override void OnLateStep()
    {
        if (image.OrNone()?.Sprite is not { } sprite || Transform is not RectTransform own
            || Object.Parent.OrNone()?.Transform is not RectTransform parent)
            return;
        var shape = new Vector2(sprite.Width, sprite.Height);
        own.Size = shape * MathF.Min(parent.Size.X / shape.X, parent.Size.Y / shape.Y);
    }
}

/// <summary>Puts a frame around something when it starts.</summary>
public sealed class PictureFrame : Component
{
    /// <summary>What is framed.</summary>
    public RectTransform? content;

    /// <summary>The frame's edge, and the picture on its mask.</summary>
    public Sprite? borderSprite, frameMask;

    /// <summary>The frame's template.</summary>
    public SceneObject? prefab;

    /// <summary>The picture whose shape the frame takes.</summary>
    public Picture? Image
    {
        get;
        set
        {
            field = value;
            AllBelow<ImageAspectRatioFitter>(inactive: true).ForEach(fitter => fitter.image = value);
        }
    }

    protected override void OnFirstStep()
    {
        if (!content.Alive() || !prefab.Alive())
            return;
        var frame = prefab.Copy(Object);
        (frame.Transform as RectTransform).OrNone()?.Fill();
        var border = Unmasked().FirstOrDefault();
        border.OrNone()?.Sprite = borderSprite;
        if (frame.Below<Mask>(inactive: true).OrNone() is { } mask)
        {
            content.ResetRectTransform(mask.Object);
            mask.Get<Picture>().OrNone()?.Sprite = frameMask;
        }
        Image = content.Get<Slideshow>().OrNone()?.CurrentImage.OrNone()
            ?? Unmasked().FirstOrDefault(picture => picture != border);

        IEnumerable<Picture> Unmasked() => frame.AllBelow<Picture>(inactive: true).Where(picture => !picture.Get<Mask>().Alive());
    }
}
