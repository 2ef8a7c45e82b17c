/// <summary>A number in the world: the points that a walk leaves, or the health that it costs.</summary>
public sealed class APCounter : Component
{
    /// <summary>Shows the number.</summary>
    public Label? apValueTest;

    public void SetAPStringText(string text) => apValueTest.Show(text);
}
