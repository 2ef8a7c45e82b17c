namespace Tarnwick;

/// <summary>Ways through an object's tree that the engine's look-ups by class don't offer.</summary>
public static class TransformExtensions
{
    /// <summary>The first object of that name, from this one downward, inactive ones included.</summary>
    public static SceneObject? FindDescendant(this SceneObject from, string name) =>
        from.AllBelow<Transform>(inactive: true).Find(transform => transform.Name == name).OrNone()?.Object;

    public static SceneObject? Search(this SceneObject from, string name) => from.FindDescendant(name);

    /// <summary>The direct child of that name, made when it is missing.</summary>
    public static SceneObject FindChildOrCreate(this SceneObject parent, string name) =>
        parent.FindChild(child => child.Name == name).OrNone() ?? new SceneObject(name, parent);

    public static SceneObject? FindChild(this SceneObject parent, Func<SceneObject, bool> test) =>
        parent.Children.FirstOrDefault(test);

    /// <summary>Moves an object below another, if one is given, to the very same place, turn and size.</summary>
    public static void Reset(this SceneObject child, SceneObject? parent = null)
    {
        if (parent.Alive())
            child.SetParent(parent, keepWorld: false);
        child.Transform.Reset();
    }

    /// <summary>Moves a rectangle below another, if one is given, and makes it fill its parent.</summary>
    public static void ResetRectTransform(this RectTransform rectangle, SceneObject? parent = null)
    {
        rectangle.Object.Reset(parent);
        rectangle.Fill();
    }

    /// <summary>The names from the root down: "Level/Hall/Door".</summary>
    public static string Path(this SceneObject? of) =>
        of.Alive() ? string.Join('/', of.GetAncestry().Select(one => one.Name)) : "";

    /// <summary>An object counts as its own ancestor.</summary>
    public static bool HasAncestor(this SceneObject from, SceneObject other) => from.GetAncestry().Contains(other);

    /// <summary>From the root down to the object itself.</summary>
    public static List<SceneObject> GetAncestry(this SceneObject of) =>
        [.. of.AllAbove<Transform>(inactive: true).Select(transform => transform.Object).Reverse()];

    public static List<SceneObject> GetCommonAncestors(this SceneObject one, SceneObject other) =>
        [.. one.GetAncestry().Intersect(other.GetAncestry())];

    /// <summary>Below 0 when the first comes earlier in the tree; 0 also for an object and what lies below it.</summary>
    public static int TransformSortOrder(SceneObject? one, SceneObject? other)
    {
        if (!one.Alive() || !other.Alive())
            return 0;
        var shared = one.GetCommonAncestors(other).Count;
        return one.GetAncestry().ElementAtOrDefault(shared).OrNone() is { } first
            && other.GetAncestry().ElementAtOrDefault(shared).OrNone() is { } second
                ? first.SiblingIndex - second.SiblingIndex
                : 0;
    }
}
