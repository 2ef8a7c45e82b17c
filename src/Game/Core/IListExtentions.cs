namespace Tarnwick;

/// <summary>Picks from a list, which answer none when there is nothing to pick.</summary>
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
        {
            var j = Chance.Between(i, list.Count);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }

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
}
