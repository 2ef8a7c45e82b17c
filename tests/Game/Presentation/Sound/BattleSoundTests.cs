using System.Text.RegularExpressions;
using static Sounds;

public sealed class BattleSoundTests
{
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
    public void Who_lives_in_the_hive_makes_no_entrance_when_it_opens()
    {
        using var run = new TestRun(LoadLevel.MenuScene);
        var frames = 0;
        run.UntilBack(() =>
        {
            Assert.DoesNotContain(Clip("alien/Hatch"), Voices);
            return PlayerState.Instance.IsInitialized && ++frames > 60;
        });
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

    [Fact]
    public void A_guard_who_is_watched_for_long_hums_or_coughs()
    {
        using var run = Raid.Begin("Level_1_Mission01");
        run.Until(() => Playing("chatter/Hum").Count + Playing("chatter/Cough").Count > 0, seconds: 100);
    }

    [Theory]
    [InlineData("LowGuard")]
    [InlineData("Civilian")]
    public void Nobody_makes_two_sounds_with_one_throat(string kind)
    {
        using var run = Raid.Begin("Level_Outpost");
        var human = Raid.Garrison.First(one => one.HasLabel(kind));
        var cries = Content.In("sounds/guard").Select(Content.Get<AudioClip>).ToList();
        human.movement.TeleportUnit(At(4, 3).Transform);
        run.Frames(2);

        Assert.Equal([Clip("guard/Alerted")], CriesAfter(() => human.unit!.BecomeAlert()));
        run.UntilOrdersAreTaken();
        Assert.Equal([Clip("guard/Death")], CriesAfter(() => human.Kill()));

        IEnumerable<AudioClip?> CriesAfter(Action deed)
        {
            var heard = new HashSet<AudioSource>();
            deed();
            for (var frame = 0; frame < 60; frame++)
            {
                run.Frames(1);
                heard.UnionWith(Scenes.All<AudioSource>().Where(source => source.Playing && cries.Contains(source.Clip!)
                    && Vector3.Distance(source.Transform.Position, human.Transform.Position) < 0.5f));
            }
            return heard.Select(source => source.Clip);
        }
    }

    [Fact]
    public void A_shuffled_library_plays_all_before_any_again_and_leaves_the_luck_alone()
    {
        using var run = new TestRun();
        var library = Library("steps/Wood", "steps/Metal", "steps/Glass", "steps/Stone");
        library.libraryType = AudioLibrary.LibraryType.Shuffle;
        var luck = Chance.State;

        var rounds = Enumerable.Range(0, 20).Select(_ => library.PlayClip(Vector3.Zero)!.Clip!.Name).Chunk(4).ToList();

        Assert.All(rounds, round => Assert.Equal(4, round.Distinct().Count()));
        Assert.True(rounds.DistinctBy(round => string.Concat(round)).Count() > 1);
        Assert.Equal(luck, Chance.State);
    }

    [Theory]
    [InlineData(0, false, false, 1)]
    [InlineData(0, true, true, 1)]
    [InlineData(3, false, true, 3)]
    public void A_sound_goes_with_the_speed_of_the_game(float speed, bool playDuringPause, bool isHeard, float pitch)
    {
        using var run = new TestRun();
        var library = Library("weapons/Explosion");
        (library.playDuringPause, Time.Scale) = (playDuringPause, speed);

        var source = library.PlayClip(Vector3.Zero)!;
        run.Frames(2);

        Assert.Equal((isHeard, pitch), (source.Playing, source.Pitch));
    }

    [Fact]
    public void A_name_stops_the_latest_sound_also_after_an_earlier_one_was_cleared_away()
    {
        using var run = new TestRun();
        var (sounds, library) = (new SceneObject("Manager").Add<SFXAudioManager>(), Library("steps/Wood", "weapons/Explosion"));
        var (first, second) = (library.PlayClip(Vector3.Zero)!, library.PlayClip(Vector3.Zero)!);
        run.Until(() => !first.Alive(), seconds: 1);
        Assert.True(second.Playing);

        sounds.StopSFX(library.name);

        Assert.False(second.Playing);
    }

    [Theory]
    [InlineData("Run Heavy", "Run, Heavy", true)]
    [InlineData("Run Heavy", "Run", false)]
    [InlineData("Run", "", false)]
    [InlineData("Run", "run", false)]
    public void A_step_with_tags_needs_them_all(string wanted, string brought, bool fits)
    {
        using var arena = new Arena();
        var steps = arena.Put<FootstepManager>(0, 0);
        var floor = arena[1, 1].tile.tileMaterial = TileMaterials.Materials.Glass;
        steps.Footsteps =
        [
            new() { material = TileMaterials.Materials.Wood, audioLibrary = Library("steps/Wood") },
            new() { material = floor, restriction = [.. wanted.Split(' ')], audioLibrary = Library("steps/Heavy") },
            new() { material = floor, audioLibrary = Library("steps/Glass") },
        ];

        steps.DoFootstep(Scenes.All<Room>().First(), new(1, 0, 1), brought);

        Assert.Equal([Clip(fits ? "steps/Heavy" : "steps/Glass")], Voices);
    }

    [Theory]
    [InlineData("Metal", "steps/Metal")]
    [InlineData("Moss", "steps/Stone")]
    public void A_step_as_an_event_sounds_like_the_surface_below(string surface, string heard)
    {
        using var run = new TestRun();
        var floor = new SceneObject("Floor");
        floor.Transform.Position = new(0, -0.5f, 0);
        floor.Add<BoxCollider>();
        floor.Add<SoundMaterial>().material = surface;
        var feet = new SceneObject("Feet").Add<FootstepAudio>();
        (feet.materialChecker, feet.FootstepEvent) = (feet.Object.Add<MaterialChecker>(), new("Play_Footstep"));

        feet.PlayFootstepAudio();

        Assert.Equal([Clip(heard)], Voices);
    }

    [Fact]
    public void A_figure_plays_the_event_of_a_misspelt_operation_or_what_it_has_in_its_place()
    {
        using var run = new TestRun();
        var figure = new SceneObject("Figure").Add<Audio_AnimationEvents>();
        figure.replacements.Add(new() { operation = "Play_PLYR_Grunt_Bite", soundEvent = new("Play_Door_Open") });

        figure.Play_PLYR_Golliath_Death();
        figure.Play_PLYR_Grunt_Bite();

        Assert.Equal([(Clip("alien/Death"), 0.6f), (Clip("doors/Open"), 1)], Sound.Mixer.Voices.Select(voice => (voice.Clip, voice.Pitch)));
    }

    [Theory]
    [InlineData("Level_0_Training", 0, 2, 8, 2)]
    [InlineData("Level_Outpost", 13, 4, 3, 7)]
    [InlineData("Level_1_Mission01", 9, 7, 15, 7)]
    [InlineData("Level_Cableway", 18, 9, 16, 2)]
    public void The_wind_blows_where_an_alien_is_chosen_near_the_open_and_does_not_follow_into_the_menus(
        string level, float windyX, float windyZ, float calmX, float calmZ)
    {
        using var run = new TestRun(level);
        var wind = Clip("rooms/Wind");
        foreach (var heading in (int[])[0, 90, 180, 270])
        {
            LookAtPointCam.Instance.TargetAngle = heading;
            LookAt(calmX, calmZ);
            Assert.DoesNotContain(wind, Voices);
            LookAt(windyX, windyZ);
            Assert.Contains(wind, Voices);
        }
        run.Open("MainMenu");
        run.Frames(2);
        Assert.DoesNotContain(wind, Voices);

        void LookAt(float x, float z)
        {
            CycleUnitsCam.Instance.PanCameraToPointTime(new(x, 0, z));
            run.Seconds(3);
        }
    }

    [Theory]
    [InlineData("Turn")]
    [InlineData("Attack")]
    public void The_motors_of_a_walking_machine_are_heard(string state)
    {
        using var ground = new ProvingGround();
        ground.Dummy("ArmouredGuard", 3, 2).Below<Animator>()!.Play(state);
        ground.Run.Until(() => Voices.Contains(Clip("guard/Servo")), seconds: 3);
    }

    [Fact]
    public void A_boss_dies_with_one_blast()
    {
        using var ground = new ProvingGround();
        ground.Dummy("Boss", 3, 2).Kill();
        ground.Run.Until(() => Voices.Contains(Clip("weapons/Explosion")), seconds: 8);
        Assert.Single(Voices, Clip("weapons/Explosion"));
    }

    [Fact]
    public void Every_event_that_content_names_has_a_line_in_the_mix()
    {
        using var run = new TestRun();
        var (mix, figure) = (Content.Get<SoundTable>("mix/Mix"), new SceneObject("Figure").Add<Audio_AnimationEvents>());
        var unknown = new List<string>();
        Log.Written += Note;
        foreach (var file in Directory.EnumerateFiles(Content.Folder, "*.*ml", SearchOption.AllDirectories))
            foreach (Match name in Regex.Matches(File.ReadAllText(file), @"(call: )?\b(Play_\w+)\b(?![*:])"))
                if (name.Groups[1].Success)
                    (typeof(Audio_AnimationEvents).GetMethod(name.Groups[2].Value) ?? throw new MissingMethodException(name.Value)).Invoke(figure, null);
                else if (mix.Find(name.Value) is null)
                    unknown.Add(name.Value);
        Log.Written -= Note;

        Assert.Empty(unknown);

        void Note(LogKind _, string line) => unknown.Add(line);
    }
}
