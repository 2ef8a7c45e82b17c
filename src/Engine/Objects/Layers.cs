namespace Engine;

/// <summary>The 32 layers by name, and sets of them as bit masks.</summary>
public static class Layers
{
    public const int All = -1;

    internal const string File = "layers";

    static readonly string?[] names = new string?[32];

    public static string NameOf(int layer) => names[layer] ?? "";

    /// <summary>The number of the layer of that name; -1 for a name that no layer has.</summary>
    public static int Find(string name) => Array.IndexOf(names, name);

    /// <summary>The bits of several layers; an unknown name sets bit 31, as a shift by -1 does.</summary>
    public static int Mask(params ReadOnlySpan<string> layerNames)
    {
        var mask = 0;
        foreach (var name in layerNames)
            mask |= 1 << Find(name);
        return mask;
    }

    public static bool Holds(int mask, int layer) => (mask & 1 << layer) != 0;

    internal static IEnumerable<string> Names => names.OfType<string>();

    /// <summary>Takes the names from <c>content/layers.yaml</c>; content without that file leaves them as they are.</summary>
    internal static void Read()
    {
        if (!Content.Has(File))
            return;
        Array.Clear(names);
        foreach (var (name, index) in Content.Read(File).Entries)
            if (index.Int() is >= 0 and < 32 and var layer)
                names[layer] = name;
            else
                index.Problem("layers are numbered from 0 to 31");
    }
}
