using Game;
using static GameOverAction;
using static Sounds;

public sealed class MusicTests
{
    static BackgroundMusicManager Player => BackgroundMusicManager.Instance!;

    static LevelAudio Level()
    {
        var managers = new SceneObject("Managers");
        managers.Add<SFXAudioManager>();
        managers.Add<BackgroundMusicManager>();
        return managers.Add<LevelAudio>();
    }

    static AudioLibrary Piece(string name, bool loops = true)
    {
        var piece = Library($"music/{name}");
        (piece.musicSFX, piece.volume) = (AudioLibrary.MusicSFX.Music, 0.8f);
        piece.loopSound = loops ? AudioLibrary.LoopType.Yes : AudioLibrary.LoopType.No;
        return piece;
    }

    [Fact]
    public void A_change_takes_a_second_out_and_a_second_in_and_forgets_the_queue()
    {
        using var run = new TestRun();
        var level = Level();
        Player.StartBGM(Piece("Sneak"), 0, 1);
        level.AddToQueue(Piece("Menu"));
        var old = Player.CurrentMusicAudSource!;

        level.ChangeMusic(Piece("Sneak"));
        run.Seconds(0.5f);
        Assert.Equal(0.8f, old.Volume);
        level.ChangeMusic(Piece("Boss"));
        run.Seconds(0.5f);
        Assert.Equal(0.4f, old.Volume, 0.03f);
        run.Seconds(1);

        Assert.False(old.Alive());
        Assert.Equal(0.4f, Assert.Single(Playing("music/Boss")).Volume, 0.03f);
        Assert.Null(Player.NextInQueue);
    }

    [Fact]
    public void A_cross_fade_keeps_the_beat_and_leaves_nothing_behind_even_in_the_middle_of_the_opening()
    {
        using var run = new TestRun();
        var level = Level();
        level.CrossFadeAtTime(Piece("Sneak"));
        Player.StopBGM(true);
        Player.StartBGM(Piece("Sneak"));
        run.Seconds(2);
        var old = Player.CurrentMusicAudSource!;
        Time.Scale = 4;

        level.CrossFadeAtTime(Piece("Alarm"));
        run.Frames(5);
        Assert.Equal(old.Position, Player.CurrentMusicAudSource!.Position, 0.001);
        run.Seconds(0.3f);

        Assert.False(old.Alive());
        Assert.Equal(0.8f, Assert.Single(Playing("music/Alarm")).Volume);
    }

    [Fact]
    public void A_piece_plays_to_its_end_in_a_hurried_battle_and_beside_an_effect_of_its_name_and_then_hands_over()
    {
        using var run = new TestRun();
        var (level, first, effect) = (Level(), Piece("Victory", loops: false), Library("steps/Wood"));
        effect.name = first.name;
        Player.StartBGM(first, 0, 1);
        level.AddToQueue(Piece("Defeat", loops: false));
        effect.PlayClip(Vector3.Zero);
        Time.Scale = 5;

        run.Seconds((float)first.clips[0].Length - 0.1f);
        Assert.Single(Playing("music/Victory"));
        run.Seconds(0.2f);
        Assert.Equal(0.8f, Assert.Single(Playing("music/Defeat")).Volume);
        run.Seconds(10);

        Assert.Equal(["No audio library found in music queue"], run.TakeErrors());
        Assert.Empty(Scenes.All<AudioSource>());
    }

    [Fact]
    public void A_level_waits_its_turn_behind_a_piece_that_plays_and_starts_each_loop_once()
    {
        using var run = new TestRun();
        var (level, air) = (Level(), Piece("Menu"));
        (level.playDefaultOnStart, level.backgroundMusicLibrary, level.ambiences) = (false, Piece("Sneak"), [air]);
        Player.StartBGM(Piece("Boss"), 0, 1);

        level.PlayDefaultAudio();
        level.PlayAmbience(air);

        Assert.Equal(("music/Boss", "music/Sneak"), (Player.CurrentSongNameRef, Player.NextInQueue!.name));
        Assert.Single(Playing("music/Menu"));
        level.StopAmbience(air);
        Assert.Empty(Playing("music/Menu"));
    }

