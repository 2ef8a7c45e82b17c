/// <summary>How the battle's screen writes numbers.</summary>
public static class HudText
{
    /// <summary>The colours of what is lacking or worse, and of what is better.</summary>
    public const string Bad = "#e54464", Good = "#67db8b";

    /// <summary>From the limit on a number stands for "without end", and is a dash.</summary>
    public static string Below(int limit, int number) => number < limit ? $"{number}" : "-";

    public static string RedUnless(bool isAllowed, string text) => isAllowed ? text : text.SetColor(Bad);

    /// <summary>Writes to a label that a screen may leave out.</summary>
    public static void Show(this Label? label, string text)
    {
        if (label.Alive())
            label.Text = text;
    }

    public static void Show(this Label? label, long number) => label.Show($"{number}");
}
