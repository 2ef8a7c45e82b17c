namespace Engine;

/// <summary>A sound to play. Its length is known at once; its samples are made when a device first wants to hear it.</summary>
public sealed class AudioClip : IAsset<AudioClip>
{
    /// <summary>Of its own: only a device draws from it, and all else goes the same way without one.</summary>
    static readonly Random luck = new(1);

    readonly Lazy<Task<Samples[]>> made;
    int last;

    internal AudioClip(string name, double length, MixGroup group, Func<Samples[]> make)
    {
        (Name, Length, Group) = (name, length, group);
        made = new(() => Task.Run(make));
    }

    internal AudioClip(string name, MixGroup group, params Samples[] variations)
        : this(name, variations[0].Length / (double)Mixer.Rate, group, () => variations)
    {
        made = new(Task.FromResult(variations));
    }

    public string Name { get; }

    /// <summary>Seconds at normal pitch.</summary>
    public double Length { get; }

    /// <summary>It takes so long to make, and so much memory meanwhile, that it is made only where it is needed.</summary>
    internal bool IsLong => Length >= 12;

    public MixGroup Group { get; }

    /// <summary>Made to run on into its own beginning.</summary>
    public bool Loops { get; private init; }

    /// <summary>Starts making the samples of all variations in the background, unless that has begun.</summary>
    internal Task<Samples[]> Prepare() => made.Value;

    /// <summary>Another of the clip's variations than the last time, or none while they are being made.</summary>
    internal Samples? Next()
    {
        if (Prepare() is not { IsCompletedSuccessfully: true, Result: [_, ..] variations })
            return null;
        // In a fixed order, one would soon hear the circle of five steps.
        last = (last + 1 + luck.Next(variations.Length - 1)) % variations.Length;
        return variations[last];
    }

    public override string ToString() => Name;

    static string IAsset<AudioClip>.Folder => "sounds";

    static AudioClip IAsset<AudioClip>.Read(Node file)
    {
        var patch = new SoundPatch(file);
        return new AudioClip(file.Name, patch.Length, patch.Group, patch.Play) { Loops = patch.Loops };
    }
}
