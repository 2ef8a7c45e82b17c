/// <summary>A button whose picture moves, and which changes its size from a press until the pointer leaves.</summary>
public sealed class BuildingAnimation : Component, IPressListener, IHoverListener
{
    const float pictureTime = 0.25f;

    /// <summary>Shown in a round.</summary>
    public List<Sprite> sprites = [];

    /// <summary>Its size when pressed.</summary>
    public Vector3 scale = Vector3.One;

    /// <summary>Shows the sprites, if not the picture beside this.</summary>
    public Picture? image;

    /// <summary>Changes its size, if not this object.</summary>
    public Button? button;

    Transform Scaled => button.Alive() ? button.Transform : Transform;

    public void OnPointerDown(Vector2 at) => Scaled.LocalScale = scale;
    public void OnPointerExit() => Scaled.LocalScale = Vector3.One;
    public void OnPointerUp(Vector2 at) { }
    public void OnPointerEnter() { }

    protected override void OnFirstStep() => Run(Cycle(image.OrNone() ?? Get<Picture>()));

    IEnumerator Cycle(Picture? shown)
    {
        for (var i = 0; shown.Alive() && sprites.Count > 0; i++)
        {
            shown.Sprite = sprites[i % sprites.Count];
            yield return Wait.Seconds(pictureTime);
        }
    }
}
