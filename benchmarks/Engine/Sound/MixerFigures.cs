/// <summary>
/// Times how long the mixer takes for 20 ms of stereo sound from 32 looping voices. Mixer and
/// voices are set up once, while the figure is asked for, so successive runs mix on from where the
/// last one stopped.
/// </summary>
static class MixerFigures
{
    public static IEnumerable<Figure> Figures
    {
        get
        {
            var mixer = new Mixer { Audible = true };
            var side = new float[Mixer.Rate];
            for (var i = 0; i < side.Length; i++)
                side[i] = MathF.Sin(i * 0.05f) * 0.1f;
            var clip = new AudioClip("tone", MixGroup.Effects, new Samples(new Tape(side, seamless: true)));
            for (var i = 0; i < 32; i++)
            {
                var voice = mixer.Play(clip);
                (voice.Loop, voice.Pitch, voice.Place, voice.LowPass) = (true, 1.1f, new Vector3(i - 16, 0, 5), i % 2 == 0 ? 3000 : 20_000);
            }
            mixer.Update();
            // A fiftieth of a second, with two values for each moment.
            var stereo = new float[Mixer.Rate / 50 * 2];
            yield return new Figure("Mixing 20 ms of 32 sounds", TimeSpan.FromMilliseconds(2), () => mixer.Mix(stereo));
        }
    }
}
