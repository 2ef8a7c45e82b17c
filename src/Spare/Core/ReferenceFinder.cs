using System.Reflection;
using Tarnwick.Reflection;

namespace Tarnwick;

/// <summary>Tells a developer who holds on to an object: walks all that the components of all scenes lead to.</summary>
public static class ReferenceFinder
{
    public enum ReferenceType { Field, EventList, Container }

    /// <summary>One place where something is held.</summary>
    /// <param name="parent">The field, the event list or the collection.</param>
    /// <param name="parentFieldName">The field by which the walk came to it.</param>
    /// <param name="component">Where the walk began.</param>
    /// <param name="method">What an event list calls.</param>
    /// <param name="element">The place in a collection or an event list.</param>
    public sealed record Reference(object reference, object parent, string parentFieldName, Component component,
        ReferenceType type = ReferenceType.Field, string method = "", int element = -1)
    {
        public string Path => component.Object.Path();
        public string Field => parentFieldName == "" ? $"{parent}" : parentFieldName.Prettify();

        public void OutputDebug() => Log.Info($"\"{reference}\" is being referenced by \"{Path}\" " + type switch
        {
            ReferenceType.Container => $"in the container \"{Field}\", element {element}.",
            ReferenceType.EventList =>
                $"in the event list \"{Field}\", element {element}, calling the \"{method}\" function.",
            _ => $"in the \"{Field}\" field.",
        });
    }

    /// <summary>The references to an object and to each of its components.</summary>
    /// <param name="prettySort">By component, then by what holds it; else as they were found.</param>
    public static List<Reference> ScanGameObject(SceneObject? searched, bool prettySort)
    {
        if (!searched.Alive())
            return [];
        var found = searched.Components.Prepend<EngineObject>(searched).SelectMany(Scan);
        return [.. prettySort ? found.OrderBy(one => $"{one.component}").ThenBy(one => $"{one.parent}") : found];
    }

    public static List<Reference> Scan(object? searched)
    {
        var found = new List<Reference>();
        if (!searched.Alive())
            return found;
        var seen = new HashSet<object>();
        var queue = new Queue<Reference>();
        foreach (var owner in Utils.SceneUtil.GetAllSceneGameObjects(""))
            foreach (var component in owner.Components)
                Follow(new(component, owner, owner.Name, component));
        while (queue.TryDequeue(out var next))
            foreach (var held in HeldBy(next))
            {
                if (ReferenceEquals(held.reference, searched))
                    found.Add(held);
                Follow(held);
            }
        return found;

        void Follow(Reference reference)
        {
            if (IsValid(reference.reference) && seen.Add(reference.reference))
                queue.Enqueue(reference);
        }
    }

    /// <summary>Whether the walk goes on from here: not from plain values, places or looks.</summary>
    public static bool IsValid(object? found) =>
        found.Alive() && !found.GetType().IsPrimitive && found is not (Transform or GridObject or Animator or MeshRenderer
            or Collider or Light or PathRemoveConnections or IntVector2 or FloatWrapper or IntWrapper);

    static IEnumerable<Reference> HeldBy(Reference owner)
    {
        var (value, _, name, component, _, _, _) = owner;
        foreach (var field in value.GetType().GetFields(ReflectionExtensions.All))
            if ((field.IsPublic || field.IsDefined(typeof(DataAttribute))) && field.GetValue(value) is { } held)
                yield return new(held, field, field.Name, component);
        if (value is EventList events)
            for (var i = 0; i < events.Wired.Count; i++)
                if (events.Wired[i] is var listener && listener.Target.Alive())
                    yield return new(listener.Target, events, name, component, ReferenceType.EventList, listener.Call, i);
        if (value is IEnumerable collection and not string)
        {
            var place = 0;
            foreach (var item in collection)
            {
                if (item is not null)
                    yield return new(item, collection, name, component, ReferenceType.Container, element: place);
                place++;
            }
        }
    }
}
