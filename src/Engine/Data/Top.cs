namespace Engine;

/// <summary>
/// Where "/" leads for everything that some files say: to the object that they describe, or to the top of a scene.
/// What a scene says about a placed template goes by the scene, what the template's own files say by the template.
/// </summary>
sealed class Top(Top? above, SceneObject? root, Scene? scene, Node file)
{
    HashSet<string>? files;

    IReadOnlyList<SceneObject> Highest => root is null ? scene!.Roots : root.Children;

    /// <summary>The object at a path; none and a problem if there is none.</summary>
    public SceneObject? Find(Node path)
    {
        if (above is not null && !(files ??= FilesOf(file)).Contains(path.Place.File))
            return above.Find(path);
        var names = path.Text().Split('/', 3);
        var found = names[1].Length == 0 ? root : Highest.FirstOrDefault(child => child.Name == names[1]);
        if (found is not null && names.Length > 2)
            found = found.Find(names[2]);
        if (found is null)
            path.Unknown("object", path.Text(), Highest.SelectMany(child => PathsBelow(child, "")));
        return found;
    }

    static IEnumerable<string> PathsBelow(SceneObject from, string above)
    {
        var path = $"{above}/{from.Name}";
        return from.Children.SelectMany(child => PathsBelow(child, path)).Prepend(path);
    }

    /// <summary>The file where a node stands, and all that it extends.</summary>
    static HashSet<string> FilesOf(Node node)
    {
        var files = new HashSet<string>();
        while (files.Add(node.Place.File) && node.Find("extends") is { } from && Content.Has(from.Text()))
            node = Content.Read(from.Text());
        return files;
    }
}
