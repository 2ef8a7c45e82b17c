public class MixerTests
{
    const float Pi = MathF.PI;

    readonly Mixer mixer = new() { Audible = true };

    [Theory]
    [InlineData(64)]
    [InlineData(1000)]
    [InlineData(48_000)]
    public void A_sound_ends_at_the_same_time_and_sounds_the_same_at_any_block_size(int block)
    {
        var ends = 0;
        var voice = mixer.Play(Tone(440, 0.5));
        voice.Pitch = 0.5f;
        voice.Ended = () => ends++;

        var heard = Listen(1.2, block)[Limiter.Ahead..];

        Assert.Equal(0.5, Math.Abs(heard[0].X), 0.001);
        Assert.All(heard, static sample => Assert.Equal(-sample.X, sample.Y));
        Assert.Equal(47_998, Array.FindLastIndex(heard, sample => sample != default), 2.0);
        mixer.Advance(0.999);
        Assert.True(voice.Playing);
        mixer.Advance(0.001);
        Assert.Equal((false, 1), (voice.Playing, ends));
    }

    [Fact]
    public void Without_a_device_a_sound_takes_its_time_and_is_never_made()
    {
        mixer.Audible = false;
        var ended = false;
        var clip = new AudioClip("speech", 2, MixGroup.Effects, () => throw new InvalidOperationException("made"));
        mixer.Play(clip).Ended = () => ended = true;
        for (var frame = 0; frame < 59; frame++)
        {
            mixer.Advance(1 / 30.0);
            mixer.Update();
        }
        Assert.False(ended);
        mixer.Advance(1 / 29.9);
        Assert.True(ended);
    }

    [Fact]
    public void A_loop_has_no_seam_and_changes_in_mid_sound_do_not_click()
    {
        var voice = mixer.Play(Tone(100, 0.25, seamless: true));
        voice.Loop = true;
        voice.Pitch = 1.1f;
        var heard = Listen(1, 480);

        voice.Volume = 0.2f;
        heard = [.. heard, .. Listen(0.1, 480)];
        mixer.Paused = true;
        heard = [.. heard, .. Listen(0.1, 480)];
        mixer.Paused = false;
        heard = [.. heard, .. Listen(0.1, 480)];
        voice.Position = 0.1234;
        heard = [.. heard, .. Listen(0.1, 480)];
        voice.LowPass = 300;
        heard = [.. heard, .. Listen(0.1, 480)];
        voice.Stop();
        heard = [.. heard, .. Listen(0.1, 480)];

        // A tone of 110 Hz moves by 1.5 % of its height a sample; a click by much more.
        var steepest = heard.Zip(heard.Skip(1)).Max(pair => Math.Abs(pair.Second.X - pair.First.X));
        Assert.InRange(steepest, 0.5f * 0.013f, 0.5f * 0.018f);
        Assert.Equal(default, heard[^1]);
    }

    [Fact]
    public void A_snapshot_arrives_in_real_time_on_top_of_the_players_volumes()
    {
        mixer.SetVolume(MixGroup.Music, 0.5f);
        var music = mixer.Play(new AudioClip("music", 60, MixGroup.Music, () => []));
        var door = mixer.Play(new AudioClip("door", 60, MixGroup.Effects, () => []));
        mixer.Paused = true;
        mixer.Blend(new Vector4(1, 0, 0.5f, 1), 2);

        Assert.Equal((0.5f, 1f), (mixer.Loudness(music).Left, mixer.Loudness(door).Left));
        mixer.Advance(1);
        Assert.Equal((0.25f, 0.75f), (mixer.Loudness(music).Left, mixer.Loudness(door).Left));
        mixer.Blend(new Vector4(1, 1, 1, 1), 0);
        Assert.Equal((0.5f, 1f), (mixer.Loudness(music).Left, mixer.Loudness(door).Left));
    }

    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, 1)]
    [InlineData(6.5f, 0.5f)]
    [InlineData(10, 0)]
    [InlineData(50, 0)]
    public void Distance_takes_a_sound_down_in_a_line(float metres, float loudness)
    {
        var voice = mixer.Play(Tone(440, 1));
        (voice.MinDistance, voice.MaxDistance) = (3, 10);
        mixer.Ear = new Vector3(5, 1, 5);
        voice.Place = mixer.Ear + new Vector3(0, 0, metres);
        Assert.Equal((loudness, loudness), mixer.Loudness(voice));
    }

    [Fact]
    public void East_is_on_the_right_for_who_looks_north_and_on_the_left_for_who_looks_south()
    {
        var voice = mixer.Play(Tone(440, 1));
        voice.Place = new Vector3(4, 0, 0);
        var (left, right) = mixer.Loudness(voice);
        Assert.True(right > 2 * left && left > 0);
        mixer.EarRight = Vector3.Transform(Vector3.UnitX, Quaternion.CreateFromYawPitchRoll(Pi, 0, 0));
        Assert.True(mixer.Loudness(voice).Left > 2 * left);
    }

    /// <summary>So are all events that the mix doesn't know, and those that end others.</summary>
    [Fact]
    public async Task An_event_without_a_sound_is_silent()
    {
        var nothing = new AudioClip("nothing", 0, MixGroup.Effects, static () => []);
        await nothing.Prepare();
        mixer.Play(nothing);
        Assert.All(Listen(0.1, 480), static sample => Assert.Equal(default, sample));
    }

    [Fact]
    public void Forty_loud_sounds_at_once_do_not_break_up()
    {
        for (var i = 0; i < 40; i++)
            mixer.Play(Tone(200 + i * 37, 1));
        var heard = Listen(1, 512).Select(sample => sample.X).ToArray();
        // A loudspeaker draws a curve through the samples, which goes higher than they do.
        var curve = Enumerable.Range(4, heard.Length - 8).Max(i => Math.Abs(Enumerable.Range(-4, 8).Sum(tap =>
            heard[i + tap] * MathF.Sin(Pi * (tap + 0.5f)) / (Pi * (tap + 0.5f)) * MathF.Cos(Pi * (tap + 0.5f) / 8))));
        Assert.InRange(curve, 0.8f, 1);
    }

    [Fact]
    public void Of_equal_signs_that_appear_at_once_the_nearest_is_heard()
    {
        var sign = Tone(100, 0.2);
        foreach (var volume in (float[])[0.3f, 0.8f, 0.5f])
            mixer.Play(sign).Volume = volume;
        Assert.Equal(0.4f, Listen(0.1, 480).Max(sample => sample.X), 0.001f);

        mixer.Play(sign).Volume = 0.8f;
        Assert.Equal(0.8f, Listen(0.05, 480).Max(sample => sample.X), 0.001f);
    }

    [Fact]
    public void A_piece_that_has_taken_over_at_the_bar_of_another_keeps_its_own_place_when_the_sound_card_changes()
    {
        // How high it is tells how far it has come.
        var rising = Enumerable.Range(0, 10 * Mixer.Rate).Select(i => i / (20f * Mixer.Rate)).ToArray();
        var piece = new AudioClip("piece", MixGroup.Music, new Samples(new Tape(rising)));
        var calm = mixer.Play(piece);
        Play(2);
        var alarm = mixer.Play(piece);
        alarm.JoinIn(calm);
        calm.Stop();
        Assert.Equal(0.2f, Play(2), 0.001f);

        mixer.TakeUp();
        Assert.Equal(0.25f, Play(1), 0.001f);

        float Play(double seconds)
        {
            var heard = Listen(seconds, 480);
            mixer.Advance(seconds);
            return heard[^1].X;
        }
    }

    [Fact]
    public void A_loop_may_take_its_time_to_come_and_to_go()
    {
        var wind = mixer.Play(Tone(1000, 0.1, seamless: true));
        (wind.Loop, wind.Fade) = (true, 1.2f);
        Assert.InRange(HeightAfter(0.1), 0.05f, 0.2f);
        Assert.InRange(HeightAfter(1.2), 0.45f, 0.5f);
        wind.Stop();
        Assert.InRange(HeightAfter(0.1), 0.3f, 0.45f);
        Assert.InRange(HeightAfter(1.2), 0, 0.05f);

        float HeightAfter(double seconds) => Listen(seconds, 480)[^100..].Max(sample => sample.X);
    }

    /// <summary>What a device hears while the frames stand still.</summary>
    Vector2[] Listen(double seconds, int block)
    {
        mixer.Update();
        var heard = new List<Vector2>();
        var buffer = new float[block * 2];
        while (heard.Count < seconds * Mixer.Rate)
        {
            mixer.Mix(buffer);
            for (var i = 0; i < buffer.Length; i += 2)
                heard.Add(new Vector2(buffer[i], buffer[i + 1]));
        }
        return [.. heard];
    }

    static AudioClip Tone(float pitch, double seconds, bool seamless = false)
    {
        var side = new float[(int)(seconds * Mixer.Rate)];
        for (var i = 0; i < side.Length; i++)
            side[i] = 0.5f * MathF.Cos(2 * Pi * pitch * i / Mixer.Rate);
        var other = Array.ConvertAll(side, static sample => -sample);
        return new AudioClip("tone", MixGroup.Effects, new Samples(new Tape(side, seamless), new Tape(other, seamless)));
    }
}
