namespace Engine;

/// <summary>The joints below an object, found by name, and how clips laid over each other place them.</summary>
sealed class Pose(SceneObject root)
{
    readonly Dictionary<string, Joint> joints = [];
    readonly List<Joint> all = [];
    int layings;

    public void Clear()
    {
        foreach (var joint in all)
            joint.Clear();
    }

    /// <summary>Covers what was laid before by so much: all joints, or only those that the clip moves.</summary>
    public void Lay(Clip clip, float phase, float weight, bool coversAll)
    {
        var time = (clip.Loop ? phase - MathF.Floor(phase) : Math.Min(phase, 1)) * clip.Length;
        layings++;
        if (coversAll)
            foreach (var joint in all)
                joint.Fade(weight, layings);
        foreach (var track in clip.Tracks)
            if (Find(track.Bone) is { } joint)
            {
                joint.Fade(weight, layings);
                joint.Add(track.Part, track.At(time), weight);
            }
    }

    public void Apply()
    {
        foreach (var joint in all)
            joint.Apply();
    }

    Joint? Find(string name) => joints.GetValueOrDefault(name) ?? Meet(name);

    Joint? Meet(string name)
    {
        if (Named(root, name) is not { } found)
            return null;
        var joint = new Joint(found.Transform);
        joints.Add(name, joint);
        all.Add(joint);
        return joint;
    }

    /// <summary>Without allocating: a shared clip asks in every frame for the bones that this figure lacks.</summary>
    static SceneObject? Named(SceneObject from, string name)
    {
        if (from.Name == name)
            return from;
        foreach (var child in from.ChildList)
            if (Named(child, name) is { } found)
                return found;
        return null;
    }

    /// <summary>A joint's place at rest and what the clips add to it.</summary>
    sealed class Joint(Transform transform)
    {
        readonly Vector3 position = transform.LocalPosition;
        readonly Quaternion rotation = transform.LocalRotation;
        readonly Vector3 scale = transform.LocalScale;
        Vector3 move, grow;
        Quaternion turn;
        int faded;

        public void Clear() => (move, turn, grow) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

        /// <summary>Back toward rest, as far as the next clip covers it; that clip then adds its own.</summary>
        public void Fade(float weight, int laying)
        {
            // Several tracks of one clip move a joint: it fades for the first.
            if (faded == laying)
                return;
            faded = laying;
            // Most clips cover the whole joint, and turning by shares is dear.
            if (weight >= 1)
            {
                Clear();
                return;
            }
            move *= 1 - weight;
            turn = Quaternion.Slerp(turn, Quaternion.Identity, weight);
            grow = Vector3.Lerp(grow, Vector3.One, weight);
        }

        public void Add(ClipPart part, Vector3 value, float weight)
        {
            switch (part)
            {
                case ClipPart.Move:
                    move += value * weight;
                    break;
                case ClipPart.Turn:
                    var whole = Maths.FromAngles(value);
                    turn = Quaternion.Normalize(turn * (weight >= 1 ? whole : Quaternion.Slerp(Quaternion.Identity, whole, weight)));
                    break;
                case ClipPart.Scale:
                    grow *= Vector3.Lerp(Vector3.One, value, weight);
                    break;
            }
        }

        public void Apply()
        {
            if (!transform.IsDestroyed)
                transform.SetLocal(position + move, rotation * turn, scale * grow);
        }
    }
}
