/*
 * Carries a member's value from an original object over to its copy. Of passes it to the way that
 * Copier chose for its declared type. Lists and arrays come back to Copier for each element, and
 * records go through TypePlan, whose compiled copy calls Of again for nested members. The twin map
 * is handed down throughout, so it must be filled beforehand: a reference without an entry keeps
 * pointing at the original.
 */
using System.Reflection;
using TwinMap = System.Collections.Generic.Dictionary<Engine.EngineObject, Engine.EngineObject>;

namespace Engine;

/// <summary>What a copied object holds in place of what its original held.</summary>
static class Twins
{
    // Deeper than any record that people write; what play hangs on an object may go in circles.
    const int Deepest = 10;
    static int depth;

    public static T? Of<T>(T? value, T? present, TwinMap twins) => Copier<T>.Copy(value, present, twins);

    delegate T? Copy<T>(T? value, T? present, TwinMap twins);

    /// <summary>The way to copy a type, chosen once.</summary>
    static class Copier<T>
    {
        public static readonly Copy<T> Copy = DataKinds.Of(typeof(T)) switch
        {
            DataKind.Reference => Reference,
            DataKind.Record => Record,
            DataKind.Events => Events,
            DataKind.List => ForElements(typeof(T).IsArray ? nameof(Array) : nameof(List)),
            _ => static (value, _, _) => value,
        };

        /// <summary>
        /// The methods take the element's type, not the list's: for a List&lt;int&gt;, List is
        /// closed over int.
        /// </summary>
        static Copy<T> ForElements(string method) =>
            typeof(Twins).GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(DataKinds.ElementOf(typeof(T))!).CreateDelegate<Copy<T>>();
    }

    static T? Reference<T>(T? value, T? present, TwinMap twins) =>
        value is EngineObject original && twins.TryGetValue(original, out var twin) ? (T)(object)twin : value;

    static T? Record<T>(T? value, T? present, TwinMap twins)
    {
        // Ten records down, the copy keeps what it has, which ends a circle.
        if (value is null || depth == Deepest)
            return present;
        // Goes by the run-time class, so that a subclass's own members are copied too.
        var plan = TypePlan.Of(value.GetType());
        depth++;
        // A struct comes back as a new boxed value, so the answer counts, not the argument.
        var copy = (T)plan.Copy(value, present?.GetType() == value.GetType() ? present : plan.Create(), twins);
        depth--;
        return copy;
    }

    static T? Events<T>(T? value, T? present, TwinMap twins)
    {
        // Listeners are added to the copy's own event list, with target and argument turned to
        // their twins.
        if (value is IEventList { IsWired: true } wired && present is IEventList copy)
            foreach (var listener in wired.Wired)
                copy.Wired.Add(new WiredListener(listener.Operation)
                {
                    Target = Reference(listener.Target, null, twins),
                    Argument = Reference(listener.Argument, null, twins),
                    HasArgument = listener.HasArgument,
                });
        return present;
    }

    static List<T?>? List<T>(List<T?>? value, List<T?>? present, TwinMap twins)
    {
        if (value is null)
            return null;
        // Refills the copy's own list where it has one, since a read-only member can't be given
        // another.
        var list = present ?? new List<T?>(value.Count);
        list.Clear();
        foreach (var item in value)
            list.Add(Copier<T>.Copy(item, default, twins));
        return list;
    }

    /// <summary>
    /// An array's length is fixed, so this makes a new one and ignores present.
    /// </summary>
    static T?[]? Array<T>(T?[]? value, T?[]? present, TwinMap twins) =>
        value is null ? null : System.Array.ConvertAll(value, item => Copier<T>.Copy(item, default, twins));
}
