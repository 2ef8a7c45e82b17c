namespace Tarnwick;

/// <summary>Picks from lists, which answer none when there is nothing to pick, and changes to them.</summary>
public static class IListExtentions
{
    /// <summary>The element at the index. Outside the list it is none or, in a loop, the one at the other end.</summary>
    public static T? GetSafe<T>(this IReadOnlyList<T> list, int index, bool loop = false)
    {
        if (loop && index >= list.Count)
            index = 0;
        else if (loop && index < 0)
            index = list.Count - 1;
        return index >= 0 && index < list.Count ? list[index] : default;
    }

    /// <summary>Any element, each as likely.</summary>
    public static T? Rand<T>(this IReadOnlyList<T> list) => list.GetSafe(Chance.Below(list.Count));

    /// <summary>Mixes the list; every order is as likely.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (var i = 0; i < list.Count - 1; i++)
            list.Swap(i, Chance.Between(i, list.Count));
    }

    public static void Swap<T>(this IList<T> list, int one, int two) => (list[one], list[two]) = (list[two], list[one]);

    /// <summary>The first element with the greatest score; float.MinValue and NaN mean "never this one".</summary>
    public static T? Highest<T>(this IEnumerable<T> list, Func<T, float> score)
    {
        var best = default(T);
        var bestScore = float.MinValue;
        foreach (var item in list)
        {
            var itsScore = score(item);
            if (itsScore > bestScore)
                (best, bestScore) = (item, itsScore);
        }
        return best;
    }

    /// <summary>The first element with the smallest score; float.MaxValue and NaN mean "never this one".</summary>
    public static T? Lowest<T>(this IEnumerable<T> list, Func<T, float> score) => list.Highest(item => -score(item));

    /// <summary>The first element that passes, or -1.</summary>
    public static int IndexOf<T>(this List<T> list, Predicate<T> test) => list.FindIndex(test);

    /// <summary>How many elements equal this one.</summary>
    public static int Total<T>(this IEnumerable<T> list, T element) =>
        list.Count(item => item is not null && item.Equals(element));

    public static int SumInt<T>(this IEnumerable<T> list, Func<T, int> value) => list.Sum(value);

    /// <summary>Keeps only what passes the test.</summary>
    public static void Filter<T>(this List<T> list, Predicate<T>? test)
    {
        if (test is not null)
            list.RemoveAll(item => !test(item));
    }

    /// <summary>Every element that equals the first one; false when none does.</summary>
    public static bool Replace<T>(this IList<T> list, T searched, T replacement)
    {
        var found = false;
        for (var i = 0; i < list.Count; i++)
            if (EqualityComparer<T>.Default.Equals(list[i], searched))
                (list[i], found) = (replacement, true);
        return found;
    }

    /// <summary>Puts an element before the one that stands at the other index.</summary>
    public static void MoveTo<T>(this IList<T> list, int from, int to)
    {
        to = Math.Clamp(to, 0, Math.Max(list.Count - 1, 0));
        if (from == to || from < 0 || from >= list.Count)
            return;
        var item = list[from];
        list.RemoveAt(from);
        list.Insert(from < to ? to - 1 : to, item);
    }

    public static void AddIfNew<T>(this ICollection<T> list, T element)
    {
        if (!list.Contains(element))
            list.Add(element);
    }

    /// <param name="allowReplace">Also when the key has a value.</param>
    public static void AddIfNew<TKey, T>(this IDictionary<TKey, T> table, TKey key, T value, bool allowReplace = false) =>
        table.AddIfNew(key, () => value, allowReplace);

    /// <summary>Makes the value only if it goes in.</summary>
    public static void AddIfNew<TKey, T>(this IDictionary<TKey, T> table, TKey key, Func<T> make, bool allowReplace = false)
    {
        if (allowReplace || !table.ContainsKey(key))
            table[key] = make();
    }

    /// <summary>The smallest key first.</summary>
    public static void SortByOrder<T, TKey>(this List<T> list, Func<T, TKey> key) where TKey : IComparable<TKey> =>
        list.Sort((one, two) => key(one).CompareTo(key(two)));

    /// <summary>Keeps the first of equal elements, and all those that a condition doesn't hold for.</summary>
    public static void RemoveDuplicates<T>(this List<T> list, Predicate<T>? condition = null)
    {
        var seen = new HashSet<T>();
        list.RemoveAll(item => !seen.Add(item) && condition?.Invoke(item) != false);
    }
}
