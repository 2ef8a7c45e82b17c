namespace Engine;

/// <summary>A movement in keys: how the named parts of a figure, a door or a screen move over time.</summary>
public sealed record Clip(string Name, float Length, bool Loop, ClipTrack[] Tracks, ClipEvent[] Events) : IAsset<Clip>
{
    /// <summary>Keys lie at any time; this is for who counts in a clip's frames.</summary>
    public const float FrameRate = 30;

    /// <summary>
    /// Metres that one round of a walk covers, 0 for anything else. At a speed of v the clip plays
    /// v × Length / Stride times as fast, and feet stay where they touch the floor.
    /// </summary>
    public float Stride { get; init; }

    static string IAsset<Clip>.Folder => "clips";

    static Clip IAsset<Clip>.Read(Node file) => ClipReader.Read(file);
}

/// <summary>What a track changes. All three are relative to rest, so figures of different build share clips.</summary>
public enum ClipPart
{
    /// <summary>Added to the local position, in metres.</summary>
    Move,

    /// <summary>Pitch, yaw and roll in degrees, about its own axes at rest: pitch bows forward, yaw turns right.</summary>
    Turn,

    /// <summary>Multiplied with the local scale.</summary>
    Scale,
}

/// <summary>One part of one bone or child, found by name, with its keys in order of time.</summary>
public sealed record ClipTrack(string Bone, ClipPart Part, ClipKey[] Keys)
{
    /// <summary>The value at a time within the clip; before the first key and after the last, theirs.</summary>
    public Vector3 At(float time)
    {
        var next = 0;
        while (next < Keys.Length && Keys[next].Time <= time)
            next++;
        if (next == 0)
            return Keys[0].Value;
        if (next == Keys.Length)
            return Keys[^1].Value;

        ClipKey from = Keys[next - 1], to = Keys[next];
        var span = to.Time - from.Time;
        var t = (time - from.Time) / span;
        return to.Ease switch
        {
            ClipEase.Hold => from.Value,
            ClipEase.Linear => Vector3.Lerp(from.Value, to.Value, t),
            ClipEase.In => Vector3.Lerp(from.Value, to.Value, t * t * t),
            ClipEase.Out => Vector3.Lerp(from.Value, to.Value, 1 - (1 - t) * (1 - t) * (1 - t)),
            _ => Curve(from.Value, from.Slope * span, to.Value, to.Slope * span, t),
        };
    }

    static Vector3 Curve(Vector3 from, Vector3 leave, Vector3 to, Vector3 arrive, float t)
    {
        float square = t * t, cube = square * t;
        return from * (2 * cube - 3 * square + 1) + leave * (cube - 2 * square + t)
            + to * (3 * square - 2 * cube) + arrive * (cube - square);
    }
}

/// <summary>A value at a time, and how the movement arrives there.</summary>
public readonly record struct ClipKey(float Time, Vector3 Value, ClipEase Ease = ClipEase.Smooth)
{
    /// <summary>Change in a second while passing a smooth key.</summary>
    public Vector3 Slope { get; init; }
}

public enum ClipEase
{
    /// <summary>Runs through the keys without a stop.</summary>
    Smooth,
    Linear,

    /// <summary>Gathers speed and arrives at full force: a blow.</summary>
    In,

    /// <summary>Starts at full speed and settles: a recoil.</summary>
    Out,

    /// <summary>Stays at the key before, then jumps.</summary>
    Hold,
}

/// <summary>A call by name at a moment of the clip: every component on the player's object that has the method.</summary>
public sealed record ClipEvent(float Time, string Name, string Text = "", float Float = 0, int Int = 0, string Template = "")
{
    /// <summary>The template that the event hands over, if any.</summary>
    public SceneObject? Object => Template == "" ? null : Templates.Get(Template);
}
