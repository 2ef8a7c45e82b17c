/// <summary>Turns a unit. Who wants a turn waits for its steps; humans may see something new in it and react.</summary>
public sealed class EntityRotation
{
    public enum RotationMethod
    {
        /// <summary>With steps of the feet, where the figure has them.</summary>
        Animation,
        Lerp,
        Snap,

        /// <summary>The best that the figure can.</summary>
        Smart,
    }

    /// <summary>Degrees a second while walking.</summary>
    public float rotationSpeed = 360;

    Entity user = null!;

    /// <summary>The unit calls this when it is created.</summary>
    public void Init(Entity _user) => user = _user;

    public IEnumerator RotateToFace(RotationMethod _method, SceneObject? _faceThis) =>
        throw new NotImplementedException();

    /// <summary>To a heading in degrees: 0 is north, 90 east.</summary>
    public IEnumerator RotateToFace(RotationMethod _method, float _eulerY) => throw new NotImplementedException();
    public IEnumerator RotateToFace(RotationMethod _method, Vector3 _direction) => throw new NotImplementedException();

    /// <summary>Degrees from one direction to another on the floor, positive to the right.</summary>
    public static float GetAngle(Vector3 from, Vector3 to) => throw new NotImplementedException();
}
