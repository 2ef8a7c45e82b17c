public sealed class SoundTests
{
    [Fact]
    public void A_source_plays_from_its_object_while_that_is_there()
    {
        using var run = new TestRun();
        var ears = new SceneObject("Camera").Add<AudioListener>();
        ears.Transform.Position = new Vector3(0, 0, -2);
        var source = Source("Radio", "sounds/doors/Open");
        source.Transform.Position = new Vector3(0, 0, 4);
        run.Frames(1);
        Assert.Equal(0.5f, Loudness(source));

        ears.Transform.Position = new Vector3(0, 0, 4);
        source.Volume = 0.25f;
        run.Frames(1);
        Assert.Equal(0.25f, Loudness(source));

        source.Object.SetActive(false);
        Assert.False(source.Playing);
        source.Object.SetActive(true);
        Assert.True(source.Playing && source.Position == 0);
    }

    [Fact]
    public void A_pause_holds_what_does_not_ignore_it_and_game_time_holds_nothing()
    {
        using var run = new TestRun();
        var voice = Source("Guard", "sounds/doors/Open");
        var music = Source("Music", "sounds/doors/Open");
        music.IgnoresPause = true;
        Time.Scale = 0;
        run.Seconds(0.5f);
        Sound.Paused = true;
        run.Seconds(0.25f);
        Assert.Equal((0.5, 0.75), (voice.Position, music.Position), Near);
        Sound.Paused = false;
        run.Seconds(0.5f);
        Assert.True(voice.Playing && !music.Playing);
    }

    [Theory]
    [InlineData("Play_Door_Open", 1.1f)]
    [InlineData("Play_Nothing_That_Exists", 0)]
    [InlineData("Stop_Door_Open", 0)]
    public void Whoever_waits_for_an_event_goes_on_when_it_ends_and_never_before_it_has_its_id(string name, float seconds)
    {
        using var run = new TestRun();
        var door = new SceneObject("Door");
        List<uint> ended = [];
        var id = Sound.Post(name, door, ended.Add);
        Assert.Empty(ended);
        run.Seconds(Math.Max(0, seconds - 0.1f));
        Assert.Empty(ended);
        run.Seconds(0.2f);
        Assert.Equal([id], ended);
    }

    [Fact]
    public void A_sound_outlives_its_object_and_not_its_scene()
    {
        using var run = new TestRun();
        var guard = new SceneObject("Guard");
        List<uint> ended = [];
        var cry = Sound.Post("Play_Door_Open", guard, ended.Add);
        guard.Destroy();
        run.Frames(2);
        Assert.Empty(ended);

        Scenes.Load("Language");
        run.Frames(2);

        Assert.Equal([cry], ended);
    }

    [Fact]
    public void A_stop_ends_the_event_of_its_name_on_that_object_only()
    {
        using var run = new TestRun();
        SceneObject left = new("Left"), right = new("Right");
        List<uint> ended = [];
        var stopped = Sound.Post("Play_Door_Open", left, ended.Add);
        Sound.Post("Play_Door_Open", right, ended.Add);
        Sound.Post("Play_Door_Close", left, ended.Add);
        Sound.Post("Stop_Door_Open", left);
        run.Frames(2);
        Assert.Equal([stopped], ended);
    }

    [Theory]
    [InlineData("Play_PLYR_Grunt_Death", "Death", 1f)]
    [InlineData("Play_PLYR_Goliath_Death", "Death", 0.6f)]
    [InlineData("Play_NPC_RocketGuy_Alterted", "Alerted", 1f)]
    [InlineData("Play_NPC_Human_Death_Plop", "Heavy", 1f)]
    [InlineData("Play_Door", null, 1f)]
    public void An_event_takes_the_first_line_that_fits(string name, string? clip, float pitch)
    {
        var entry = Content.Get<SoundTable>("mix/Mix").Find(name);
        Assert.Equal((clip, pitch), (entry?.Clip?.Name, entry?.Pitch ?? 1));
    }

    static bool Near((double, double) a, (double, double) b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 1e-3;

    static float Loudness(AudioSource source) => Sound.Mixer.Loudness(source.Voice!).Left;

    static AudioSource Source(string name, string clip)
    {
        var source = new SceneObject(name).Add<AudioSource>();
        source.Clip = Content.Get<AudioClip>(clip);
        (source.InSpace, source.MinDistance, source.MaxDistance) = (true, 2, 10);
        source.Play();
        return source;
    }
}
