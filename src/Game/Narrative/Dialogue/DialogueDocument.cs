using System.Xml;
using System.Xml.Linq;

/// <summary>An XML file of dialogues; content/dialogue/README.md says how it is written.</summary>
public sealed record DialogueDocument(string Text) : IAsset<DialogueDocument>
{
    public static string Folder => "dialogue";

    public static DialogueDocument Read(Node file) => new(file.Text());

    /// <summary>A battle reads the text for itself, since it uses the dialogues up; the check reads it here.</summary>
    public static DialogueDocument Draft(Node file)
    {
        var categories = new Dictionary<string, DialogueCategory>();
        if (new DialogueReader(categories, file.Problem).Read(file.Text()) is { } error)
            file.Problem(error.Message);
        else
            foreach (var line in XElement.Parse(file.Text(), LoadOptions.SetLineInfo).Descendants("line"))
                new TermAttribute().Check(line.Value, file.Place with { Line = ((IXmlLineInfo)line).LineNumber });
        foreach (var (name, category) in categories)
            foreach (var variation in category.dialogueVariations)
                if (variation.commands is [.., MessageCommand { IsAnnounced: false } last])
                    file.Problem($"in '{name}', '{last.data}' is gone as soon as it is said: give it a delay.");
        return Read(file);
    }

    public static bool AnyHas(string category)
    {
        var categories = new Dictionary<string, DialogueCategory>();
        foreach (var address in Content.In(Folder))
            new DialogueReader(categories, _ => { }).Read(Content.Get<DialogueDocument>(address).Text);
        return categories.ContainsKey(category);
    }
}
