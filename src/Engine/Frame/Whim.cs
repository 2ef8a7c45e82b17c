namespace Engine;

/// <summary>Chance for what is only seen and heard. It leaves <see cref="Chance"/> alone: no sound changes a battle's luck.</summary>
public static class Whim
{
    static Random random = new(1);

    /// <summary>A whole number from 0 up to, but not including, the limit.</summary>
    public static int Below(int limit) => limit <= 1 ? 0 : random.Next(limit);

    /// <summary>From 0 to just under 1.</summary>
    public static float Share() => random.NextSingle();

    public static float Between(float from, float to) => from + (to - from) * Share();

    /// <summary>Any of them; none when there is nothing to choose from.</summary>
    public static T? Of<T>(IReadOnlyList<T> choices) => choices.Count == 0 ? default : choices[Below(choices.Count)];

    /// <summary>A point less than 1 away from the origin.</summary>
    public static Vector3 InBall()
    {
        while (true)
            if (new Vector3(Between(-1, 1), Between(-1, 1), Between(-1, 1)) is var point && point.LengthSquared() < 1)
                return point;
    }

    public static void Shuffle<T>(List<T> items) => random.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items));

    internal static void Seed(int seed) => random = new(seed);
}
