using System.Reflection;

/// <summary>All that the statics of game and engine keep alive, counted by type; listeners by their method.</summary>
sealed class Census
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<Type, FieldInfo[]> references = [];

    readonly Dictionary<string, (int Count, string Way)> kinds = [];

    public Census()
    {
        Count();
        Bytes = GC.GetTotalMemory(forceFullCollection: true);
    }

    public long Bytes { get; }
    public int Objects { get; private set; }
    public int Listeners { get; private set; }

    /// <summary>Of what there is more now by at least so many, and the way to one of them.</summary>
    public List<string> GrownSince(Census before, int by) => [.. kinds
        .Select(kind => (kind.Key, kind.Value.Way, More: kind.Value.Count - before.kinds.GetValueOrDefault(kind.Key).Count))
        .Where(kind => kind.More >= by).OrderByDescending(kind => kind.More)
        .Select(kind => $"{kind.More} more {kind.Key}, as at {kind.Way}")];

    public override string ToString() => $"{Bytes / 1e6:F1} MB, {Objects} objects, {Listeners} listeners";

    sealed class Find(object thing, FieldInfo member, Find? holder)
    {
        public object Thing => thing;
        public FieldInfo Field => member;
        public Find? Holder => holder;
        public bool IsGone { get; } = thing is EngineObject made ? !made.Alive() : holder?.IsGone == true;

        /// <summary>The nearest field that is ours, not a collection's.</summary>
        public FieldInfo Owner =>
            holder is not null && member.DeclaringType!.Namespace?.Split('.')[0] == "System" ? holder.Owner : member;

        public string Way => holder is null ? $"{member.DeclaringType}.{member.Name}"
            : Owner == holder.Owner ? holder.Way : $"{holder.Way}.{member.Name}";
    }

    void Count()
    {
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var found = new List<Find>();
        // Whoever has a step is in a scene too, and the list of steps is swept only now and then.
        foreach (var field in new[] { typeof(Loop), typeof(Entity) }.SelectMany(type => type.Assembly.GetTypes())
            .Where(type => !type.ContainsGenericParameters && type != typeof(Stepping)).SelectMany(type => type.GetFields(Own | BindingFlags.Static)))
            Meet(field.GetValue(null), field, null);
        for (var i = 0; i < found.Count; i++)
            if (found[i].Thing is Delegate { HasSingleTarget: false } many)
                foreach (var one in many.GetInvocationList())
                    Meet(one, found[i].Field, found[i]);
            else if (found[i].Thing is Array array)
                foreach (var element in HoldsReferences(array.GetType().GetElementType()!) ? array : Array.Empty<object>())
                    Meet(element, found[i].Field, found[i]);
            else
                foreach (var field in ReferencesOf(found[i].Thing.GetType()))
                    Meet(field.GetValue(found[i].Thing), field, found[i]);

        // Of a dead unit, the field that holds it tells more than its many parts. But it may hold another.
        found.RemoveAll(find => find.Thing is ValueType or Delegate { HasSingleTarget: false }
            || find.Holder is { IsGone: true } && find.Thing is not Entity);
        (Objects, Listeners) = (found.Count, found.Count(find => find.Thing is Delegate));
        foreach (var kind in found.GroupBy(KindOf))
            kinds[$"{kind.Key.What} {kind.Key.Member.DeclaringType?.Name} {kind.Key.Member.Name}"] =
                (kind.Count(), kind.Last().Way);

        // Threads and the tests' own listeners lead into the runner, whose output grows.
        void Meet(object? thing, FieldInfo field, Find? holder)
        {
            if (thing is not (null or MemberInfo or Assembly or System.Threading.Thread or System.Threading.ExecutionContext)
                && field.DeclaringType != typeof(Log) && seen.Add(thing))
                found.Add(new(thing, field, holder));
        }
    }

    static (string What, MemberInfo Member) KindOf(Find find) => find switch
    {
        { IsGone: true } => ("destroyed things in", find.Owner),
        { Thing: Delegate listener } => ("listeners", listener.Method),
        _ => ("objects", find.Thing.GetType()),
    };

    static bool HoldsReferences(Type type) => !type.IsPrimitive && !type.IsPointer && !type.IsFunctionPointer
        && (!type.IsValueType || ReferencesOf(type).Length > 0);

    static FieldInfo[] ReferencesOf(Type? type) => type is null ? [] : references.TryGetValue(type, out var known) ? known
        : references[type] =
            [.. type.GetFields(Own | BindingFlags.Instance).Where(field => HoldsReferences(field.FieldType)),
                .. ReferencesOf(type.BaseType)];
}
