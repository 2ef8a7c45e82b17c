/// <summary>Asks for the language at the first start, and again when left Control, left Alt and L are held.</summary>
public sealed class LanguageScreenDetect : Component
{
    internal static readonly Preference<int> languageChosen = new("LANGUAGE_CHOSEN", 0);

    public readonly EventList onShow = new(), onSkip = new();

    /// <summary>Asks although the player has chosen.</summary>
    public bool forceShowLanguage;

    public static bool HasShownSplashBefore => languageChosen.Value == 1;

    /// <summary>Asks only where there is something to choose, or where the player wants to be asked.</summary>
    public void Offer(SceneObject choice)
    {
        if (forceShowLanguage || LocaliseUtil.SupportedLanguages.Count > 1)
            choice.SetActive(true);
        else
            LoadSplash();
    }

    public void LoadSplash()
    {
        if (Transitions.AllowNewTransition)
            Transitions.LoadSceneWithTransition("", "SplashScreen");
    }

    protected override void OnFirstStep() => After(0.2f, Decide);

    // In every frame until then: a new window learns of held keys only after a while.
    protected override void OnStep() =>
        forceShowLanguage |= Input.Held(Key.LeftControl) && Input.Held(Key.LeftAlt) && Input.Held(Key.L);

    void Decide()
    {
        if (HasShownSplashBefore && !forceShowLanguage)
        {
            onSkip.Raise();
            return;
        }
        LocaliseUtil.Choice.Delete();
        languageChosen.Delete();
        onShow.Raise();
    }
}

public sealed class MarkLanguageAsChosen : Component
{
    protected override void OnFirstStep() => LanguageScreenDetect.languageChosen.Value = 1;
}
