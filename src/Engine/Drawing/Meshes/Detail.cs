using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A mesh's triangles in ever coarser levels. Without a graphics card each triangle costs, and at the distance of a battle
/// most of a figure's are smaller than a pixel.
/// </summary>
static class Detail
{
    /// <summary>Level 0 is the mesh itself. The last is for shadows, and keeps only the outline.</summary>
    public const int Shadow = 5, Levels = Shadow + 1;

    /// <summary>Metres by which level 1 may stray; each further level twice as far.</summary>
    const float Finest = 0.002f;

    /// <summary>Less than the distance from a surface at which the shader looks for its shadow.</summary>
    const float ShadowTolerance = 0.02f;

    /// <summary>Of fewer triangles there is none to spare.</summary>
    const int Few = 64;

    static readonly ConditionalWeakTable<Mesh, StrongBox<ushort[][]>> known = [];

    /// <summary>The levels of a mesh; none until another thread has worked them out, which the first question sets off.</summary>
    public static ushort[][]? Of(Mesh mesh) => known.GetValue(mesh, Begin).Value;

    /// <summary>The coarsest level that strays by no more than so many metres: endlessly many, for what has shrunk to nothing.</summary>
    public static int LevelFor(float tolerance) =>
        tolerance < Finest ? 0 : 1 + (int)MathF.Min(MathF.Log2(tolerance / Finest), Shadow - 2);

    public static ushort[][] Work(Mesh mesh)
    {
        var simplifier = new Simplifier(mesh);
        return
        [
            mesh.Triangles,
            .. Enumerable.Range(0, Shadow - 1).Select(level => simplifier.Reduce(Finest * (1 << level))),
            simplifier.Reduce(ShadowTolerance, keepsLooks: false),
        ];
    }

    static StrongBox<ushort[][]> Begin(Mesh mesh)
    {
        var levels = new StrongBox<ushort[][]>();
        if (mesh.Triangles.Length < 3 * Few)
            levels.Value = [.. Enumerable.Repeat(mesh.Triangles, Levels)];
        else
            Task.Run(() => levels.Value = Work(mesh)).Forget();
        return levels;
    }
}
