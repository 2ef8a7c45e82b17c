using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// A creature or a thing sculpted from text: bones, and solids that follow them. What hangs on a bone named "…Right"
/// is made for the left as well.
/// </summary>
sealed class Figure
{
    const string Right = "Right", Left = "Left";

    /// <summary>From the middle to any side. Beyond it a mistyped number would fill the memory.</summary>
    const int MostCells = 150;

    readonly List<Bone> bones = [];
    readonly List<Solid> solids = [];
    readonly float cell, usualBlend;
    readonly Node file;

    public Figure(Node file)
    {
        this.file = file;
        cell = Math.Clamp(file["cell"].Float(0.02f), 0.005f, 0.2f);
        usualBlend = file["blend"].Float(0.03f);
        foreach (var (bone, node) in file["bones"].Entries)
            AddBone(bone, node);
        if (bones.Count == 0)
            bones.Add(new("Body", -1, Vector3.Zero));

        var paints = file["colours"].Entries.ToDictionary(entry => entry.Key, entry => Paint.Read(entry.Value));
        foreach (var (_, node) in file["solids"].Entries)
            if (node.Exists)
                AddSolid(node, paints);
        if (!solids.Exists(solid => !solid.Cut))
            solids.Add(new Egg(Vector3.UnitY / 2, Vector3.One / 4, Quaternion.Identity));
    }

    /// <summary>Its mesh from the cache, or a new one that then lies there.</summary>
    public Mesh Kept()
    {
        // The engine's own version counts too: a better sculptor makes better figures of the same text.
        var key = SHA256.HashData(Encoding.UTF8.GetBytes($"{typeof(Figure).Module.ModuleVersionId}{file}"));
        return MeshCache.Get(file.Name, key, Sculpt);
    }

    public Mesh BareBones() => new([], [], []) { Bones = [.. bones] };

    public Mesh Sculpt() => Sculptor.Sculpt(solids, [.. bones], cell);

    void AddBone(string name, Node node)
    {
        var parent = bones.Count == 0 ? -1 : FindBone(node["of"]);
        var bone = new Bone(name, parent, node["at"].Vector3());
        // A left bone of its own takes the place of the mirrored one.
        if (bones.FindIndex(b => b.Name == name) is >= 0 and var known)
            bones[known] = bone;
        else
            bones.Add(bone);
        if (IsRight(name))
            bones.Add(new(Mirrored(name), FindMirrored(parent), bone.Pivot with { X = -bone.Pivot.X }));
    }

    void AddSolid(Node node, Dictionary<string, Paint> paints)
    {
        var bone = FindBone(node["bone"]);
        var (paint, trim) = (FindPaint(node["colour"], paints), FindPaint(node["trim"], paints));
        var twice = node["mirror"].Bool(IsRight(bones[bone].Name));
        for (var side = 0; side < (twice ? 2 : 1); side++)
            foreach (var solid in SolidReader.Read(node, usualBlend))
            {
                (solid.Paint, solid.Trim) = (paint ?? Paint.Default, trim);
                solid.Bone = side > 0 ? FindMirrored(bone) : bone;
                if (side > 0)
                    solid.Mirror();
                var reach = Vector3.Max(Vector3.Abs(solid.Low), Vector3.Abs(solid.High));
                if (MathF.Max(reach.X, MathF.Max(reach.Y, reach.Z)) < MostCells * cell)
                    solids.Add(solid);
                else
                    node.Problem($"{node.Name} reaches further than {MostCells * cell} m; a larger 'cell' allows more");
            }
    }

    static Paint? FindPaint(Node name, Dictionary<string, Paint> paints)
    {
        if (name.Exists && !paints.ContainsKey(name.Text()))
            name.Unknown("colour", name.Text(), paints.Keys);
        return name.Exists ? paints.GetValueOrDefault(name.Text()) : null;
    }

    int FindBone(Node node)
    {
        if (!node.Exists)
            return 0;
        var found = bones.FindIndex(bone => bone.Name == node.Text());
        if (found < 0)
            node.Unknown("bone", node.Text(), bones.Select(bone => bone.Name));
        return Math.Max(found, 0);
    }

    int FindMirrored(int bone)
    {
        var found = bone < 0 ? bone : bones.FindIndex(other => other.Name == Mirrored(bones[bone].Name));
        return found < 0 ? bone : found;
    }

    static bool IsRight(string bone) => bone.EndsWith(Right, StringComparison.Ordinal);

    static string Mirrored(string bone) => IsRight(bone) ? bone[..^Right.Length] + Left : bone;
}
