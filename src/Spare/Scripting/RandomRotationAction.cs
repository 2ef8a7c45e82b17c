/// <summary>Draws one of its entries, turns that entry's unit and runs its list.</summary>
public sealed class RandomRotationAction : GameAction
{
    public enum RotationMethod { Set, Add }

    public sealed class RandomRotationConfig
    {
        /// <summary>Whether the unit turns to the angle or by it.</summary>
        public RotationMethod rotationMethod;

        /// <summary>In degrees, clockwise.</summary>
        public float angle;

        /// <summary>Who turns, if anybody.</summary>
        public Entity? entity;

        /// <summary>Runs after the turn.</summary>
        public readonly EventList onAction = new();
    }

    /// <summary>The entries, each as likely as the others.</summary>
    public List<RandomRotationConfig> config = [];

    protected override void OnAction()
    {
        if (config.Rand() is not { } drawn)
            return;
        if (drawn.entity.OrNone()?.Transform.OrNone() is { } unit)
            unit.LocalRotation = Maths.Yaw(drawn.angle + (drawn.rotationMethod == RotationMethod.Add ? unit.LocalAngles.Y : 0));
        drawn.onAction.Raise();
    }
}
