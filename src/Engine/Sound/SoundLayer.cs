namespace Engine;

/// <summary>One strand of a sound: a wave or noise, with its height, loudness and filters over time.</summary>
sealed class SoundLayer
{
    /// <summary>Samples between two looks at the curves.</summary>
    const int Grain = 16;

    readonly Wave wave;

    /// <summary>In Hz; with notes, a factor on them.</summary>
    readonly Envelope pitch;

    readonly Envelope volume;

    /// <summary>Further waves at these multiples of the pitch. Higher ones are softer and die sooner, as in things struck.</summary>
    readonly float[] partials;

    /// <summary>A second wave bends the first: by so much, at this multiple of its pitch. Metal, glass, throats.</summary>
    readonly Envelope bend;

    readonly float bendRatio;

    /// <summary>Overdrive, from 0; 5 is a scream.</summary>
    readonly float drive;

    /// <summary>Only what lies below this frequency stays.</summary>
    readonly Envelope? low;

    /// <summary>Only what lies above this frequency stays.</summary>
    readonly Envelope? high;

    /// <summary>Only what lies near one of these frequencies stays, the first loudest: vowels, wooden and tin boxes.</summary>
    readonly Envelope[] bands;

    /// <summary>How much the filters ring at their frequency, 0 to 1.</summary>
    readonly float ring;

    /// <summary>The pitch swings evenly.</summary>
    readonly Sway vibrato;

    /// <summary>The loudness swings evenly.</summary>
    readonly Sway tremolo;

    /// <summary>The loudness moves at random: crackling, breath, wet things.</summary>
    readonly Sway flutter;

    /// <summary>-1 left to 1 right; only a stereo sound has sides.</summary>
    readonly float pan;

    /// <summary>How far the two sides are out of tune with each other: 0.003 is wide.</summary>
    readonly float spread;

    readonly List<Beat> beats;
    readonly bool isTune;

    /// <summary>How far its beats stray, where it isn't as far as those of the whole sound.</summary>
    readonly float? wander;

    public SoundLayer(Node node)
    {
        wave = node["wave"].Enum<Wave>(Wave.Sine);
        (beats, isTune) = (Tune.Beats(node), node["notes"].Exists);
        wander = node["wander"].Exists ? node["wander"].Float() : null;
        pitch = new Envelope(node["pitch"], beats.Exists(static beat => beat.Note != null) ? 1 : 440);
        volume = new Envelope(node["volume"], 1);
        partials = node["partials"].Exists ? [.. node["partials"].Items.Select(static ratio => ratio.Float())] : [1];
        bend = new Envelope(node["bend"]);
        bendRatio = node["bendRatio"].Float(1);
        drive = node["drive"].Float(0);
        low = node["low"].Exists ? new Envelope(node["low"]) : null;
        high = node["high"].Exists ? new Envelope(node["high"]) : null;
        var band = node["band"];
        bands = !band.Exists ? [] : band.IsList ? [.. band.Items.Select(static item => new Envelope(item))] : [new Envelope(band)];
        ring = Math.Clamp(node["ring"].Float(0), 0, 0.99f);
        vibrato = new Sway(node["vibrato"]);
        tremolo = new Sway(node["tremolo"]);
        flutter = new Sway(node["flutter"]);
        pan = Math.Clamp(node["pan"].Float(0), -1, 1);
        spread = node["spread"].Float(0);
    }

    /// <summary>Adds what one ear hears of it.</summary>
    /// <param name="loop">What is left at the end goes on at the beginning.</param>
    /// <param name="usualWander">How far each beat strays in height, loudness and time.</param>
    public void AddTo(Span<float> side, bool isRight, bool stereo, bool loop, float usualWander, ref Dice dice)
    {
        var stray = wander ?? usualWander;
        var (tuning, loudness) = isRight ? (1 - spread, MathF.Sqrt(1 + pan)) : (1 + spread, MathF.Sqrt(1 - pan));
        // Ears that are out of tune have a noise of their own: the right one's dice are thrown after the left one's.
        var throws = stereo && spread != 0 ? 2 : 1;
        // A piece strikes the same few notes hundreds of times: each is made once.
        foreach (var alike in beats.GroupBy(beat => isTune ? beat with { Time = 0, Loudness = 1 } : beat))
        {
            var starts = new List<(int Sample, float Loudness)>();
            foreach (var beat in alike)
                starts.Add(((int)(Math.Max(0, beat.Time + stray * dice.Next() * beat.Since) * Mixer.Rate),
                    beat.Loudness * (1 + stray * dice.Next())));
            // A tune may be played louder and softer, but not out of tune.
            var height = alike.Key.Note ?? 1 + stray * dice.Next();
            foreach (var ratio in partials)
                for (var i = 1; i <= throws; i++)
                    Add(side, starts, height * ratio * tuning, ratio, loudness, loop, throws == 1 || isRight == (i == 2), ref dice);
        }
    }

