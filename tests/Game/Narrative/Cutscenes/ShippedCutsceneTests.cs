using Tarnwick;
using ZORV_HORDE.Environment;
using static Script;

public sealed class ShippedCutsceneTests
{
    [Fact]
    public void The_reactors_opening_lasts_as_long_as_its_words_and_leaves_the_pilot_waiting()
    {
        using var run = new TestRun();
        run.Open("Level_3_Reactor", watches: true);
        var opening = Named<Cutscene>("Opening");

        run.Until(() => Announcements.Instance!.IsAnnouncementShowing, seconds: 0.5f);
        run.Until(() => opening.sceneCompleted, seconds: 20);

        Assert.False(Announcements.Instance!.IsAnnouncementShowing);
        Assert.True(Named<Entity>("Boss").unit!.IsAnActor);
    }

    [Fact]
    public void The_archives_opening_lets_the_courier_finish()
    {
        using var run = new TestRun();
        run.Open("Level_Archive", watches: true);
        var (opening, courier) = (Named<Cutscene>("Opening"), Named<Entity>("Civilian"));
        run.Until(IsSpeaking, seconds: 20);
        run.Until(() => opening.sceneCompleted, seconds: 30);
        Assert.False(IsSpeaking());

        bool IsSpeaking() => courier.uiInfo!.Speech.OrNone() is { child.Active: true };
    }

    [Fact]
    public void After_a_skipped_opening_no_goal_is_announced_under_the_first_prompt()
    {
        using var run = new TestRun("Level_Cableway");
        run.Until(() => Tutorial.IsTutorialDisplaying);
        run.Frames(5);
        Assert.True(Named<Objective>("Goal").displayedOnce);
    }

    [Fact]
    public void A_lift_that_was_saved_on_its_way_still_comes_and_one_that_had_come_stands_there()
    {
        var run = new TestRun("Level_3_Reactor");
        var fire = Named<Objective>("Evacuate");
        fire.Reveal();
        fire.Complete();
        Assert.Equal((7, false, true), Lift());

        run = run.Reloaded();
        ReactorWay.WaitForTheLift(run);
        Assert.Equal((0, true, false), Lift());
        using var later = run.Reloaded();
        var scenes = CutsceneManager.Instance.onCutsceneStart.Counted();
        later.Seconds(10);

        Assert.Equal(((0, true, false), 0), (Lift(), scenes()));

        static (float Height, bool IsSeen, bool IsBarred) Lift()
        {
            var lift = Named<LiftControl>("Lift");
            return (lift.lift!.Position.Y, lift.lift.Get<Renderer>()!.enabled, lift.pathObstructions!.Active);
        }
    }

    [Fact]
    public void A_padlock_is_seen_no_sooner_than_its_door()
    {
        using var run = new TestRun("Level_3_Reactor");
        Assert.Contains(Padlocks, IsShown);
        Assert.Contains(Padlocks, sign => !IsShown(sign));
        Assert.All(Padlocks, sign => Assert.Equal(sign.Above<Door>()!.centre!.Get<Renderer>()!.Shade != FogShade.Hidden, IsShown(sign)));
    }

    static List<SpriteRenderer> Padlocks => Scenes.All<SpriteRenderer>().FindAll(sign => sign.Sprite?.Name == "Padlock");

    static bool IsShown(SpriteRenderer sign) =>
        sign.Shade != FogShade.Hidden && Layers.Holds(Camera.Main!.Mask, sign.Object.Layer);

