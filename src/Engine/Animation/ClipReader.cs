namespace Engine;

/// <summary>
/// Reads a clip written as a table: a column for each key pose, a row for each bone. A number turns about x, forward or
/// up; three turn about each axis. A walk may write its first half and mirror it.
/// </summary>
static class ClipReader
{
    const string Right = "Right", Left = "Left";

    public static Clip Read(Node file)
    {
        var times = file["at"].Items.Select(time => time.Float()).ToList();
        var eases = file["ease"].Items.Select(ease => ease.Enum(ClipEase.Smooth)).ToList();
        var length = file["length"].Float(times.LastOrDefault(1));
        var loop = file["loop"].Bool(false);
        var tracks = new List<ClipTrack>();
        foreach (var (part, key) in (ReadOnlySpan<(ClipPart, string)>)
            [(ClipPart.Move, "move"), (ClipPart.Turn, "turn"), (ClipPart.Scale, "scale")])
            foreach (var (bone, row) in file[key].Entries)
            {
                var keys = new List<ClipKey>();
                if (row.Items.Count != times.Count)
                    row.Problem($"{bone} has {row.Items.Count} values for {times.Count} times; write ~ to leave one out");
                for (var i = 0; i < Math.Min(row.Items.Count, times.Count); i++)
                    if (row.Items[i] is { Exists: true } value)
                        keys.Add(new(times[i], Value(part, value), eases.ElementAtOrDefault(i)));
                if (keys.Count > 0)
                    tracks.Add(new(bone, part, [.. keys]));
            }
        if (file["mirror"].Bool(false))
            tracks = Mirrored(tracks, length / 2);
        return new(file.Name, length, loop, [.. tracks.Select(track => Smooth(track, loop ? length : 0))], Events(file["events"]))
        {
            Stride = file["stride"].Float(0),
        };
    }

    static Vector3 Value(ClipPart part, Node value) =>
        !value.IsText ? value.Vector3()
        : part == ClipPart.Scale ? new(value.Float())
        : part == ClipPart.Turn ? Vector3.UnitX * value.Float()
        : Vector3.UnitY * value.Float();

    static ClipEvent[] Events(Node events) =>
        [.. events.Items.Select(e =>
            new ClipEvent(e["at"].Float(), e["call"].Text(), e["text"].Text(""), e["float"].Float(0), e["int"].Int(0),
                Template(e["object"])))
            .OrderBy(e => e.Time)];

    /// <summary>Only its address: a clip outlives the run, and the template doesn't.</summary>
    static string Template(Node address)
    {
        if (!address.Exists || Content.IsTemplate(address.Text()))
            return address.Text("");
        address.Unknown("template", address.Text(), Templates.Addresses);
        return "";
    }

    /// <summary>The second half of a step is the first with the sides swapped.</summary>
    static List<ClipTrack> Mirrored(List<ClipTrack> tracks, float half) =>
        [.. tracks.Select(track =>
        {
            var other = tracks.Find(t => t.Bone == Other(track.Bone) && t.Part == track.Part) ?? track with { Keys = [] };
            return track with
            {
                Keys = [.. track.Keys, .. other.Keys.Select(key =>
                    key with { Time = key.Time + half, Value = Flip(track.Part, key.Value) })],
            };
        })];

    static string Other(string bone) =>
        bone.EndsWith(Right, StringComparison.Ordinal) ? bone[..^Right.Length] + Left
        : bone.EndsWith(Left, StringComparison.Ordinal) ? bone[..^Left.Length] + Right
        : bone;

    static Vector3 Flip(ClipPart part, Vector3 value) => part switch
    {
        ClipPart.Move => value with { X = -value.X },
        ClipPart.Turn => value with { Y = -value.Y, Z = -value.Z },
        _ => value,
    };

    /// <summary>Closes the round of a loop and finds how fast each smooth key is passed.</summary>
    static ClipTrack Smooth(ClipTrack track, float round)
    {
        var keys = track.Keys.ToList();
        if (round > 0 && keys[^1].Time < round)
            keys.Add(keys[0] with { Time = keys[0].Time + round });
        var closed = round > 0 && keys.Count > 1;
        for (var i = 0; i < keys.Count; i++)
        {
            var before = i > 0 ? keys[i - 1] : closed ? keys[^2] with { Time = keys[^2].Time - round } : keys[i];
            var after = i < keys.Count - 1 ? keys[i + 1] : closed ? keys[1] with { Time = keys[1].Time + round } : keys[i];
            keys[i] = keys[i] with { Slope = Slope(before, keys[i], after, closed) };
        }
        return track with { Keys = [.. keys] };
    }

    /// <summary>
    /// A loop swings through its keys like a pendulum, which keeps walking feet in place. Anything else never goes
    /// further than a key says, and rests where it turns back.
    /// </summary>
    static Vector3 Slope(ClipKey before, ClipKey key, ClipKey after, bool loops)
    {
        if (before.Time >= key.Time || after.Time <= key.Time)
            return Vector3.Zero;
        var arrive = (key.Value - before.Value) / (key.Time - before.Time);
        var leave = (after.Value - key.Value) / (after.Time - key.Time);
        var slope = (arrive * (after.Time - key.Time) + leave * (key.Time - before.Time)) / (after.Time - before.Time);
        for (var axis = 0; axis < 3 && !loops; axis++)
            slope[axis] = arrive[axis] * leave[axis] <= 0
                ? 0
                : 2 * arrive[axis] * leave[axis] / (arrive[axis] + leave[axis]);
        return slope;
    }
}
