namespace Engine;

/// <summary>
/// Shows a mesh that follows the joints of the nearest <see cref="Skeleton"/> above. So the skins and the accessories of a
/// figure move with its body.
/// </summary>
public sealed class SkinnedRenderer : MeshRenderer
{
    /// <summary>Where a pose has taken the vertices; each figure needs them for a moment only.</summary>
    static Vector3[] corners = [];

    Matrix4x4[] pose = [];
    Transform[] joints = [];
    Mesh? posed;

    // Limbs reach out of the box that the figure fills at rest.
    private protected override Bounds? LocalBounds => base.LocalBounds is { } rest ? rest.Grown(rest.Size.Y * 0.3f) : null;

    protected internal override void OnCreate()
    {
        if (!Above<Skeleton>(inactive: true).Alive())
            Object.Add<Skeleton>();
    }

    /// <summary>What carries each bone's vertices from rest to their place in the world.</summary>
    internal ReadOnlySpan<Matrix4x4> Pose
    {
        get
        {
            if (posed != Mesh)
                FindJoints();
            for (var i = 0; i < joints.Length; i++)
                pose[i] = Matrix4x4.CreateTranslation(-Mesh!.Bones[i].Pivot) * joints[i].Matrix;
            return pose;
        }
    }

    private protected override Matrix4x4 OwnSpace => Matrix4x4.Identity;

    private protected override float Enter(Vector3 from, Vector3 direction)
    {
        var mesh = Mesh!;
        var bones = Pose;
        if (corners.Length < mesh.Positions.Length)
            corners = new Vector3[mesh.Positions.Length];
        for (var i = 0; i < mesh.Positions.Length; i++)
        {
            corners[i] = default;
            for (var bone = 0; bone < 4; bone++)
                if (mesh.BoneWeights[i][bone] is var weight and > 0)
                    corners[i] += weight * Vector3.Transform(mesh.Positions[i], bones[mesh.BoneIds[4 * i + bone]]);
        }
        return mesh.Enter(corners, from, direction, out _);
    }

    void FindJoints()
    {
        posed = Mesh;
        var bones = Mesh?.Bones ?? [];
        var skeleton = Above<Skeleton>(inactive: true)!;
        skeleton.Grow(bones);
        joints = [.. bones.Select(bone => skeleton.Find(bone.Name)!)];
        pose = new Matrix4x4[bones.Length];
    }
}
