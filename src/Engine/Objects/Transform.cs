namespace Engine;

/// <summary>
/// Where an object is: left-handed, x east, y up, z north; a positive yaw turns clockwise seen from above.
/// Local values are relative to the parent's.
/// </summary>
public class Transform : Component
{
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 matrix;
    int version;
    bool isStale = true;

    /// <summary>
    /// Somebody has asked where it is since it last moved. Whoever is asked for has asked for all its parents, so that one
    /// of which nobody knows has only such below it, and need not tell them of its next move.
    /// </summary>
    bool isKnown = true;

    /// <summary>
    /// Grows whenever the world placement may have changed since the last question, so that others can keep what they
    /// derived from it.
    /// </summary>
    public int Version
    {
        get
        {
            for (var at = this; at is { isKnown: false }; at = at.ParentTransform)
                at.isKnown = true;
            return version;
        }
    }

    /// <summary>Called when the world placement may have changed, once until somebody asks for it.</summary>
    internal Action? Moved;

    /// <summary>The position as it is kept; a rectangle keeps it relative to its anchors.</summary>
    private protected Vector3 OwnPosition { get => localPosition; set { localPosition = value; Invalidate(); } }

    Transform? ParentTransform => Object.Parent is { } parent ? parent.Transform : null;

    public virtual Vector3 LocalPosition { get => OwnPosition; set => OwnPosition = value; }
    public Quaternion LocalRotation { get => localRotation; set { localRotation = value; Invalidate(); } }
    public Vector3 LocalScale { get => localScale; set { localScale = value; Invalidate(); } }

    /// <summary>Degrees about x, y and z, read back in [0, 360).</summary>
    public Vector3 LocalAngles
    {
        get => Maths.ToAngles(localRotation);
        set => LocalRotation = Maths.FromAngles(value);
    }

    public Vector3 Position
    {
        get => Matrix.Translation;
        set => LocalPosition = ParentTransform is { } parent ? parent.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get => ParentTransform is { } parent ? Quaternion.Normalize(parent.Rotation * localRotation) : localRotation;
        set => LocalRotation = ParentTransform is { } parent
            ? Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value)
            : value;
    }

    public Vector3 Angles
    {
        get => Maths.ToAngles(Rotation);
        set => Rotation = Maths.FromAngles(value);
    }

    /// <summary>The scale along the object's own axes, its parents' included; exact unless a parent is stretched at an angle.</summary>
    public Vector3 Scale => ParentTransform is { } parent ? parent.Scale * localScale : localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>From local space to the world.</summary>
    public Matrix4x4 Matrix
    {
        get
        {
            if (isStale)
            {
                matrix = LocalMatrix();
                if (ParentTransform is { } parent)
                    matrix *= parent.Matrix;
                isStale = false;
                isKnown = true;
            }
            return matrix;
        }
    }

    Matrix4x4 LocalMatrix() =>
        Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation) * Matrix4x4.CreateTranslation(LocalPosition);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, Matrix);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(Matrix, out var inverse) ? Vector3.Transform(world, inverse) : world - Position;

    /// <summary>Turns the forward axis along a direction; a zero direction changes nothing.</summary>
    public void LookAlong(Vector3 direction)
    {
        if (Maths.Normalise(direction) != Vector3.Zero)
            Rotation = Maths.Look(direction);
    }

    public void Reset()
    {
        localPosition = Vector3.Zero;
        localRotation = Quaternion.Identity;
        localScale = Vector3.One;
        Invalidate();
    }

    /// <summary>Sets place, turn and size at once: telling what hangs on it costs more than the change.</summary>
    internal void SetLocal(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        if (LocalPosition == position && localRotation == rotation && localScale == scale)
            return;
        localRotation = rotation;
        localScale = scale;
        LocalPosition = position;
    }

    internal void CopyPlacement(Transform from)
    {
        localPosition = from.localPosition;
        localRotation = from.localRotation;
        localScale = from.localScale;
    }

    internal void Invalidate()
    {
        // A clip moves a figure's joints one by one, from the hip to the finger.
        if (!isKnown)
            return;
        isKnown = false;
        version++;
        isStale = true;
        Moved?.Invoke();
        foreach (var child in Object.ChildList)
            child.Transform.Invalidate();
    }
}
