/// <summary>Wanders over the grid from one object tagged "Respawn" to another.</summary>
public sealed class AINPC : Component
{
    /// <summary>In metres a second.</summary>
    public float speed = 3.5f;

    /// <summary>
    /// The points still to be reached, nearest first; a new way is chosen only once it is empty.
    /// </summary>
    readonly Queue<Vector3> way = [];

    protected override void OnStep()
    {
        if (way.Count == 0)
            ChooseWay();
        if (!way.TryPeek(out var next))
            return;
        Transform.LookAlong(next - Transform.Position);
        // Never passes the point: at speed 3.5, a step of 0.02 seconds moves at most 0.07.
        Transform.Position = Maths.MoveToward(Transform.Position, next, speed * Time.Step);
        if (Maths.Nearly(Transform.Position, next))
            way.Dequeue();
    }

    void ChooseWay()
    {
        // Without a grid or a tagged object the queue stays empty, so the next step tries again.
        if (Grid.Instance.OrNone() is not { } grid || Scenes.Tagged("Respawn").Rand().OrNone() is not { } goal)
            return;
        var path = Pathfinding.Instance.FindPath(grid.GetGridObject<PathNode>(Transform.Position),
            grid.GetGridObject<PathNode>(goal.Transform.Position), node => node.movementConnections,
            Pathfinding.DefaultAllow, Pathfinding.DefaultDiagonalCost, Pathfinding.DefaultHeuristic);
        // No path counts as an empty one, and the next step draws another goal.
        foreach (var node in path ?? [])
            way.Enqueue(node.Position);
    }
}
