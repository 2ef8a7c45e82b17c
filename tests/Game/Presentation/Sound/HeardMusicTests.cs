using System.Collections.Concurrent;
using System.Threading;
using Game;

/// <summary>Pieces whose samples tell their own place, and a device that plays on whatever the frames do.</summary>
public sealed class HeardMusicTests : IDisposable
{
    const int length = 8;

    readonly TestRun run = new();
    readonly List<float> heard = [];
    readonly LevelAudio level;

    public HeardMusicTests()
    {
        Sound.Mixer.Audible = true;
        var managers = new SceneObject("Managers");
        managers.Add<SFXAudioManager>();
        managers.Add<BackgroundMusicManager>();
        level = managers.Add<LevelAudio>();
    }

    public void Dispose()
    {
        Sound.Mixer.Audible = false;
        run.Dispose();
    }

    [Fact]
    public void The_next_piece_follows_without_a_hole_though_a_frame_took_three_seconds()
    {
        Begin(Piece("First", loops: false));
        level.AddToQueue(Piece("Second"));
        Play(1, frames: 60);
        Play(3, frames: 1);
        Play(10, frames: 600);
        Assert.InRange(heard.Skip(Limiter.Ahead + 10).Count(static sample => sample == 0), 0, 0.1f * Mixer.Rate);
    }

    [Fact]
    public void A_cross_fade_goes_on_at_the_bar_that_is_heard_though_frames_are_long()
    {
        Begin(Piece("Sneak"));
        Play(1, frames: 60);
        Play(3, frames: 1);
        var before = Place;
        level.CrossFadeAtTime(Piece("Alarm"));
        Play(2, frames: 8);
        Assert.Equal(before + 2, Place, 0.002f);
    }

    [Fact]
    public void A_piece_that_is_made_late_begins_with_its_beginning()
    {
        using var isMade = new ManualResetEventSlim();
        var samples = Ramp();
        var clip = new AudioClip("Late", length, MixGroup.Music, () =>
        {
            isMade.Wait();
            return [samples];
        });
        Begin(Piece("Late", clip));
        Play(2, frames: 120);
        Assert.All(heard, static sample => Assert.Equal(0, sample));

        isMade.Set();
        run.UntilBack(() => clip.Prepare().IsCompleted);
        Play(1, frames: 60);
        Assert.Equal(1, Place, 0.05f);
    }

    [Fact]
    public void What_plays_is_made_at_once_and_what_may_play_later_one_after_the_other()
    {
        using var areMade = new ManualResetEventSlim();
        var begun = new ConcurrentQueue<string>();
        var samples = Ramp();
        Sound.Prepare(Long("Boss"));
        Sound.Prepare(Long("Alarm"));
        Play(0.1f, frames: 6);
        Begin(Piece("Sneak", Long("Sneak")));
        run.UntilBack(() => begun.Count > 1);
        Assert.Equal(["Boss", "Sneak"], begun.Order());

        areMade.Set();
        run.UntilBack(() => begun.Count > 2);

        AudioClip Long(string name) => new(name, 60, MixGroup.Music, () =>
        {
            begun.Enqueue(name);
            areMade.Wait();
            return [samples];
        });
    }

    /// <summary>Seconds into the piece that is heard now.</summary>
    float Place => heard[^1] * 2 * length;

    static void Begin(AudioLibrary piece) => BackgroundMusicManager.Instance!.StartBGM(piece, 0, 1);

    static AudioLibrary Piece(string name, AudioClip? clip = null, bool loops = true)
    {
        var piece = new SceneObject(name).Add<AudioLibrary>();
        (piece.name, piece.musicSFX, piece.is3D) = (name, AudioLibrary.MusicSFX.Music, false);
        piece.clips = [clip ?? new AudioClip(name, MixGroup.Music, Ramp())];
        piece.loopSound = loops ? AudioLibrary.LoopType.Yes : AudioLibrary.LoopType.No;
        return piece;
    }

    static Samples Ramp()
    {
        var side = Enumerable.Range(1, length * Mixer.Rate).Select(static i => 0.5f * i / (length * Mixer.Rate)).ToArray();
        return new Samples(new Tape(side));
    }

    void Play(float seconds, int frames)
    {
        var buffer = new float[(int)(seconds / frames * Mixer.Rate) * 2];
        for (; frames > 0; frames--)
        {
            Loop.Frame(buffer.Length / 2f / Mixer.Rate);
            Sound.Mixer.Mix(buffer);
            heard.AddRange(buffer.Where(static (_, at) => at % 2 == 0));
        }
    }
}
