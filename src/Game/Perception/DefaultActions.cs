/// <summary>The level's templates of what units do.</summary>
public sealed class DefaultActions : Component
{
    public SceneObject? move;
    public SceneObject? attack;
    public SceneObject? enterHidingSpot;
    public SceneObject? exitHidingSpot;
    public SceneObject? enterVent;
    public SceneObject? investigate;
    public SceneObject? flee;
    public SceneObject? maintenanceAction;
    public SceneObject? patrolAction;

    /// <summary>Stands for the group attack as the cause of a hit.</summary>
    public SceneObject? groupAttackProxy;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static DefaultActions Instance { get; private set; } = null!;

    protected override void OnCreate() => Instance = this;
}
