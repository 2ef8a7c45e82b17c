using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Room to work out a sound in. It goes back to the system at once: a piece of music takes 25 megabytes, which as garbage
/// would stay for minutes.
/// </summary>
readonly unsafe ref struct Workspace(int length)
{
    readonly float* first = (float*)NativeMemory.AllocZeroed((nuint)length, sizeof(float));

    public Span<float> All => new(first, length);

    public void Dispose() => NativeMemory.Free(first);
}
