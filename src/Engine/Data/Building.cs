namespace Engine;

/// <summary>
/// Makes the objects of one file. All of them exist before any data lands, so that a reference finds what it names
/// wherever that stands. No step runs.
/// </summary>
sealed class Building
{
    readonly Scene? scene;
    readonly Dictionary<string, SceneObject> ids = [];
    readonly Dictionary<string, int> sharing = [];
    readonly List<(object Target, Node Data, Filling With)> toFill = [];

    /// <summary>Where "/" leads for everything that some files say: to the object that they describe, or to the scene's top.</summary>
    sealed record Top(Top? Above, SceneObject? Root, HashSet<string> Files);

    Building(Scene? scene) => this.scene = scene;

    /// <summary>A scene by name, which is that of a file somewhere in content/scenes.</summary>
    public static Scene Scene(string name)
    {
        var scene = new Scene(name);
        var building = new Building(scene);
        var address = Content.In("scenes").FirstOrDefault(address => address.EndsWith("/" + name, StringComparison.Ordinal));
        var file = Content.Read(address ?? "scenes/" + name);
        var top = new Top(null, null, FilesOf(file));
        building.MakeChildren(file, null, top, 0, name);
        file.NoteUnreadKeys();
        building.Fill();
        return scene;
    }

    /// <summary>The template is handed out before its data lands, for that may refer back to it.</summary>
    public static void Template(string address, Action<SceneObject> made)
    {
        var building = new Building(null);
        var name = address[(address.LastIndexOf('/') + 1)..];
        made(building.Make(Content.Read(address), name, null, 0, ""));
        building.Fill();
    }

    SceneObject Make(Node node, string label, Top? above, int layer, string path)
    {
        var made = new SceneObject(node["name"].Text(label), new Transform())
        {
            Tag = node["tag"].Text(""),
            Layer = node["layer"] is { Exists: true } own ? own.Layer() : layer,
        };
        made.SetActive(node["active"].Bool(true));
        made.Transform.LocalPosition = node["at"].Vector3(Vector3.Zero);
        made.Transform.LocalRotation = node["turn"].Turn(Quaternion.Identity);
        made.Transform.LocalScale = node["scale"].Vector3(Vector3.One);
        if (scene is not null)
            Identify(made, node["id"], path += $"/{made.Name}");

        var top = above is null ? new Top(null, made, FilesOf(node))
            : node.Find("extends") is { } from && Content.Has(from.Text()) ? new Top(above, made, FilesOf(Content.Read(from.Text())))
            : above;
        var filling = new Filling(reference => Find(reference, top));
        foreach (var item in node["components"].Items)
            if (item.IsLabelled && Classes.Component(item.Label, item) is { } type)
            {
                var component = (Component)TypePlan.Of(type).Create();
                made.Attach(component);
                toFill.Add((component, item.Body, filling));
            }
        MakeChildren(node, made, top, made.Layer, path);
        node.NoteUnreadKeys();
        return made;
    }

    void MakeChildren(Node node, SceneObject? parent, Top top, int layer, string path)
    {
        foreach (var child in node["children"].Items.Concat(Shorthand.ChildrenOf(node).Select(Content.Extended)))
            if (child.IsLabelled)
                Make(child.Body, child.Label, top, layer, path).Link(scene, parent);
    }

    void Fill()
    {
        foreach (var (target, data, filling) in toFill)
            filling.Fill(target, data);
    }

    /// <summary>Without an id of its own an object is known by its path, and by its number among those that share it.</summary>
    void Identify(SceneObject made, Node own, string path)
    {
        var number = sharing[path] = sharing.GetValueOrDefault(path) + 1;
        made.StableId = own.Text(number == 1 ? path : $"{path}#{number}");
        if (!ids.TryAdd(made.StableId, made))
            own.Problem($"two objects have the id '{made.StableId}'");
    }

    SceneObject? Find(Node reference, Top top)
    {
        var text = reference.Text();
        if (text.StartsWith('$'))
        {
            if (ids.GetValueOrDefault(text[1..]) is { } known)
                return known;
            reference.Unknown("id", text[1..], ids.Keys);
            return null;
        }
        if (!text.StartsWith('/'))
            return Templates.Find(reference);

        while (top.Above is not null && !top.Files.Contains(reference.Place.File))
            top = top.Above;
        var found = top.Root is { } root ? root.Find(text) : Below(text);
        if (found is null)
            reference.Unknown("object", text, PathsFrom(top));
        return found;
    }

    SceneObject? Below(string path)
    {
        var names = path.Split('/', 3);
        var root = scene!.RootList.Find(root => root.Name == names[1]);
        return names.Length < 3 ? root : root is { } found ? found.Find(names[2]) : null;
    }

    IEnumerable<string> PathsFrom(Top top) => (top.Root is { } root ? root.Children : scene!.Roots).SelectMany(child => Paths(child, ""));

    static IEnumerable<string> Paths(SceneObject from, string above)
    {
        var path = $"{above}/{from.Name}";
        return from.Children.SelectMany(child => Paths(child, path)).Prepend(path);
    }

    /// <summary>The file that a node stands for, and all that it extends.</summary>
    static HashSet<string> FilesOf(Node file)
    {
        var files = new HashSet<string>();
        while (files.Add(file.Place.File) && file.Find("extends") is { } from && Content.Has(from.Text()))
            file = Content.Read(from.Text());
        return files;
    }
}
