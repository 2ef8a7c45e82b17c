using Game;
using Tarnwick;
using static Script;
using static Theatre;

public sealed class CutsceneCommandTests
{
    static readonly Dictionary<string, Func<bool>> effects = new()
    {
        ["call: TeleportUnit, text: Actor1 Desk"] = () => Sentry.CurrentTile == At(6, 2),
        ["call: RotateUnitToFaceObject, text: Actor0 Desk"] = () => Named<Entity>("Queen").Transform.Forward.X > 0.9f,
        ["call: KillUnitCinematic, int: 1"] = () => Sentry.AniController!.GetBool("CinematicDie"),
        ["call: ExileUnit, int: 1"] = () => Play.actors[1].Get<Entity>()!.isExiled,
        ["call: SetToAlert, text: Actor1 No"] = () =>
            Sentry.unit.OrNone() is { alertState: Unit.AlertState.Alert, isInterrupted: false },
        ["call: IsObstructionFalse, text: actor1"] = () => !Sentry.movement.isObstruction,
        ["call: PlayAnimatorState, text: Actor1 Point"] = () =>
            Sentry.AniController!.AnimatorComponent.OrNone() is { } figure
            && figure.StateOf(figure.LayerIndex("Cutscene")).Is("Point"),
        ["call: SetAnimatorParameter, int: 1, text: InOverwatch, float: 1.5"] = () =>
            Sentry.AniController!.GetBool("InOverwatch"),
        ["call: PlayAnimation, text: Animation0 Sweep"] = () => Named<ClipPlayer>("Crate").Plays("Sweep"),
        ["call: Broadcast, text: SkipCutscene"] = () => Play.skipping,
        ["call: SetCameraRotation, float: 135"] = () => LookAtPointCam.Instance.TargetAngle == 90,
        ["call: LerpFOV, float: 45"] = () => Camera.Main!.FieldOfView == 45,
        ["call: UseAbility, text: Actor0 %abl_active_swmOverwatch%"] = () =>
            Named<Entity>("Queen").abilities!.HasAbilityInstance("Bite"),
        ["call: DisableRenderers, text: Extra"] = () =>
            Named<Entity>("Extra").AllBelow<Renderer>(inactive: true).TrueForAll(part => !part.Object.ActiveSelf),
        ["call: DisableGameObject, text: Desk"] = () => !Named<Transform>("Desk").Object.Active,
        ["call: EnableRoof"] = () => Roof.Instance!.roofRoot!.Active,
        ["call: StartMusic, object: audio/March"] = () => Song == "March",
        ["call: FadeInMusic, object: audio/March"] = () => Song == "March",
    };

    static string Song => BackgroundMusicManager.Instance!.CurrentSongNameRef;

    public static TheoryData<string> Commands => [.. effects.Keys];

