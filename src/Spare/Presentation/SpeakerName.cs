/// <summary>A label that can say who speaks.</summary>
public sealed class SpeakerName : Component
{
    public void ChangeSpeakerTo(string _name, Colour _colour)
    {
        if (Get<Label>().OrNone() is { } textbox)
            (textbox.Text, textbox.Colour) = (_name, _colour);
    }
}
