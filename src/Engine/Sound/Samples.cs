using System.Runtime.InteropServices;
using System.Threading;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>Finished samples for both ears.</summary>
sealed class Samples
{
    /// <param name="seamless">The end runs on into the beginning.</param>
    public Samples(ReadOnlySpan<float> left, ReadOnlySpan<float> right, bool seamless = false)
    {
        Length = left.Length;
        Left = new Tape(left, seamless);
        Right = left == right ? Left : new Tape(right, seamless);
    }

    public Tape Left { get; }
    public Tape Right { get; }
    public int Length { get; }
    public bool Mono => Left == Right;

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
/// What one ear hears, sixteen bits a sample, with a few more at both ends so that reading between two samples needs no care at
/// the edges. All tapes lie in one passing file, since they take two hundred megabytes: only what is heard comes into memory.
/// </summary>
sealed class Tape
{
    const int Before = 1, After = 2;

    /// <summary>Bytes on the disk that are left to the player's saves and all else.</summary>
    const long Spared = 1_000_000_000;

    static long end;

    /// <summary>Without a name, so that the system clears it away however the program ends.</summary>
    static readonly SafeFileHandle? passing = Open();

    readonly SafeFileHandle? file;
    readonly long start;

    /// <summary>Where the disk has no room for them.</summary>
    readonly short[]? inMemory;

    public Tape(ReadOnlySpan<float> side, bool seamless) : this(side, seamless, passing) { }

    internal Tape(ReadOnlySpan<float> side, bool seamless, SafeFileHandle? file)
    {
        this.file = file;
        Length = Before + side.Length + After;
        start = Interlocked.Add(ref end, Length * sizeof(short)) - Length * sizeof(short);
        if (!TryWrite(side, seamless))
            Fill(inMemory = new short[Length], side, 0, seamless);
    }

    /// <summary>Of all samples, those at both ends too.</summary>
    public int Length { get; }

    /// <summary>Copies as many samples as there are and as have room.</summary>
    public void Read(int from, Span<short> room)
    {
        room = room[..Math.Min(room.Length, Length - from)];
        if (inMemory is not null)
        {
            inMemory.AsSpan(from, room.Length).CopyTo(room);
            return;
        }
        try
        {
            RandomAccess.Read(file!, MemoryMarshal.AsBytes(room), start + from * sizeof(short));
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
            Span<short> room = stackalloc short[4096];
            for (var at = 0; at < Length; at += room.Length)
            {
                room = room[..Math.Min(room.Length, Length - at)];
                Fill(room, side, at, seamless);
                RandomAccess.Write(file, MemoryMarshal.AsBytes(room), start + at * sizeof(short));
            }
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    static void Fill(Span<short> room, ReadOnlySpan<float> side, int from, bool seamless)
    {
        for (var i = 0; i < room.Length; i++)
        {
            var at = from + i - Before;
            if (seamless)
                at = (at + side.Length) % side.Length;
            room[i] = at >= 0 && at < side.Length ? (short)MathF.Round(Math.Clamp(side[at], -1, 1) * short.MaxValue) : (short)0;
        }
    }

    static SafeFileHandle? Open()
    {
        try
        {
            var folder = Directory.CreateDirectory(UserFolder.CachePath).FullName;
            if (new DriveInfo(folder).AvailableFreeSpace < Spared)
                return null;
            var path = Path.Combine(folder, $"{Guid.NewGuid():N}.sounds");
            var file = File.OpenHandle(path, FileMode.CreateNew, FileAccess.ReadWrite, FileShare.Delete);
            File.Delete(path);
            return file;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return null;
        }
    }
}
