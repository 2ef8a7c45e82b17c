/// <summary>Eases a text into another colour, within a second.</summary>
public sealed class TextColourChanger : Component
{
    /// <summary>The text; the one beside it, when left empty.</summary>
    public Label? textMesh;

    Label Text => textMesh.OrNone() ?? Get<Label>()!;

    public void SetColour(Colour colour)
    {
        var (text, from) = (Text, Text.Colour);
        Tween.StopAll(this);
        Tween.Number(this, 0, 1, seconds: 1, share => text.Colour = Colour.Lerp(from, colour, share)).Eased(Ease.Linear);
    }

    /// <summary>Sets the text's opacity, from 0 to 255.</summary>
    public void SetAlpha(float alpha) => SetColour(Text.Colour with { A = alpha / 255 });
}
