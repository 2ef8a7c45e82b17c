/// <summary>A label that can say who speaks.</summary>
public sealed class SpeakerName : Component
{
    public void ChangeSpeakerTo(string name, Colour colour)
    {
        if (Get<Label>().OrNone() is { } textbox)
            (textbox.Text, textbox.Colour) = (name, colour);
    }
}