    [Fact]
    public void One_boss_after_another_has_the_same_scene_played_round_him()
    {
        using var waves = new WaveRun().Enter("Saved/New");
        var (run, scene) = (waves.Run, WaveRun.Sender.cutScene!);
        WaveRun.Matriarch.invincible.Value = true;
        run.EndTurn();
        run.EndTurn();
        // A full turn: no scene sets this heading.
        LookAtPointCam.Instance.TargetAngle = 360;
        foreach (var boss in (Entity[])[WaveRun.Attackers[0], WaveRun.Attackers[^1]])
        {
            var figure = boss.AniController!.AnimatorComponent!;
            WaveRun.Sender.Introduce(boss);
            boss.events.onCameraPan.Raise();

            run.Until(() => figure.StateOf(figure.LayerIndex("Cutscene")).Is("Menace"));
            var eye = Camera.Main!.Transform;
            Assert.InRange(Maths.Angle(eye.Forward, boss.Transform.Position + Vector3.UnitY - eye.Position), 0, 10);
            Assert.True(FogOfWarManager.SwarmerSeeTile(boss.CurrentTile));
            run.Until(() => scene.Get<DialogueAction>()!.DialoguePool!.IsActive && Announcements.Instance!.IsPAOnScreen, 2);
            Assert.DoesNotContain(Padlocks, IsShown);
            run.SkipCutscenes();
            Assert.Contains(Padlocks, IsShown);

            Assert.Empty(scene.actors);
            Assert.Equal(360, LookAtPointCam.Instance.TargetAngle);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(8)]
    public void The_ending_is_skipped_to_the_victory_before_its_movie_or_in_it(float seconds)
    {
        using var run = new TestRun("Level_3_Reactor");
        var ending = Named<Cutscene>("Ending");
        ending.QueueCutscene();
        run.Seconds(seconds);

        run.SkipCutscenes();
        run.Seconds(1);

        Assert.Equal((GameState.Victory, false, 0), (Raid.State, ending.Below<VideoPlayer>()!.moviePlaying, Theatre.Darkness));
        Assert.True(CameraManager.Instance.mainCamera.enabled);
        run.Seconds(1);
        Assert.InRange(Sound.Mixer.Loudness(Sound.Mixer.Play(Sounds.Clip("alarms/Siren"))).Left, 0, 0.2f);
    }

    [Theory]
    [InlineData("LowGuard")]
    [InlineData("Civilian")]
    [InlineData("Boss")]
    [InlineData("Zavizevuz")]
    public void Whatever_a_human_calls_out_he_has_a_voice_for_it(string kind)
    {
        using var run = new TestRun("Level_3_Reactor");
        var human = Named<Entity>(kind);
        var occasions = typeof(EntitySpeech).GetFields().Select(field => field.GetValue(human.Get<EntitySpeech>()))
            .OfType<EntitySpeech.SpeechConfig>().Select(bark => bark.quoteAlias);

        var lines = occasions.SelectMany(occasion => Enumerable.Range(0, 60).Select(_ => human.uiInfo!.SayMessage(occasion)))
            .Select(said => said?.commands[0]).OfType<MessageCommand>().DistinctBy(line => line.data).ToList();

        Assert.True(lines.Count > 20);
        // A bark that goes with a cry has no emotion: the cry is its voice.
        Assert.All(lines.Where(line => line.emotion != ""), line =>
            Assert.NotNull(human.entAudio!.mumbletalkManager!.GetLibraryFromEmotion(line.emotion)));
    }

    [Fact]
    public void A_guard_whom_no_camera_has_met_speaks_up()
    {
        using var run = new TestRun("Level_3_Reactor");
        var guard = GuardInView();

        guard.unit!.BecomeSuspicious();

        run.Until(() => guard.uiInfo!.Speech.OrNone() is { child.Active: true });
    }

    [Fact]
    public void A_guard_speaks_at_a_point_of_his_round_and_a_civilian_at_work()
    {
        using var run = new TestRun("Level_3_Reactor");
        var guard = GuardInView();
        guard.unit!.patrolRoute = new SceneObject("Round").Add<PatrolRoute>();
        guard.unit.patrolRoute.route = [guard.CurrentTile!.Object.Add<PatrolPoint>()];

        guard.Run(guard.actions!.DoAction(DefaultActions.Instance.patrolAction, null));

        run.Until(() => guard.uiInfo!.Speech.OrNone() is { child.Active: true });
        Assert.NotNull(Named<Entity>("Civilian").uiInfo!.SayMessage("WorkstationReached"));
    }

    [Fact]
    public void Two_guards_who_call_out_together_are_both_heard_also_with_the_same_words()
    {
        using var run = new TestRun("Level_3_Reactor");
        var guard = GuardInView();
        var other = LifeformManager.Instance.HumanEntities.First(human => human.Name == guard.Name && human != guard);
        other.movement.TeleportUnit(Grid.Instance.GetGridObject<Tile>(guard.Transform.Position + Vector3.UnitX)!.Transform);
        run.Frames(3);

        for (var i = 0; i < 10; i++)
        {
            var calls = new[] { guard, other }.Select(speaker => (speaker, speaker.uiInfo!.SayMessage("AlertMovementQuote")!)).ToList();
            foreach (var (speaker, call) in calls)
                run.Until(() => speaker.uiInfo!.Speech.OrNone() is { child.Active: true } && call.IsActive, seconds: 3);
        }
    }

    static Entity GuardInView()
    {
        var (guard, light) = (Named<Entity>("LowGuard"), Named<FogRevealArea>("Talk"));
        light.Transform.Position = guard.Transform.Position;
        light.SwitchOn();
        return guard;
    }
}
