namespace Engine;

/// <summary>When a layer sounds; a note says how high.</summary>
/// <param name="Since">Seconds from the beat before it: it can't stray further.</param>
readonly record struct Beat(double Time, double Since, float? Note = null, float Loudness = 1);

/// <summary>
/// The beats of a layer: "at: [0, 0.2]" in seconds, or "notes: A2 . C3+E3 x | G2" with one word a beat, "." for a rest and
/// "x" for a beat without a note; "repeat: 4" plays them four times, "accents: [1, 0.5]" makes each second beat softer. With
/// both, the notes begin at each of the times; with neither, there is one beat at the start.
/// </summary>
static class Tune
{
    public static List<Beat> Beats(Node layer)
    {
        float[] starts = [.. layer["at"].Items.Select(static time => time.Float()).DefaultIfEmpty()];
        if (!layer["notes"].Exists)
            return [.. starts.Select((start, i) => new Beat(start, i == 0 ? start : Math.Max(0, start - starts[i - 1])))];
        var tune = Notes(layer).ToList();
        return [.. starts.SelectMany(start => tune.Select(beat => beat with { Time = start + beat.Time }))];
    }

    static IEnumerable<Beat> Notes(Node layer)
    {
        var (notes, beat, times) = (layer["notes"], layer["beat"].Float(), layer["repeat"].Int(1));
        float[] accents = [.. layer["accents"].Items.Select(static item => item.Float()).DefaultIfEmpty(1)];
        var words = notes.Text().Split([' ', '\n', '|'], StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < words.Length * times; i++)
            foreach (var note in words[i % words.Length].Split('+'))
                if (note != ".")
                    yield return new Beat(i * (double)beat, beat, note == "x" ? null : Pitch(notes, note), accents[i % accents.Length]);
    }

    static float Pitch(Node notes, string note)
    {
        var sharp = note.Length == 3 && note[1] == '#' ? 1 : 0;
        var step = note.Length == 2 + sharp && char.IsAsciiDigit(note[^1]) ? "C-D-EF-G-A-B".IndexOf(note[0]) : -1;
        if (step < 0 || note[0] == '-')
            notes.Problem($"'{note}' is no note: write A2 or F#3, A2+E3 for several at once, . for a rest, x for a beat");
        return 440 * MathF.Pow(2, (step + sharp - 9) / 12f + (note[^1] - '4'));
    }
}
