/// <summary>Fills a list with the languages that there are.</summary>
public sealed class LanguageChoice : Component
{
    /// <summary>Takes a <see cref="LanguageTile"/> for each language.</summary>
    public List? list;

    public readonly EventList onChosen = new();

    public void Choose(string language)
    {
        LocaliseUtil.SetLanguage(language);
        list.OrNone()?.Icons().ForEach(tile => tile.Refresh());
        onChosen.Raise();
    }

    protected override void OnFirstStep() => list.OrNone()?.Items = LocaliseUtil.SupportedLanguages;
}

public sealed class LanguageTile : Icon
{
    /// <summary>Shows the language's name.</summary>
    public Label? text;

    /// <summary>Seen on the language that is spoken now.</summary>
    public SceneObject? mark;

    string Language => Data as string ?? "";

    public void Choose() => Above<LanguageChoice>().OrNone()?.Choose(Language);

    public override void Refresh()
    {
        text.OrNone()?.Text = Language;
        mark.OrNone()?.SetActive(Language == LocaliseUtil.CurrentLanguage);
    }
}
