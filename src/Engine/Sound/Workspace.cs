using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Room to work out a sound in. It goes back to the system at once: a piece of music takes 25 megabytes, which as garbage
/// would stay for minutes.
/// </summary>
readonly unsafe ref struct Workspace(int length)
{
    /// <summary>
    /// Linux's C library gives back at once only what was larger than 32 megabytes, and keeps the rest for later. What nobody
    /// writes to takes no memory.
    /// </summary>
    const int Large = (33 << 20) / sizeof(float);

    const int Long = 5 * Mixer.Rate;

    readonly float* first = (float*)NativeMemory.AllocZeroed((nuint)(length > Long ? Math.Max(length, Large) : length), sizeof(float));

    public Span<float> All => new(first, length);

    public void Dispose() => NativeMemory.Free(first);
}
