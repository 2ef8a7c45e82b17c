namespace Engine;

/// <summary>Templates by address: one live object each, the same for the whole run.</summary>
public static class Templates
{
    static readonly Dictionary<string, SceneObject> templates = [];

    internal static IEnumerable<string> Addresses => Content.Addresses.Where(Content.IsTemplate);

    /// <summary>None, and a problem, for an address that no file has.</summary>
    public static SceneObject? Get(string address)
    {
        if (!templates.ContainsKey(address))
            if (Content.IsTemplate(address))
                Building.Template(address, made => templates[address] = made);
            else
                Content.Problems.Add($"there is no template '{address}'{Spelling.Hint(address, Addresses)}");
        return templates.GetValueOrDefault(address);
    }

    /// <summary>The template that a piece of content refers to, or an object within it: "looks/Grunt/Ember".</summary>
    internal static SceneObject? Find(Node reference)
    {
        var text = reference.Text();
        var file = text;
        while (!Content.Has(file) && file.LastIndexOf('/') is var slash and > 0)
            file = file[..slash];
        var found = !Content.IsTemplate(file) ? null
            : file == text ? Get(file)
            : Get(file).OrNone()?.Find(text[(file.Length + 1)..]);
        if (found is null)
            reference.Unknown("template", text, Addresses);
        return found;
    }

    internal static void Reset() => templates.Clear();
}
