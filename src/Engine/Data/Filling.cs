/*
 * Walks a data node alongside the members that TypePlan lists for the target, and writes the
 * values in. Fill hands each known key to Set, which gets the converted value from Value; that
 * comes back to Fill for records and to itself for elements, so data may nest. References go
 * through the find function, so the objects they name must exist before Fill is called. A mistake
 * is noted at its node, and filling goes on with the rest.
 */
namespace Engine;

/// <summary>Puts what content says into the members of components and records.</summary>
sealed class Filling(Func<Node, SceneObject?> find)
{
    public void Fill(object target, Node node)
    {
        if (!node.Exists)
            return;
        var type = target.GetType();
        var plan = TypePlan.Of(type);
        // A record of one member is written as that member's value.
        if (!node.IsMap && plan.Members is [var only])
        {
            Set(target, only, node);
            return;
        }
        foreach (var (name, value) in node.Entries)
            if (plan.Find(name) is { } member)
                Set(target, member, value);
            else
                value.KeyPlace.Problem($"{type.Name} has no field '{name}'{Spelling.Hint(name, plan.Names)}");
    }

    void Set(object target, DataMember member, Node node)
    {
        if (Content.ToCheck is not null)
            NamesAttribute.Check(member.Info, node);
        // The present value goes along so that lists and records are filled in place; this reaches
        // even a member that can't be replaced.
        var value = Value(member.Type, node, member.Get(target));
        if (member.CanBeReplaced)
            member.Set(target, value);
    }

    /// <summary>
    /// Nothing written gives null for a reference or an asset, while an asset that can't be found
    /// leaves the present one and a problem.
    /// </summary>
    object? Value(Type type, Node node, object? present) => DataKinds.Of(type) switch
    {
        DataKind.Plain => node.Plain(Nullable.GetUnderlyingType(type) ?? type, present),
        DataKind.Reference => node.Exists ? Reference(type, node, find(node)) : null,
        DataKind.Asset => node.Exists ? Content.Get(type, node) ?? present : null,
        DataKind.List when type.IsArray => ArrayOf(type.GetElementType()!, node),
        DataKind.List => List(type, node, (IList?)present),
        DataKind.Events => Events(type, node, (IEventList?)present),
        _ => Record(type, node, present),
    };

    object Record(Type type, Node node, object? present)
    {
        var record = present ?? TypePlan.Of(type).Create();
        Fill(record, node);
        return record;
    }

    Array ArrayOf(Type element, Node node)
    {
        var array = Array.CreateInstance(element, node.Items.Count);
        for (var i = 0; i < array.Length; i++)
            array.SetValue(Value(element, node.Items[i], null), i);
        return array;
    }

    /// <summary>
    /// Keeps the list object but not its elements: a default of [1, 2] with [3] written ends as
    /// [3].
    /// </summary>
    IList List(Type type, Node node, IList? present)
    {
        var list = present ?? (IList)TypePlan.Of(type).Create();
        list.Clear();
        foreach (var item in node.Items)
            list.Add(Value(DataKinds.ElementOf(type)!, item, null));
        return list;
    }

    /// <summary>
    /// Gives the object itself where the type allows it, else its first component of that type.
    /// Skipping one component counts on the object's place standing first in Components.
    /// </summary>
    static object? Reference(Type type, Node node, SceneObject? found)
    {
        if (found is null || type.IsInstanceOfType(found))
            return found;
        // A field for any component means one that does something, not the object's place.
        var component = found.Components.Skip(type == typeof(Component) ? 1 : 0).FirstOrDefault(type.IsInstanceOfType);
        if (component is null)
        {
            var others = string.Join(", ", found.Components.Select(other => other.GetType().Name));
            node.Problem($"{found.Name} has no {type.Name}, only {others}");
        }
        return component;
    }

    IEventList Events(Type type, Node node, IEventList? present)
    {
        var events = present ?? (IEventList)TypePlan.Of(type).Create();
        events.Wired.Clear();
        foreach (var item in node.Items)
            if (Listener(item, type.GetGenericArguments()) is { } listener)
                events.Wired.Add(listener);
        return events;
    }

    /// <summary>{ target: /Leaf, call: Door.Lock, with: 3 }; without a class the object itself is called.</summary>
    WiredListener? Listener(Node node, Type[] given)
    {
        // All three keys are asked for before the unread ones are noted, or they would be reported
        // too.
        Node target = node["target"], call = node["call"], with = node["with"];
        node.NoteUnreadKeys();
        if (find(target) is not { } found)
            return null;
        // The last dot parts class from operation: 'Game.Door.Lock' gives 'Game.Door' and 'Lock'.
        // Without a dot the index is -1, so 'Hide' is taken whole, from 0, and sought on
        // SceneObject.
        var dot = call.Text().LastIndexOf('.');
        var name = call.Text()[(dot + 1)..];
        var type = dot < 0 ? typeof(SceneObject) : Classes.Component(call.Text()[..dot], call);
        if (type is null || Reference(type, target, found) is not EngineObject callee)
            return null;
        if (Operation.Find(type, name, with, given) is not { } operation)
        {
            call.Unknown($"operation of {type.Name}", name, Operation.NamesOf(type, given));
            return null;
        }

        var listener = new WiredListener(operation) { Target = callee, HasArgument = with.Exists };
        if (operation.Takes is [var (what, needed, marked)])
        {
            if (Content.ToCheck is not null)
                NamesAttribute.Check(marked, with);
            // A written argument is converted once, here. Without one the operation must be able
            // to take what the event gives; if it can't, the problem is noted and the listener is
            // still returned.
            if (with.Exists)
                listener.Argument = Value(needed, with, null);
            else if (!operation.CanTake(given))
                call.Problem($"{type.Name}.{name} needs 'with': {what}, {DataKinds.Describe(needed)}");
        }
        else if (with.Exists)
            with.Problem($"{type.Name}.{name} takes nothing");
        return listener;
    }
}
