/// <summary>Lets only some characters into a text field, and only so many.</summary>
public sealed class InputValidator : Component
{
    /// <summary>The field that it watches.</summary>
    public InputField? inputField;

    /// <summary>The most characters that its text may have.</summary>
    public int characterLimit;

    /// <summary>All that may be typed.</summary>
    public string legalCharacters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789 ";

    protected override void OnFirstStep()
    {
        if (inputField.Alive())
            inputField.Check = (text, _, character) => MyValidate(text, character);
    }

    /// <summary>The character, or '\0' to refuse it.</summary>
    public char MyValidate(string text, char character) =>
        text.Length < characterLimit && legalCharacters.Contains(character) ? character : '\0';
}
