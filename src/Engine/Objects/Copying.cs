namespace Engine;

/// <summary>
/// Copies an object tree. References inside the tree come to point into the copy, those outside stay; the copy has its
/// parent and place before its first step.
/// </summary>
static class Copying
{
    // A level copies thousands of tiles: one map serves them all.
    static readonly Dictionary<EngineObject, EngineObject> twins = [];

    public static SceneObject Copy(SceneObject template, SceneObject? parent, Vector3? at, Quaternion? turn)
    {
        twins.Clear();
        var copy = Grow(template);
        copy.Name += "(Clone)";
        foreach (var (from, to) in twins)
            if (from is Component component)
                TypePlan.Of(component.GetType()).Copy(component, to, twins);
        twins.Clear();

        copy.Link(Scenes.Active, parent);
        if (at is { } position)
            copy.Transform.Position = position;
        if (turn is { } rotation)
            copy.Transform.Rotation = rotation;
        copy.Wake();
        return copy;
    }

    static SceneObject Grow(SceneObject from)
    {
        var transform = (Transform)TypePlan.Of(from.Transform.GetType()).Create();
        var to = new SceneObject(from.Name, transform) { Tag = from.Tag, Layer = from.Layer };
        to.SetActive(from.ActiveSelf);
        transform.CopyPlacement(from.Transform);
        twins.Add(from, to);
        twins.Add(from.Transform, transform);
        for (var i = 1; i < from.Components.Count; i++)
        {
            var component = from.Components[i];
            var twin = (Component)TypePlan.Of(component.GetType()).Create();
            to.Attach(twin);
            twins.Add(component, twin);
        }
        foreach (var child in from.Children)
            Grow(child).Link(null, to);
        return to;
    }
}
