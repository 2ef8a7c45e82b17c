/*
 * Turns one scene or template file into a tree of scene objects in two passes. In the first, Make
 * and MakeChildren call each other to create the objects with their components, and queue each
 * component's data in toFill. In the second, Fill works through that queue, and only then are
 * references looked up, through the Find that each Filling was given. Scenes also register the ids
 * that '$' references need; a template has no scene and registers none.
 */
namespace Engine;

/// <summary>
/// Makes the objects of one file. All of them exist before any data lands, so that a reference finds what it names
/// wherever that stands. No step runs.
/// </summary>
sealed class Building
{
    readonly Scene? scene;
    readonly Dictionary<string, SceneObject> ids = [];
    readonly Dictionary<string, int> namesakes = [];
    /// <summary>
    /// The Filling goes along with the data because it holds the Top that the '/' references of
    /// that object are resolved from.
    /// </summary>
    readonly List<(Component Component, Node Data, Filling Filling)> toFill = [];

    Building(Scene? scene) => this.scene = scene;

    /// <summary>A scene by name, which is that of a file somewhere in content/scenes.</summary>
    public static Scene Scene(string name)
    {
        var scene = new Scene(name);
        var building = new Building(scene);
        // Addresses are sorted, so of two scenes with the same name the first in that order is
        // taken. With none, reading a missing address notes the problem.
        var address = Content.In("scenes").FirstOrDefault(address => Content.NameOf(address) == name);
        var file = Content.Read(address ?? "scenes/" + name);
        building.MakeChildren(file, null, new Top(null, null, scene, file), name);
        file.NoteUnreadKeys();
        building.Fill();
        return scene;
    }

    /// <summary>The template is handed out before its data lands, for that may refer back to it.</summary>
    public static void Template(string address, Action<SceneObject> made)
    {
        var building = new Building(null);
        made(building.Make(Content.Read(address), Content.NameOf(address), null, null, ""));
        building.Fill();
    }

    SceneObject Make(Node node, string label, Top? above, SceneObject? parent, string path)
    {
        var made = new SceneObject(node["name"].Text(label), new Transform())
        {
            Tag = node["tag"].Text(""),
            Layer = node["layer"] is { Exists: true } own ? own.Layer() : parent is null ? 0 : parent.Layer,
        };
        made.SetActive(node["active"].Bool(true));
        made.Transform.LocalPosition = node["at"].Vector3(Vector3.Zero);
        made.Transform.LocalRotation = node["turn"].Turn(Quaternion.Identity);
        made.Transform.LocalScale = node["scale"].Vector3(Vector3.One);
        // The name counts here, not the label: an entry 'Door' with the name 'Gate' in the scene
        // 'Harbor' gets the path 'Harbor/Gate'.
        path += "/" + made.Name;
        if (scene is not null)
            Identify(made, node["id"], path);

        // A template's first object opens a Top, and so does an object that extends an existing
        // file; the others share the one from above.
        var top = above is null ? new Top(null, made, scene, node)
            : node.Find("extends") is { } from && Content.Has(from.Text())
                ? new Top(above, made, scene, Content.Read(from.Text()))
            : above;
        var filling = new Filling(reference => Find(reference, top));
        // A child of a rectangle becomes one too, so a single 'rect' carries on through what lies
        // below it.
        if (node["rect"].Exists || parent is { Transform: RectTransform })
            made.BecomeRectangle();
        foreach (var item in node["components"].Items)
            if (item.IsLabelled && Classes.Component(item.Label, item) is { } type)
            {
                var component = (Component)TypePlan.Of(type).Create();
                made.Attach(component);
                toFill.Add((component, item.Body, filling));
                if (component is IChecked)
                    Content.ToCheck?.Add(new Mistakes(component, item));
            }
        if (made.Transform is RectTransform rectangle)
            rectangle.Read(node["rect"]);
        MakeChildren(node, made, top, path);
        // Stays behind the last read of a key, since keys not asked for by now are noted as
        // problems.
        node.NoteUnreadKeys();
        return made;
    }

    void MakeChildren(Node node, SceneObject? parent, Top top, string path)
    {
        foreach (var child in node["children"].Items.Concat(Shorthand.ChildrenOf(node)))
            if (child.IsLabelled)
                Make(child.Body, child.Label, top, parent, path).Link(scene, parent);
    }

    void Fill()
    {
        foreach (var (component, data, filling) in toFill)
            filling.Fill(component, data);
    }

    /// <summary>Without an id of its own an object is known by its path and its number among namesakes.</summary>
    void Identify(SceneObject made, Node own, string path)
    {
        // Counts even when the object has an id of its own. Of three objects at 'Harbor/Crate'
        // without ids, the first is known by that path, the others by 'Harbor/Crate#2' and
        // 'Harbor/Crate#3', so reordering them swaps their ids.
        var number = namesakes[path] = namesakes.GetValueOrDefault(path) + 1;
        made.StableId = own.Text(number == 1 ? path : $"{path}#{number}");
        if (!ids.TryAdd(made.StableId, made))
            own.Problem($"two objects have the id '{made.StableId}'");
    }

    /// <summary>
    /// The first character decides: '/Leaf' asks the Top, '$lamp' asks the ids, and anything else
    /// is looked up among the templates.
    /// </summary>
    SceneObject? Find(Node reference, Top top)
    {
        var text = reference.Text();
        if (text.StartsWith('/'))
            return top.Find(reference);
        if (!text.StartsWith('$'))
            return Templates.Find(reference);
        if (ids.GetValueOrDefault(text[1..]) is { } found)
            return found;
        reference.Unknown("id", text[1..], ids.Keys);
        return null;
    }
}
