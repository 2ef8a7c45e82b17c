using System.Reflection;

namespace Tarnwick;

/// <summary>Look-ups of components that the engine doesn't offer, and copies of components.</summary>
public static class GameObjectExtensions
{
    public static bool IsPrefab(this SceneObject on) => on.IsTemplate;

    /// <summary>Adds a component of the same class, with the same values. None for a transform.</summary>
    public static Component? CopyTo(this Component? from, SceneObject to)
    {
        if (!from.Alive() || from is Transform)
            return null;
        var copy = to.Add(from.GetType());
        from.CopyTo(copy);
        return copy;
    }

    /// <summary>Hands on all values as they are: lists and records are shared from then on.</summary>
    public static void CopyTo(this Component from, Component to)
    {
        foreach (var field in from.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            // What the engine keeps for itself says where a component is, not what it is.
            if (field.IsPublic || field.DeclaringType!.Assembly != typeof(Component).Assembly)
                field.SetValue(to, field.GetValue(from));
    }

    public static void GetInterface<T>(this SceneObject? on, List<T>? found) where T : class =>
        found?.AddRange(on.OrNone()?.GetAll<T>() ?? []);

    /// <summary>For each component the one of another class beside it, where there is one.</summary>
    public static void SwitchComponent<T1, T2>(this IEnumerable<T1> components, List<T2>? found)
        where T1 : Component where T2 : Component =>
        found?.AddRange(components.Living().Select(component => component.Get<T2>()).Living());

    /// <summary>The components of a kind on this object and those below it, as far as their objects carry the tag.</summary>
    public static List<T> GetComponentsInChildrenWithTag<T>(this SceneObject on, string tag, bool includeInactive = false)
        where T : Component => on.AllBelow<T>(includeInactive).FindAll(component => component.Object.Tag == tag);

    /// <summary>
    /// The first component of a kind on this object and those below it, inactive ones too, as far as they carry the tag.
    /// </summary>
    public static T? GetComponentInChildrenWithTag<T>(this SceneObject on, string tag) where T : Component =>
        on.AllBelow<T>(inactive: true).Find(component => component.Object.Tag == tag);

    public static T? GetComponentInParent<T>(this SceneObject? on, bool allowInactive) where T : class =>
        on.OrNone()?.Above<T>(allowInactive);

    /// <summary>All components of a kind below the active roots of the loaded scenes.</summary>
    public static List<T> GetAllGameObjectsOfType<T>(bool includeInactive) where T : Component =>
        [.. Scenes.Loaded.SelectMany(scene => scene.Roots).Where(root => root.Active)
            .SelectMany(root => root.AllBelow<T>(includeInactive))];

    /// <summary>The components of a class or of one derived from it, asked by its bare name.</summary>
    public static IEnumerable<Component> GetAll(this SceneObject on, string className)
    {
        return on.Components.Where(component => IsA(component.GetType()));

        bool IsA(Type? type) => type != null && (type.Name == className || IsA(type.BaseType));
    }
}
