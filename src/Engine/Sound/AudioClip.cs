namespace Engine;

/// <summary>A sound to play. Its length is known at once; its samples are made when a device first wants to hear it.</summary>
public sealed class AudioClip : IAsset<AudioClip>
{
    /// <summary>Of its own: only a device draws from it, and all else goes the same way without one.</summary>
    static readonly Random luck = new(1);

    /// <summary>As many long pieces as a level may play, and the hub's: a battle finds its own again after it.</summary>
    const int MostKept = 5;

    /// <summary>The long ones that are made, the latest last.</summary>
    static readonly List<AudioClip> kept = [];

    readonly Func<Samples[]> make;
    Lazy<Task<Samples[]>> made;
    int last;

    internal AudioClip(string name, double length, MixGroup group, Func<Samples[]> make)
    {
        (Name, Length, Group, this.make) = (name, length, group, make);
        made = Unmade();
    }

    internal AudioClip(string name, MixGroup group, params Samples[] variations)
        : this(name, variations[0].Length / (double)Mixer.Rate, group, () => variations)
    {
        made = new(Task.FromResult(variations));
    }

    public string Name { get; }

    /// <summary>Seconds at normal pitch.</summary>
    public double Length { get; }

    /// <summary>It takes so much memory that it is made only where it is needed, and let go when others are.</summary>
    internal bool IsLong => Length >= 12;

    public MixGroup Group { get; }

    /// <summary>Made to run on into its own beginning.</summary>
    public bool Loops { get; private init; }

    /// <summary>Starts making the samples of all variations in the background, unless that has begun.</summary>
    internal Task<Samples[]> Prepare()
    {
        if (IsLong && kept.LastOrDefault() != this)
            Keep();
        return made.Value;
    }

    /// <summary>Another of the clip's variations than the last time, or none while they are being made.</summary>
    internal Samples? Next()
    {
        if (Prepare() is not { IsCompletedSuccessfully: true, Result: var variations })
            return null;
        // In a fixed order, one would soon hear the circle of five steps.
        last = (last + 1 + luck.Next(variations.Length - 1)) % variations.Length;
        return variations[last];
    }

    void Keep()
    {
        kept.Remove(this);
        kept.Add(this);
        if (kept.Count <= MostKept)
            return;
        kept[0].made = kept[0].Unmade();
        kept.RemoveAt(0);
    }

    Lazy<Task<Samples[]>> Unmade() => new(() => Task.Run(make));

    public override string ToString() => Name;

    static string IAsset<AudioClip>.Folder => "sounds";

    static AudioClip IAsset<AudioClip>.Read(Node file)
    {
        var patch = new SoundPatch(file);
        return new AudioClip(file.Name, patch.Length, patch.Group, patch.Play) { Loops = patch.Loops };
    }
}

/// <summary>Finished samples for both ears, with a few more at both ends so that reading between two samples needs no
/// care at the edges. Sixteen bits each, since a piece of music has twelve million.</summary>
sealed class Samples
{
    const int Before = 1, After = 2;

    /// <param name="seamless">The end runs on into the beginning.</param>
    public Samples(ReadOnlySpan<float> left, ReadOnlySpan<float> right, bool seamless = false)
    {
        Length = left.Length;
        Left = Padded(left, seamless);
        Right = left == right ? Left : Padded(right, seamless);
    }

    public short[] Left { get; }
    public short[] Right { get; }
    public int Length { get; }
    public bool Mono => ReferenceEquals(Left, Right);

    /// <summary>A smooth curve through the four samples around a place.</summary>
    public static float At(short[] side, int index, float part)
    {
        float a = side[index], b = side[index + 1], c = side[index + 2], d = side[index + 3];
        var slope = (c - a) * 0.5f;
        var bend = a - 2.5f * b + 2 * c - 0.5f * d;
        var twist = (d - a) * 0.5f + (b - c) * 1.5f;
        return (((twist * part + bend) * part + slope) * part + b) * (1f / short.MaxValue);
    }

    static short[] Padded(ReadOnlySpan<float> side, bool seamless)
    {
        var padded = new short[Before + side.Length + After];
        for (var i = 0; i < side.Length; i++)
            padded[Before + i] = (short)MathF.Round(Math.Clamp(side[i], -1, 1) * short.MaxValue);
        if (!seamless || side.Length == 0)
            return padded;
        padded[0] = padded[side.Length];
        padded[^2] = padded[Before];
        padded[^1] = padded[Before + 1 % side.Length];
        return padded;
    }
}
