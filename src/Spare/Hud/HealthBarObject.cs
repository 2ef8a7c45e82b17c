/// <summary>A bar of health whose fill is pushed from one marker toward another.</summary>
public sealed class HealthBarObject() : SlidingHealth(900)
{
    /// <summary>Where the fill stands at full health, and at none.</summary>
    public Transform fullHealthTransform = null!, emptyHealthTransform = null!;

    /// <summary>The fill.</summary>
    public RectTransform healthBarTransform = null!;

    protected override void Draw(float share) => healthBarTransform.LocalPosition =
        Vector3.Lerp(emptyHealthTransform.LocalPosition, fullHealthTransform.LocalPosition, Math.Clamp(share, 0, 1));
}
