/// <summary>Shows a text letter by letter.</summary>
public sealed class TypewriterText : Component
{
    /// <summary>In seconds.</summary>
    public float timeBetweenLetters = 0.1f;

    /// <summary>Holds the whole message until it is shown.</summary>
    public Label? text;

    Routine? typing;

    protected override void OnFirstStep() => HideText();

    public void ShowText()
    {
        if (!text.Alive())
            return;
        text.Object.SetActive(true);
        // Half a text would be taken for the whole.
        if (typing is null or { IsDone: true })
            typing = Run(Type(text, text.Text));
    }

    public void HideText() => text.OrNone()?.Object.SetActive(false);

    IEnumerator Type(Label label, string message)
    {
        for (var shown = 0; shown <= message.Length; shown++)
        {
            label.Text = message[..shown];
            yield return Wait.Seconds(timeBetweenLetters);
        }
    }
}
