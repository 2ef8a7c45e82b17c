/// <summary>A number of action points in the world.</summary>
public sealed class APCounter : Component
{
    /// <summary>Shows the number of action points.</summary>
    public Label? apValueTest;

    public void SetAPStringText(string text) => apValueTest.Show(text);
}