    [Theory]
    [MemberData(nameof(Commands))]
    public void A_clips_command_has_its_effect(string command)
    {
        using var theatre = new Theatre(5, $"{{ at: 0.5, {command} }}");
        // As after every turn that was ended by the button.
        CameraManager.ZoomTimer = 1;
        theatre.Begin();
        Assert.False(effects[command]());

        theatre.Run.Until(effects[command], seconds: 3);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sound_plays_at_its_place_until_it_is_stopped_and_not_at_all_in_a_skip(bool skips)
    {
        using var theatre = new Theatre(5, """
            { at: 0.2, call: PlayAudio, object: audio/Motor, text: Desk }, { at: 1, call: StopAudio, text: Motor },
              { at: 0.2, call: StartMusic, object: audio/Motor }
            """);
        theatre.Begin();
        if (skips)
            Play.SkipStart();

        theatre.Run.Seconds(0.5f);
        Assert.Equal((!skips, ""), (Hums(), Song));
        theatre.Run.Seconds(1);
        Assert.False(Hums());

        static bool Hums() => Named<Transform>("Desk").Below<AudioSource>().OrNone() is { Playing: true };
    }

    [Fact]
    public void Commands_for_nobody_do_not_stop_the_scene()
    {
        using var theatre = new Theatre(1, """
            { at: 0, call: MoveUnit, text: Actor9 Desk }, { at: 0, call: PlayAnimation, text: Animation4 },
              { at: 0, call: StopAnimation }, { at: 0, call: UseAbility, text: "Actor0 %Fly%" },
              { at: 0, call: SetToCalm }, { at: 0, call: KillUnit, int: 2 }, { at: 0, call: ChangeScheme, int: 1 }
            """);
        SchemeManager.Instance!.DestroyNow();

        theatre.Begin();
        theatre.Finish();

        Assert.Equal([
            "SetActorToCalm in Scene has no actor passed in", "Unit index exceeds the list count.",
            "Scene changes the scheme, but the level has no SchemeManager."], theatre.Run.TakeErrors());
        Assert.Equal(1, theatre.Ends());
    }

    [Theory]
    [InlineData("actor12 Wave", 12)]
    [InlineData("Actor2b", 0)]
    [InlineData("MyActor3", 3)]
    [InlineData("Actor", -1)]
    [InlineData("Animation1 Open", -1)]
    [InlineData("  ", -1)]
    public void An_actor_is_named_by_the_last_number_in_the_first_word(string text, int index) =>
        Assert.Equal(index, AnimationEventInfo.Parse(text).ActorIndex);

    [Theory]
    [InlineData("call: FadeToBlak", "FadeToBlack")]
    [InlineData("call: MoveUnit, text: Actor0 Dask", "Desk")]
    public void The_check_finds_what_a_clip_misspells(string command, string meant)
    {
        using var content = Write(1, $"{{ at: 0, {command} }}");
        using var run = new TestRun();

        Content.Check();

        Assert.Contains(meant, Assert.Single(run.TakeErrors()));
    }

    [Theory]
    [InlineData(2, "a2 b1 c2")]
    [InlineData(1, "a1 b1 c1")]
    [InlineData(0, "")]
    public void A_scheme_lights_its_own_and_leaves_alone_what_knows_of_fewer(int scheme, string lit)
    {
        using var run = new TestRun();
        List<SceneObject> all = [.. "a1 a2 b1 c1 c2 c3".Split(' ').Select(name => new SceneObject(name))];
        var lighting = Make<SchemeManager>(it => (it.schemes, it.worldSchemeParentObjects) =
            ([new() { parentObjects = [all[0]] }, new() { parentObjects = [all[1]] }], [all[2]]));
        Make<TemplateSchemeObjectParent>(it => it.schemeParentObjects = [.. all[3..]]);

        lighting.StartSchemeChange(scheme, 1);
        run.Seconds(0.9f);
        Assert.True(all.TrueForAll(lamp => lamp.Active));
        run.Seconds(0.2f);

        Assert.Equal(lit, string.Join(' ', all.Where(lamp => lamp.Active).Select(lamp => lamp.Name)));
    }

    [Fact]
    public void A_scene_finds_a_place_where_nobody_stands_and_points_at_what_it_brought()
    {
        using var theatre = new Theatre();
        var places = Make<AlterCutsceneObjects>(it =>
            it.allowedPositions = [Sentry.Get<GridObject>()!, Named<GridObject>("Desk")]);
        var (extra, skin) = (Named<Entity>("Extra").Object, Named<Entity>("Extra").Below<Renderer>()!);
        var highlight = Make<CutsceneHighlight>(it => it.highlightObjects = [extra]);

        places.RepositionObject(extra);
        highlight.StartHighlight();
        theatre.Run.Seconds(0.5f);
        Assert.Equal((new(6, 0, 2), 1), (extra.Transform.Position, MathF.Round(skin.Outline.A, 1)));
        highlight.StopHighlight();
        theatre.Run.Seconds(0.2f);

        Assert.Equal(0, skin.Outline.A);
    }
}
