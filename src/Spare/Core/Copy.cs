/// <summary>When enabled, gives one tree the pose of another, object by object of the same name.</summary>
public sealed class Copy : Component
{
    /// <summary>The top of the tree whose pose is copied.</summary>
    public SceneObject? parent1;

    /// <summary>The top of the tree that takes the pose.</summary>
    public SceneObject? parent2;

    protected override void OnEnable()
    {
        if (!parent1.Alive() || !parent2.Alive())
        {
            Log.Info($"Pass Parent {(parent1.Alive() ? 2 : 1)}");
            return;
        }
        foreach (var to in parent2.AllBelow<Transform>(inactive: true))
            if (parent1.FindDescendant(to.Name).OrNone() is { Transform: var from })
            {
                Log.Info($"Copied : {to.Name}");
                (to.Position, to.Rotation, to.LocalScale) = (from.Position, from.Rotation, from.LocalScale);
            }
    }
}
