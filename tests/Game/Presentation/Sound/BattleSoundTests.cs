public sealed class BattleSoundTests
{
    static AudioLibrary Library(params string[] clips)
    {
        var library = new SceneObject("Sounds").Add<AudioLibrary>();
        library.clips = [.. clips.Select(clip => Content.Get<AudioClip>($"sounds/{clip}"))];
        return library;
    }

    [Fact]
    public void Clips_take_turns_and_leave_nothing_behind()
    {
        using var run = new TestRun();
        var library = Library("steps/Wood", "steps/Metal");

        var played = Enumerable.Range(0, 3).Select(_ => library.PlayClip(Vector3.One)!).ToList();

        Assert.Equal([library.clips[0], library.clips[1], library.clips[0]], played.Select(source => source.Clip));
        Assert.All(played, source => Assert.True(source.Playing));
        run.Until(() => played.Living().Count == 0, seconds: 2);
        Assert.Null(Library().PlayClip(Vector3.One));
    }

    [Fact]
    public void A_unit_is_cut_short_and_its_neighbour_is_not()
    {
        using var run = new TestRun();
        var sounds = new SceneObject("Manager").Add<SFXAudioManager>();
        var (first, second) = (Cry(), Cry());

        sounds.StopSFX(first.Unit);

        Assert.Equal((false, true), (first.Voice.Playing, second.Voice.Playing));

        (Entity Unit, AudioSource Voice) Cry()
        {
            var (unit, library) = (new SceneObject("Someone").Add<Entity>(), Library("guard/Hurt"));
            var voice = library.PlayClip(Vector3.Zero)!;
            sounds.AddNewSFX(unit, voice);
            return (unit, voice);
        }
    }

    [Fact]
    public void A_walk_in_a_battle_is_heard_from_where_the_player_looks()
    {
        using var run = new TestRun("Level_Outpost");
        var unit = LifeformManager.Instance.Matriarch!;
        var claws = Content.Get<AudioClip>("sounds/steps/Claws");
        run.Seconds(1);

        unit.entAudio!.DoFootstep("Crawl");

        var step = Assert.Single(Scenes.All<AudioSource>(), source => source.Clip == claws);
        Assert.True(step.Playing && step.Volume > 0);
        var ears = Assert.Single(Scenes.All<AudioListener>());
        Assert.InRange(Vector3.Distance(step.Transform.Position, ears.Transform.Position), 0, step.MaxDistance / 2);
    }
}
