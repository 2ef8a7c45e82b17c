namespace Engine;

/// <summary>The echo of a room: sound running in six loops of different lengths, then blurred.</summary>
sealed class Room(float seconds, int shift)
{
    readonly Line[] loops = [.. new[] { 1231, 1361, 1481, 1613, 1747, 1871 }.Select(length => new Line(length + shift, seconds))];
    readonly Line[] blurs = [.. new[] { 241, 373, 601 }.Select(length => new Line(length + shift, seconds))];

    public float Echo(float signal)
    {
        var echo = 0f;
        foreach (var loop in loops)
        {
            var heard = loop.Oldest;
            echo += heard;
            // Walls swallow high sounds first.
            loop.Dull += (heard - loop.Dull) * 0.6f;
            loop.Push(signal + loop.Dull * loop.Kept);
        }
        echo /= loops.Length;
        foreach (var blur in blurs)
        {
            var heard = blur.Oldest;
            var kept = echo + heard * 0.5f;
            blur.Push(kept);
            echo = heard - kept * 0.5f;
        }
        return echo;
    }

    sealed class Line(int length, float seconds)
    {
        /// <summary>What is left after one way round, so that a thousandth is left after so many seconds.</summary>
        public readonly float Kept = MathF.Pow(0.001f, length / (seconds * Mixer.Rate));

        public float Dull;
        readonly float[] samples = new float[length];
        int next;

        public float Oldest => samples[next];

        public void Push(float sample)
        {
            samples[next] = sample;
            next = next + 1 == samples.Length ? 0 : next + 1;
        }
    }
}
