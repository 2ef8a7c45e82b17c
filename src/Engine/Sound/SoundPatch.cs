namespace Engine;

/// <summary>A sound as people write it: layers of waves and noise, and what happens to their sum.</summary>
sealed class SoundPatch
{
    readonly List<SoundLayer> layers;

    readonly bool stereo;

    /// <summary>How many takes there are; each time another one plays.</summary>
    readonly int variations;

    /// <summary>How far a take's beats stray in height, loudness and time, 0 to 1; a layer may have its own.</summary>
    readonly float wander;

    /// <summary>Overdrive of the whole, from 0.</summary>
    readonly float drive;

    /// <summary>The room around it: how much of it is heard, and how many seconds it rings.</summary>
    readonly float room, roomSeconds;

    /// <summary>The height of the loudest wave, 0 to 1.</summary>
    readonly float volume;

    public SoundPatch(Node file)
    {
        Length = file["length"].Float();
        Group = file["group"].Enum<MixGroup>(MixGroup.Effects);
        Loops = file["loop"].Bool(false);
        stereo = file["stereo"].Bool(false);
        variations = Math.Max(1, file["variations"].Int(1));
        wander = file["wander"].Float(0);
        drive = file["drive"].Float(0);
        room = file["room"].Float(0);
        roomSeconds = file["roomSeconds"].Float(0.6f);
        volume = file["volume"].Float(0.7f);
        layers = [.. file["layers"].Items.Select(static layer => new SoundLayer(layer))];
        if (Length is <= 0 or > 600)
            file["length"].Problem("length must be a time in seconds, up to 600");
        Length = Math.Clamp(Length, 0.001f, 600);
    }

    public float Length { get; }
    public MixGroup Group { get; }

    /// <summary>The end runs on into the beginning.</summary>
    public bool Loops { get; }

    public Samples[] Play() => [.. Enumerable.Range(1, variations).Select(take => Play(new Dice((uint)take)))];

    Samples Play(Dice dice)
    {
        var left = Play(dice, isRight: false);
        var right = stereo ? Play(dice, isRight: true) : null;
        return new Samples(left, right, volume / Math.Max(left.Peak, right?.Peak ?? 0));
    }

    /// <summary>One ear after the other: what a piece of music is worked out in takes twice as much memory for both.</summary>
    Tape Play(Dice dice, bool isRight)
    {
        using var space = new Workspace((int)(Length * Mixer.Rate));
        var side = space.All;
        foreach (var layer in layers)
            layer.AddTo(side, isRight, stereo, Loops, wander, ref dice);
        Finish(side, isRight ? 17 : 0);
        return new Tape(side, Loops);
    }

    void Finish(Span<float> side, int shift)
    {
        var echo = new Room(roomSeconds, shift);
        var rumble = new Filter();
        var floor = Filter.Warp(25);
        var scale = (1 + drive) / Tape.PeakOf(side);
        // A loop begins in a room that still rings with its end.
        var ringing = Loops ? Math.Min((int)((1 + 2 * roomSeconds) * Mixer.Rate), side.Length) : 0;
        foreach (var sample in side[^ringing..])
            Heard(sample);
        for (var i = 0; i < side.Length; i++)
            side[i] = Heard(side[i]);
        var fade = Loops ? 0 : Math.Min(Mixer.Rate / 100, side.Length);
        for (var i = 1; i <= fade; i++)
            side[^i] *= i / (float)fade;

        float Heard(float sample)
        {
            var dry = drive > 0 ? MathF.Tanh(sample * scale) : sample * scale;
            return rumble.Split(room > 0 ? dry + room * echo.Echo(dry) : dry, floor).High;
        }
    }
}
