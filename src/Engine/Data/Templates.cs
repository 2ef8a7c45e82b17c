namespace Engine;

/// <summary>Templates by address: one live object each, the same for the whole run.</summary>
public static class Templates
{
    static readonly Dictionary<string, SceneObject> templates = [];

    /// <summary>None, and a problem, for an address that no file has.</summary>
    public static SceneObject? Get(string address)
    {
        if (!templates.ContainsKey(address))
            if (Content.Has(address))
                Building.Template(address, made => templates[address] = made);
            else
                Content.Problems.Add($"there is no template '{address}'{Spelling.Hint(address, Content.Addresses)}");
        return templates.GetValueOrDefault(address);
    }

    /// <summary>The template that a piece of content refers to.</summary>
    internal static SceneObject? Find(Node reference)
    {
        if (Content.Has(reference.Text()))
            return Get(reference.Text());
        reference.Unknown("template", reference.Text(), Content.Addresses);
        return null;
    }

    internal static void Reset() => templates.Clear();
}
