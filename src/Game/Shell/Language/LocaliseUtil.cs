using System.Globalization;
using System.Text;

/// <summary>Texts in the player's language.</summary>
public static class LocaliseUtil
{
    public const string pathPrefix = "ZORV/";
    public const string latinCharacters =
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ`1234567890-=[];'#\\,./¬!\"£$%^&*()_+{}:@~<>?| ";

    const string firstLanguage = "English";
    const string replacementKey = "^&^", actionCommand = "action=";
    const string keyMouseBindPrefix = "<sprite=\"KeyboardAndMouse\" name=\"", bindingSuffix = "\">";

    static Language[]? languages;
    static Language? current;
    static readonly EventList onLocalise = new();

    /// <summary>The language that the player chose, kept between runs.</summary>
    public static Preference<string> Choice => new("OPTIONS:Gameplay", firstLanguage);

    public static string CurrentLanguage => Current?.Name ?? "";
    public static List<string> SupportedLanguages => [.. Languages.Select(language => language.Name)];
    public static List<string> SupportedLanguageCodes => [.. Languages.Select(language => language.Code)];

    /// <summary>What a name such as "English (Canada)" has in brackets.</summary>
    public static string CurrentRegion => CurrentLanguage.Split('(', ')') is [_, var region, _] ? region : "";
    public static string CurrentRegionCode => Current?.Code.Split('-') is [_, var region] ? region : "";

    static Language[] Languages => languages ??= Language.ReadAll();
    static Language? Current => current ??= Named(Choice.Value) ?? Named(firstLanguage);

    /// <summary>A term's text in the player's language; empty for a term that nobody has written.</summary>
    public static string GetTerm(string? locKey) =>
        string.IsNullOrEmpty(locKey) ? "" : Current?[locKey] ?? Named(firstLanguage)?[locKey] ?? "";

    public static bool HasTerm(string? locKey) => GetTerm(locKey) != "";

    /// <summary>All that are written in the first language, which stands in for what others lack.</summary>
    public static IEnumerable<string> WrittenTerms => Named(firstLanguage)?.Written ?? [];

    /// <summary>The text of a field that holds either a term or the text itself.</summary>
    public static string TextOrTerm(string text) => GetTerm(text) is { Length: > 0 } translated ? translated : text;

    /// <summary>
    /// A term's text, or the text itself, as a label shows it: with the pictures of the keys that it names, and in its words for
    /// the device in hand.
    /// </summary>
    public static string LabelText(string textOrTerm)
    {
        var device = Input.LastDevice switch
        {
            Device.Controller => "/controller",
            Device.Keyboard => "/keyboard",
            _ => "",
        };
        var text = TextOrTerm(HasTerm(textOrTerm + device) ? textOrTerm + device : textOrTerm);
        CustomLocalization(ref text);
        return text;
    }

    /// <summary>A term with its blanks "{0}", "{1}" filled.</summary>
    public static string Format(string locKey, params object?[] values) =>
        string.Format(CultureInfo.InvariantCulture, GetTerm(locKey), values);

    public static void AddOnLocaliseEvent(Action callback) => onLocalise.Add(callback);
    public static void RemoveOnLocaliseEvent(Action callback) => onLocalise.Remove(callback);

    /// <summary>Changes the language. An unknown name changes nothing.</summary>
    public static void SetLanguage(string name)
    {
        if (Named(name) is not { } language)
            return;
        var hasChanged = language != Current;
        (current, Choice.Value) = (language, name);
        if (hasChanged)
            Relocalise();
    }

    /// <summary>Has all texts written anew: also a key that is bound anew changes them.</summary>
    public static void Relocalise() => onLocalise.Raise();

    public static string GetLanguageFromCode(string code) => Array.Find(Languages, language => language.Code == code)?.Name ?? "";
    public static void SetLanguageFromCode(string code) => SetLanguage(GetLanguageFromCode(code));

    /// <summary>Puts the pictures of keys and buttons where a text says "^&amp;^action=End Turn^&amp;^".</summary>
    public static void CustomLocalization(ref string translation, bool isInternalTerm = false)
    {
        if (!isInternalTerm && Current?.Code == "ko")
            translation = $"<voffset=0.3em>{translation}</voffset>";
        if (translation.Contains(replacementKey))
            translation = string.Concat(translation.Split(replacementKey).Select(WithGlyphs));
    }

    /// <summary>
    /// The names of the pictures for an action's keys: those of the first slot that is filled, from the given one down.
    /// </summary>
    public static string GenerateBindingGlyphNamesString(InputAction action, int bindingsIndex, string prefix)
    {
        while (bindingsIndex > 0 && action[bindingsIndex] is null or { IsEmpty: true })
            bindingsIndex--;
        return action[bindingsIndex] is { } binding
            ? string.Join('+', binding.Names.Select(name => prefix + name + bindingSuffix))
            : "-";
    }

    public static string ApplyRichText(string text, string pre, string post, string? ignoreCharacters) =>
        WrapRuns(text, pre, post, character => ignoreCharacters?.Contains(character) != true);

    public static string ForceFontSize(string text, int fontSize, string characters) =>
        WrapRuns(text, $"<size={fontSize}%>", "</size>", characters.Contains);

    static Language? Named(string name)
    {
        foreach (var language in Languages)
            if (language.Name == name)
                return language;
        return null;
    }

    static string WithGlyphs(string piece)
    {
        if (!piece.Contains(actionCommand) || PlayerBindings.ShownAction(piece.Split('=')[1]) is not { } action)
            return piece;
        return !PlayerBindings.IsController
            ? GenerateBindingGlyphNamesString(action, 0, keyMouseBindPrefix)
            : GenerateBindingGlyphNamesString(action, InputGlyph.GetDeviceBindingIndex(Input.ControllerName),
                keyMouseBindPrefix.Replace("KeyboardAndMouse", InputGlyph.GetGlyphDeviceFolderName(Input.ControllerName)));
    }

    static string WrapRuns(string text, string pre, string post, Func<char, bool> belongs)
    {
        var wrapped = new StringBuilder();
        var isOpen = false;
        foreach (var character in text)
        {
            if (belongs(character) != isOpen)
                wrapped.Append((isOpen = !isOpen) ? pre : post);
            wrapped.Append(character);
        }
        return wrapped.Append(isOpen ? post : "").ToString();
    }
}
