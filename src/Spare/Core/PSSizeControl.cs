/// <summary>Keeps an effect, and each of its parts, at one size.</summary>
public sealed class PSSizeControl : Component
{
    /// <summary>The size that it begins with.</summary>
    public float scaleNumber = 1;

    public Vector3 scale { get; set; }

    protected override void OnFirstStep() => scale = new(scaleNumber);

    protected override void OnStep()
    {
        Transform.LocalScale = scale;
        foreach (var child in Object.Children)
            child.Transform.LocalScale = scale;
    }
}
