namespace Tarnwick;

/// <summary>Ways through an object's tree that the engine's look-ups by class don't offer.</summary>
public static class GameObjectExtensions
{
    /// <summary>The components of a kind on this object and those below it, as far as their objects carry the tag.</summary>
    public static List<T> GetComponentsInChildrenWithTag<T>(this SceneObject on, string tag, bool includeInactive = false)
        where T : Component => on.AllBelow<T>(includeInactive).FindAll(component => component.Object.Tag == tag);

    /// <summary>The components of a class or of one derived from it, asked by its bare name.</summary>
    public static IEnumerable<Component> GetAll(this SceneObject on, string className)
    {
        return on.Components.Where(component => IsA(component.GetType()));

        bool IsA(Type? type) => type != null && (type.Name == className || IsA(type.BaseType));
    }

    /// <summary>The first object of that name, from this one downward, inactive ones included.</summary>
    public static SceneObject? FindDescendant(this SceneObject from, string name) =>
        from.AllBelow<Transform>(inactive: true).Find(transform => transform.Name == name).OrNone()?.Object;

    /// <summary>The direct child of that name, made when it is missing.</summary>
    public static SceneObject FindChildOrCreate(this SceneObject parent, string name) =>
        parent.Children.FirstOrDefault(child => child.Name == name).OrNone() ?? new SceneObject(name, parent);

    /// <summary>Moves an object below another, to the very same place, turn and size.</summary>
    public static void Reset(this SceneObject child, SceneObject parent)
    {
        child.SetParent(parent, keepWorld: false);
        child.Transform.Reset();
    }
}
