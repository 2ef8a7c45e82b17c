/// <summary>A button that changes its size and picture while it is pressed.</summary>
public sealed class ScaleButton : Component, IPressListener
{
    /// <summary>The button's size when pressed.</summary>
    public Vector3 scale = Vector3.One;

    /// <summary>The button's pictures, at rest and pressed.</summary>
    public Sprite? idle, pressed;

    public void OnPointerDown(Vector2 at) => Look(scale, pressed);
    public void OnPointerUp(Vector2 at) => Look(Vector3.One, idle);

    void Look(Vector3 size, Sprite? sprite)
    {
        Transform.LocalScale = size;
        Get<Picture>().OrNone()?.Sprite = sprite;
    }
}
