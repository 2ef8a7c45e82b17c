namespace Engine;

/// <summary>Small pictures by name, which a text shows with <c>&lt;sprite="Set" name="X"&gt;</c>.</summary>
public sealed class SpriteSet : IAsset<SpriteSet>
{
    readonly List<string> names;
    readonly Dictionary<string, Lazy<Sprite>> sprites = [];

    /// <summary>Writes a sign that has no name.</summary>
    readonly Func<string, Sprite>? write;

    /// <summary>
    /// Each of its "patterns" has a "picture", and under "captions" what is written on it for each name. Any other single sign is
    /// written on the one with "anySign".
    /// </summary>
    SpriteSet(Node file)
    {
        names = [.. file["names"].Items.Select(name => name.Text())];
        foreach (var pattern in file["patterns"].Items)
        {
            var picture = (Sprite?)Content.Get(typeof(Sprite), pattern["picture"]);
            var colour = pattern["colour"].Colour(Colour.White);
            if (picture is null)
                continue;
            foreach (var (name, written) in pattern["captions"].Entries)
                if (written.Text("") is var caption)
                    sprites[name] = new(() => caption == "" ? picture : Write(caption));
            if (pattern["anySign"].Bool(false))
                write = Write;

            Sprite Write(string caption) => picture.With(new Caption(caption, colour, picture).Over);
        }
    }

    public static string Folder => "glyphs";

    public static SpriteSet Read(Node file) => new(file);

    public static Sprite? Find(string set, string name) => Content.In(Folder).Select(Content.Get<SpriteSet>)
        .FirstOrDefault(sprites => sprites.names.Contains(set))?.Find(name);

    Sprite? Find(string name)
    {
        if (!sprites.TryGetValue(name, out var sprite) && name.Length == 1 && write is not null)
            sprites[name] = sprite = new(() => write(name));
        return sprite?.Value;
    }
}
