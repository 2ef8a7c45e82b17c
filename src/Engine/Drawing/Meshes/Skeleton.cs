namespace Engine;

/// <summary>
/// The joints of a figure, as objects below this one that carry the names of the bones. Clips turn them, effects hang
/// from them, and every skin below follows them. A template lists those joints on which something hangs; the skins tell
/// where they are, and the rest is made at creation.
/// </summary>
public sealed class Skeleton : Component
{
    readonly Dictionary<string, Transform> joints = [];

    /// <summary>The joint of a bone; none for a name that no joint has.</summary>
    public Transform? Find(string bone) => joints.GetValueOrDefault(bone);

    protected internal override void OnCreate()
    {
        foreach (var skin in AllBelow<SkinnedRenderer>(inactive: true))
            if (skin.Mesh is { } mesh)
                Grow(mesh.Bones);
    }

    internal void Grow(Bone[] bones)
    {
        foreach (var bone in bones)
        {
            if (joints.ContainsKey(bone.Name))
                continue;
            var parent = bone.Parent < 0 ? null : bones[bone.Parent];
            var above = parent is null ? Object : joints[parent.Name].Object;
            var joint = above.Find(bone.Name) ?? new SceneObject(bone.Name, above) { Layer = Object.Layer };
            joint.Transform.LocalPosition = bone.Pivot - (parent?.Pivot ?? Vector3.Zero);
            joints.Add(bone.Name, joint.Transform);
        }
    }
}
