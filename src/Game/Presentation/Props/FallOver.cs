/// <summary>Tips its object over, about its own sideways axis.</summary>
public sealed class FallOver : Component
{
    public enum FallDirection { Forwards, Backwards }

    /// <summary>The side to which the object falls.</summary>
    public FallDirection fallDirection;

    /// <summary>Degrees by which the object falls, and seconds that it takes.</summary>
    public float angleToFall = 90, fallTime = 1;

    public void DoFall() => Run(Fall());

    // The other two angles are read once: flat on the floor, they can't be told apart.
    IEnumerator Fall()
    {
        var from = Transform.LocalAngles;
        var to = from + Vector3.UnitX * (fallDirection == FallDirection.Forwards ? angleToFall : -angleToFall);
        for (var time = Time.Step; time < fallTime; time += Time.Step)
        {
            Transform.LocalAngles = Vector3.Lerp(from, to, time / fallTime);
            yield return null;
        }
        Transform.LocalAngles = to;
    }
}
