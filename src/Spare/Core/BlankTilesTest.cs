/// <summary>Space switches all its children on and off.</summary>
public sealed class BlankTilesTest : Component
{
    /// <summary>Whether the last press switched the children on.</summary>
    public bool activate;

    protected override void OnStep()
    {
        if (!Input.Pressed(Key.Space))
            return;
        activate = !activate;
        foreach (var child in Object.Children.ToArray())
            child.SetActive(activate);
    }
}
