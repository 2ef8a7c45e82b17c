using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>A finished sound.</summary>
/// <param name="right">None for a sound that both ears hear alike.</param>
/// <param name="volume">A factor on what was put on the tapes.</param>
sealed class Samples(Tape left, Tape? right = null, float volume = 1)
{
    public Tape Left => left;
    public Tape Right => right ?? left;
    public bool Mono => right is null;
    public int Length => left.Length;

    /// <summary>How loud the sixteen bits of each ear are.</summary>
    public (float Left, float Right) Volumes { get; } = (left.Peak * volume, (right ?? left).Peak * volume);

    /// <summary>A smooth curve through the four samples around a place.</summary>
    public static float At(ReadOnlySpan<short> side, int index, float part)
    {
        float a = side[index], b = side[index + 1], c = side[index + 2], d = side[index + 3];
        var slope = (c - a) * 0.5f;
        var bend = a - 2.5f * b + 2 * c - 0.5f * d;
        var twist = (d - a) * 0.5f + (b - c) * 1.5f;
        return (((twist * part + bend) * part + slope) * part + b) * (1f / short.MaxValue);
    }
}

/// <summary>
/// What one ear hears, its loudest wave as high as sixteen bits go, with a few more samples at both ends so that reading between
/// two needs no care at the edges. All tapes lie in one passing file, since they take two hundred megabytes: only what is heard
/// comes into memory.
/// </summary>
sealed class Tape
{
    const int Before = 1, After = 2;

    /// <summary>Bytes on the disk that are left to the player's saves and all else.</summary>
    const long Spared = 1_000_000_000;

    /// <summary>Without a name, so that the system clears it away however the program ends.</summary>
    static readonly SafeFileHandle? passing = Open();

    readonly SafeFileHandle? file;
    long start;

    /// <summary>Where the disk has no room for them.</summary>
    readonly short[]? inMemory;

    /// <param name="seamless">The end runs on into the beginning.</param>
    public Tape(ReadOnlySpan<float> side, bool seamless = false)
        : this(side, seamless, UserFolder.HasRoomToCache(Spared) ? passing : null) { }

    internal Tape(ReadOnlySpan<float> side, bool seamless, SafeFileHandle? file)
    {
        (Length, Peak, this.file) = (side.Length, PeakOf(side), file);
        if (!TryWrite(side, seamless))
            Fill(inMemory = new short[Size], side, 0, seamless);
    }

    public int Length { get; }

    /// <summary>The height of its loudest wave as it was made.</summary>
    public float Peak { get; }

    int Size => Before + Length + After;

    public static float PeakOf(ReadOnlySpan<float> side)
    {
        var peak = 1e-9f;
        foreach (var sample in side)
            peak = Math.Max(peak, Math.Abs(sample));
        return peak;
    }

    /// <summary>Copies what is heard around a place, from the sample before it on, as far as there is room.</summary>
    public void Read(int place, Span<short> room)
    {
        room = room[..Math.Min(room.Length, Size - place)];
        if (inMemory is not null)
        {
            inMemory.AsSpan(place, room.Length).CopyTo(room);
            return;
        }
        try
        {
            RandomAccess.Read(file!, MemoryMarshal.AsBytes(room), start + place * sizeof(short));
        }
        catch (IOException)
        {
            // The disk is gone, and this thread has all other sounds to play.
            room.Clear();
        }
    }

    bool TryWrite(ReadOnlySpan<float> side, bool seamless)
    {
        if (file is null)
            return false;
        try
        {
            // One tape after the other: so what the disk cuts short is the file's end, and can go.
            lock (file)
            {
                start = RandomAccess.GetLength(file);
                try
                {
                    Write(file, side, seamless);
                }
                catch (IOException)
                {
                    RandomAccess.SetLength(file, start);
                    throw;
                }
            }
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    void Write(SafeFileHandle file, ReadOnlySpan<float> side, bool seamless)
    {
        Span<short> room = stackalloc short[4096];
        for (var at = 0; at < Size; at += room.Length)
        {
            room = room[..Math.Min(room.Length, Size - at)];
            Fill(room, side, at, seamless);
            RandomAccess.Write(file, MemoryMarshal.AsBytes(room), start + at * sizeof(short));
        }
    }

    void Fill(Span<short> room, ReadOnlySpan<float> side, int from, bool seamless)
    {
        var scale = short.MaxValue / Peak;
        for (var i = 0; i < room.Length; i++)
        {
            var at = from + i - Before;
            if (seamless)
                at = (at + Length) % Length;
            room[i] = at >= 0 && at < Length ? (short)MathF.Round(side[at] * scale) : (short)0;
        }
    }

    static SafeFileHandle? Open()
    {
        try
        {
            var path = Path.Combine(Directory.CreateDirectory(UserFolder.CachePath).FullName, $"{Guid.NewGuid():N}.sounds");
            var file = File.OpenHandle(path, FileMode.CreateNew, FileAccess.ReadWrite, FileShare.Delete);
            File.Delete(path);
            return file;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
