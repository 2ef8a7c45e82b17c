namespace Engine;

/// <summary>Puts what content says into the members of components and records.</summary>
sealed class Filling(Func<Node, SceneObject?> find)
{
    /// <summary>For a file that stands alone: what it refers to are templates, by address.</summary>
    public static Filling ByAddress { get; } = new(Templates.Find);

    public void Fill(object target, Node node)
    {
        if (!node.Exists)
            return;
        var plan = TypePlan.Of(target.GetType());
        if (!node.IsMap && plan.Members is [var only])
            Set(target, only, node);
        else
            foreach (var (name, value) in node.Entries)
                if (plan.Find(name) is { } member)
                    Set(target, member, value);
                else
                    value.KeyPlace.Problem(
                        $"{target.GetType().Name} has no field '{name}'{Spelling.Hint(name, plan.Members.Select(member => member.Name))}");
    }

    void Set(object target, DataMember member, Node node)
    {
        var value = Value(member.Type, node, member.Get(target));
        if (member.CanBeReplaced)
            member.Set(target, value);
    }

    public object? Value(Type type, Node node, object? present) => DataKinds.Of(type) switch
    {
        DataKind.Plain => node.Plain(Nullable.GetUnderlyingType(type) ?? type, present),
        DataKind.Reference => Reference(type, node),
        DataKind.Asset => Content.Get(type, node),
        DataKind.List => List(type, node, present),
        DataKind.Events => Events(type, node, (IEventList)(present ?? TypePlan.Of(type).Create())),
        _ => Record(type, node, present),
    };

    object Record(Type type, Node node, object? present)
    {
        var record = present ?? TypePlan.Of(type).Create();
        Fill(record, node);
        return record;
    }

    object List(Type type, Node node, object? present)
    {
        var element = DataKinds.ElementOf(type)!;
        if (type.IsArray)
        {
            var array = Array.CreateInstance(element, node.Items.Count);
            for (var i = 0; i < array.Length; i++)
                array.SetValue(Value(element, node.Items[i], null), i);
            return array;
        }
        var list = (IList)(present ?? TypePlan.Of(type).Create());
        list.Clear();
        foreach (var item in node.Items)
            list.Add(Value(element, item, null));
        return list;
    }

    object? Reference(Type type, Node node)
    {
        if (!node.Exists || find(node) is not { } found)
            return null;
        if (type.IsInstanceOfType(found))
            return found;
        var component = found.Components.FirstOrDefault(type.IsInstanceOfType);
        if (component is null)
            node.Problem($"{found.Name} has no {type.Name}, only {string.Join(", ", found.Components.Select(other => other.GetType().Name))}");
        return component;
    }

    IEventList Events(Type type, Node node, IEventList events)
    {
        events.Wired.Clear();
        foreach (var item in node.Items)
            if (Listener(item, type.IsGenericType ? type.GetGenericArguments() : []) is { } listener)
                events.Wired.Add(listener);
        return events;
    }

    /// <summary>{ target: /Leaf, call: Door.Lock, with: 3 }; without a class the call is to the object itself.</summary>
    WiredListener? Listener(Node node, Type[] own)
    {
        Node call = node["call"], with = node["with"];
        if (find(node["target"]) is not { } found)
            return null;
        var (owner, name) = call.Text().LastIndexOf('.') is var dot and > 0
            ? (call.Text()[..dot], call.Text()[(dot + 1)..])
            : ("", call.Text());
        var type = owner.Length == 0 ? typeof(SceneObject) : Classes.Component(owner, call);
        if (type is null || Reference(type, node["target"]) is not EngineObject target)
            return null;
        if (Operations.Find(type, name) is not { } operation)
        {
            call.Unknown($"operation of {type.Name}", name, Operations.NamesOf(type));
            return null;
        }

        var listener = new WiredListener { Target = target, Call = operation.Name, HasArgument = with.Exists };
        if (operation.GetParameters() is not [var parameter])
        {
            if (with.Exists)
                with.Problem($"{type.Name}.{name} takes nothing");
        }
        else if (with.Exists)
            listener.Argument = Value(parameter.ParameterType, with, null);
        else if (own is not [var given] || !parameter.ParameterType.IsAssignableFrom(given))
            call.Problem($"{type.Name}.{name} needs 'with': {parameter.Name}, {DataKinds.Describe(parameter.ParameterType)}");
        return listener;
    }
}
