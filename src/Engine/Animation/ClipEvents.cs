namespace Engine;

/// <summary>Calls what a clip's events name on the components beside its player, in order, skipping none.</summary>
static class ClipEvents
{
    /// <summary>Fires what lies between two phases; at 0 and at the end too, and once in each round that was passed.</summary>
    public static void Fire(SceneObject on, Clip clip, float from, float to)
    {
        if (clip.Events.Length == 0 || to <= from)
            return;
        if (!clip.Loop)
        {
            FireRound(on, clip, from, Math.Min(to, 1), isLast: to >= 1);
            return;
        }
        for (var round = MathF.Floor(from); round < to; round++)
            FireRound(on, clip, Math.Max(from - round, 0), Math.Min(to - round, 1), isLast: to - round >= 1);
    }

    // The start belongs to a round and its end doesn't, or the next frame would fire there again; the last moment does.
    static void FireRound(SceneObject on, Clip clip, float from, float to, bool isLast)
    {
        foreach (var call in clip.Events)
        {
            var at = clip.Length > 0 ? call.Time / clip.Length : 0;
            if (at >= from && (at < to || isLast && from < 1 && at <= 1))
                Send(on, call);
        }
    }

    // Apart from the loop, where its closure would be made in every frame.
    static void Send(SceneObject on, ClipEvent call) => on.Send(call.Name, type => Argument(call, type));

    static object? Argument(ClipEvent call, Type type) =>
        type == typeof(ClipEvent) ? call
        : type == typeof(string) ? call.Text
        : type == typeof(float) ? call.Float
        : type == typeof(int) ? call.Int
        : type == typeof(SceneObject) ? call.Object
        : null;
}