    [Theory]
    [InlineData(GameOverReason.Win, "music/Victory")]
    [InlineData(GameOverReason.Lose, "music/Defeat")]
    public void Under_an_end_screen_no_alarm_goes_on_and_none_begins(GameOverReason reason, string tune)
    {
        using var run = Raid.Begin("Level_Outpost");
        Alarm();
        run.Seconds(0.5f);

        Script.Make<GameOverAction>(it => it.reason = reason).DoAction();
        run.Frames(2);
        Assert.Single(Playing(tune));
        Alarm();
        run.Seconds(1.5f);

        Assert.Equal([0, 0], ((string[])["music/Sneak", "music/Alarm"]).Select(piece => Playing(piece).Count));
        Assert.InRange(Sound.Mixer.Loudness(Sound.Mixer.Play(Clip("alarms/Siren"))).Left, 0, 0.2f);
    }

    [Fact]
    public void A_discovery_strikes_in_its_own_frame_once_for_each_alarm()
    {
        using var run = Raid.Begin("Level_Outpost");
        Alarm();
        Alarm();
        Assert.Single(Playing("alarms/Spotted"));
        run.Seconds(3);
        Alarm();
        Assert.Empty(Playing("alarms/Spotted"));

        run.EndTurn();
        Alarm();
        Assert.Single(Playing("alarms/Spotted"));
    }

    static void Alarm() => Script.Bus.onAlertStateChange.Raise(
        Raid.Garrison.First(human => human.HasLabel("LowGuard")), Unit.AlertState.Calm, Unit.AlertState.Alert);

    [Fact]
    public void The_menus_share_one_piece_until_a_battle_has_its_own()
    {
        using var run = new TestRun("MainMenu");
        run.Seconds(2);
        run.Open("CampaignMenu");
        run.Seconds(1);
        Assert.Equal(3, Assert.Single(Playing("music/Menu")).Position, 0.1);

        run.Open("Level_Outpost");
        run.Seconds(3);
        Assert.Empty(Playing("music/Menu"));
    }

    [Fact]
    public void Behind_the_loading_screen_the_menus_piece_goes_on_and_the_battles_waits_at_its_beginning()
    {
        using var run = new TestRun("MainMenu");
        LoadLevel.Enter("Level_Outpost");
        run.UntilBack(() => Player.OrNone()?.CurrentSong.Alive() == true);
        run.UntilBack(() =>
        {
            Assert.Single(Playing("music/Menu"));
            Assert.InRange(Player.CurrentMusicAudSource!.Position, 0, 0.05);
            return !Menus.IsIn("Loading");
        });
        run.Seconds(3);
        Assert.Equal(3, Player.CurrentMusicAudSource!.Position, 0.1);
        Assert.Empty(Playing("music/Menu"));
    }

    /// <summary>So it is where the humans' first turn was over within a second.</summary>
    [Fact]
    public void A_battle_that_is_saved_while_one_piece_gives_way_goes_on_with_the_next()
    {
        var run = Raid.Begin(Tarnwick.Saving.SaveManager.HordeScene);
        Assert.Single(Playing("music/Gathering"));

        Scenes.First<WaveAudioTrigger>()!.TriggerCheck(new Wave());
        run.Seconds(0.5f);
        using var next = run.Reloaded();
        next.Seconds(2);

        Assert.Single(Playing("music/Waves"));
    }

    [Fact]
    public void An_alarm_changes_the_music_a_load_brings_back_one_piece_and_one_hum_and_a_quiet_turn_ends_it()
    {
        var run = Raid.Begin("Level_Outpost");
        Assert.Single(Playing("music/Sneak"));

        Alarm();
        run.Seconds(2);
        using var next = run.Reloaded();
        next.Seconds(2);

        Assert.Equal([0, 1, 1, 1], ((string[])["music/Sneak", "music/Alarm", "rooms/Dark", "rooms/Tank"]).Select(clip => Playing(clip).Count));
        next.EndTurn();
        Assert.Equal("Sneak", Player.CurrentSongNameRef);
    }
}
