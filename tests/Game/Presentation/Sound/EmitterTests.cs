using static Sounds;
using static TileVisibilityState;

public sealed class EmitterTests : IDisposable
{
    readonly DrawnLevel level = new(Arena.Room);
    readonly TileFogOfWar fog;

    public EmitterTests() => (fog = level[1, 1].tile.tileFOW!).fowState = Visible;

    public void Dispose() => level.Dispose();

    static AudioLibrary Hum()
    {
        var hum = Library("rooms/Tank");
        hum.loopSound = AudioLibrary.LoopType.Yes;
        return hum;
    }

    AudioPlayer Player()
    {
        var player = level.Place<AudioPlayer>(1, 1);
        (player.library, player.loop) = (Hum(), true);
        return player;
    }

    EnvironmentAudio Emitter() => Script.Make<EnvironmentAudio>(emitter =>
        (emitter.audioLib, emitter.parentObject, emitter.playOnAwake) = (Hum(), fog.Object, true));

    [Theory]
    [InlineData(Visible, false, 1)]
    [InlineData(Shroud, false, 0.5f)]
    [InlineData(Shroud, true, 1)]
    [InlineData(Blackout, false, 0)]
    [InlineData(Blackout, true, 1)]
    [InlineData(Purge, false, 1)]
    public void A_hum_begins_as_loud_as_its_fog_allows_and_stays_so(TileVisibilityState state, bool ignoresFog, float volume)
    {
        var player = Player();
        (fog.fowState, player.ignoreShroud, player.ignoreBlackout, player.smoothVolumeTransition) = (state, ignoresFog, ignoresFog, false);

        player.PlaySource();
        Assert.Equal(volume, player.audSource!.Volume);
        level.Frames(2);

        Assert.Equal((volume, volume == 0.5f), (player.audSource.Volume, player.audSource.Get<LowPassFilter>()!.enabled));
    }

    [Fact]
    public void Left_in_the_fog_it_dulls_at_once_and_softens_after_its_delay()
    {
        var player = Player();
        player.transitionDelay = 1;
        player.PlaySource();
        player.PlaySource();
        level.Frames(1);
        var source = Assert.Single(Playing("rooms/Tank"));

        fog.fowState = Shroud;
        level.Run.Seconds(1);
        Assert.Equal((1, true), (source.Volume, source.Get<LowPassFilter>()!.enabled));
        level.Run.Seconds(1);
        Assert.Equal(0.75f, source.Volume, 0.02f);
        level.Run.Seconds(2);
        Assert.Equal(0.5f, source.Volume);
    }

    [Fact]
    public void A_known_hum_sinks_to_a_quarter_and_a_destroyed_one_is_silent_for_good()
    {
        var emitter = Emitter();
        emitter.fadeSound = true;
        var source = emitter.audSource!;

        level.Run.Seconds(9.9f);
        Assert.Equal(1, source.Volume);
        level.Run.Seconds(11);
        Assert.Equal(0.25f, source.Volume, 0.001f);
        fog.fowState = Shroud;
        level.Run.Seconds(1);
        Assert.Equal((0.125f, true), (source.Volume, source.Get<LowPassFilter>()!.enabled));

        emitter.state = EnvironmentAudio.State.Destroyed;
        level.Frames(1);
        emitter.PlaySource();
        Assert.Empty(Playing("rooms/Tank"));
    }

    [Fact]
    public void Drops_follow_each_other_with_a_rest_between()
    {
        var player = level.Place<AudioPlayer>(1, 1);
        (player.library, player.playThroughLibrary, player.waitTime) = (Library("rooms/Drip"), true, 2);
        level.Run.Until(() => player.audSource.Alive());
        level.Run.Until(() => !player.audSource.Alive());

        level.Run.Seconds(1.9f);
        Assert.False(player.audSource.Alive());
        level.Run.Seconds(0.2f);
        Assert.Single(Playing("rooms/Drip"));
    }

    [Fact]
    public void A_load_begins_a_hum_anew_and_no_single_sound()
    {
        var (hum, strike) = (Player(), level.Place<AudioPlayer>(1, 1));
        strike.library = Library("weapons/Baton");
        hum.PlaySource();
        strike.PlaySource();
        Assert.Equal((true, false), (hum.isPlaying, strike.isPlaying));
    }

    [Fact]
    public void Copies_of_a_loop_begin_at_different_times()
    {
        var sources = Enumerable.Range(0, 2).Select(_ => new SceneObject("Loop").Add<AudioSource>()).ToList();
        foreach (var source in sources)
        {
            (source.Clip, source.Loop) = (Clip("rooms/Tank"), true);
            source.Object.Add<PlayDelayed>();
        }

        level.Run.Seconds(6.1f);

        Assert.All(sources, source => Assert.True(source.Position > 0));
        Assert.NotEqual(sources[0].Position, sources[1].Position, 0.05);
    }
}