    /// <param name="isHeard">Else only the dice are thrown.</param>
    void Add(Span<float> side, List<(int Sample, float Loudness)> starts, float height, float ratio, float loudness, bool loop,
        bool isHeard, ref Dice dice)
    {
        var haste = MathF.Sqrt(ratio);
        // What never ends by itself is faded into its own beginning, and swings in whole waves so that both agree.
        var endless = loop && volume.End == null;
        var round = endless ? side.Length / (double)Mixer.Rate : 0;
        var seam = endless ? Math.Min(2 * Mixer.Rate, side.Length / 4) : 0;
        var count = volume.End is { } end ? (int)(end / haste * Mixer.Rate) : side.Length + seam;
        if (!loop)
            count = Math.Min(count, side.Length - starts.Min(start => start.Sample));
        if (count <= 0)
            return;

        using var space = new Workspace(count);
        var strand = space.All;
        if (isHeard || wave == Wave.Noise)
            Draw(strand, height, round, ref dice);
        if (isHeard)
            Cut(strand);
        Swell(strand, loudness / haste, haste, round, ref dice);
        if (!isHeard)
            return;
        for (var i = 0; i < seam; i++)
        {
            // Noises have nothing in common, and add up to less than equal waves do.
            float rising = i / (float)seam, falling = 1 - rising;
            strand[i] *= wave == Wave.Noise ? MathF.Sqrt(rising) : rising;
            strand[count - seam + i] *= wave == Wave.Noise ? MathF.Sqrt(falling) : falling;
        }
        foreach (var (start, share) in starts)
            for (var i = 0; i < count && (loop || start + i < side.Length); i++)
                side[(start + i) % side.Length] += strand[i] * share;
    }

    void Draw(Span<float> strand, float height, double round, ref Dice dice)
    {
        double phase = 0, step = 0;
        var bent = 0f;
        for (var i = 0; i < strand.Length; i++)
        {
            if (wave == Wave.Noise)
            {
                strand[i] = dice.Next();
                continue;
            }
            if (i % Grain == 0)
            {
                var time = i / (double)Mixer.Rate;
                var swing = 1 + vibrato.Depth * Math.Sin(Math.Tau * Whole(vibrato.Rate, round) * time);
                step = Whole(pitch.At(time) * height, round) * swing / Mixer.Rate;
                bent = bend.At(time);
            }
            phase += step;
            var place = bent == 0 ? phase : phase + bent * Math.Sin(Math.Tau * phase * bendRatio);
            strand[i] = wave.At(place - Math.Floor(place), step);
            if (drive > 0)
                strand[i] = MathF.Tanh(strand[i] * (1 + drive));
        }
    }

    void Cut(Span<float> strand)
    {
        if (low != null)
            Cut(strand, low, static parts => parts.Low);
        if (high != null)
            Cut(strand, high, static parts => parts.High);
        if (bands.Length == 0)
            return;
        var damping = Filter.Flat * (1 - ring);
        var (filters, cuts) = (new Filter[bands.Length], new float[bands.Length]);
        for (var i = 0; i < strand.Length; i++)
        {
            var (whole, sum) = (strand[i], 0f);
            for (var b = 0; b < bands.Length; b++)
            {
                if (i % Grain == 0)
                    cuts[b] = Filter.Warp(bands[b].At(i / (double)Mixer.Rate));
                sum += filters[b].Split(whole, cuts[b], damping).Band / (b + 1);
            }
            strand[i] = sum;
        }
    }

    void Cut(Span<float> strand, Envelope curve, Func<(float Low, float Band, float High), float> choose)
    {
        var filter = new Filter();
        var damping = Filter.Flat * (1 - ring);
        var cut = 0f;
        for (var i = 0; i < strand.Length; i++)
        {
            if (i % Grain == 0)
                cut = Filter.Warp(curve.At(i / (double)Mixer.Rate));
            strand[i] = choose(filter.Split(strand[i], cut, damping));
        }
    }

    void Swell(Span<float> strand, float loudness, float haste, double round, ref Dice dice)
    {
        float now = volume.At(0) * loudness, rise = 0, before = 0, next = 0;
        var way = 1.0;
        for (var i = 0; i < strand.Length; i++)
        {
            if (i % Grain == 0)
            {
                var time = (i + Grain) / (double)Mixer.Rate;
                way += flutter.Rate * Grain / Mixer.Rate;
                if (way >= 1)
                    (way, before, next) = (way % 1, next, 0.5f + 0.5f * dice.Next());
                var swing = tremolo.Depth * (0.5 - 0.5 * Math.Cos(Math.Tau * Whole(tremolo.Rate, round) * time));
                var wish = volume.At(time * haste) * loudness * (1 - (float)swing)
                    * (1 - flutter.Depth * float.Lerp(before, next, (float)way));
                rise = (wish - now) / Grain;
            }
            now += rise;
            strand[i] *= now;
        }
    }

    /// <summary>The nearest frequency that fits a whole number of times into a round, if there is one.</summary>
    static double Whole(double frequency, double round) =>
        round > 0 && frequency > 0 ? Math.Max(1, Math.Round(frequency * round)) / round : frequency;
}
