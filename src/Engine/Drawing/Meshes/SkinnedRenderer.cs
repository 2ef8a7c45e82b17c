namespace Engine;

/// <summary>
/// Shows a mesh that follows the joints of the nearest <see cref="Skeleton"/> above. So the skins and the accessories of a
/// figure move with its body.
/// </summary>
public sealed class SkinnedRenderer : MeshRenderer
{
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
