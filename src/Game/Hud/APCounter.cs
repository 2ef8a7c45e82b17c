/// <summary>A number of action points in the world.</summary>
public sealed class APCounter : Component
{
    public Label? apValueTest;

    public void SetAPStringText(string text)
    {
        if (apValueTest.Alive())
            apValueTest.Text = text;
    }
}
