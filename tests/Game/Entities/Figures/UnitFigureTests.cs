using Game;
using Game.Mutagen;
using Tarnwick.Saving;

/// <summary>A turn waits for much of what figures do, so none of it may fail to come or to end.</summary>
public sealed class UnitFigureTests
{
    /// <summary>The Spore is rooted, and never acts.</summary>
    public static TheoryData<string> Figures =>
        [.. Content.In("units").Where(address => address != "units/Spore" && Content.Read(address)["components"].Items
            .Any(component => component.Label == "EntityAnimationConfig" && component.Body["modelPrefab"].Exists))];

    [Theory, MemberData(nameof(Figures))]
    public void A_figure_keeps_nobody_waiting(string address)
    {
        using var run = new TestRun();
        var unit = Make(address);
        var figure = unit.AniController!;
        Assert.Single(unit.AllBelow<ModelOption>(), option => option.SkinSelected);

        // Each ends by itself, well before its time is over.
        Wait("Spawn", figure.WaitForAniEnd("Spawn", 3), 2.5f);
        figure.SetTrigger("Attack");
        Wait("the blow", figure.WaitForAniEvent("Attack", 5), 2);
        Wait("Attack", figure.WaitForAniEnd("Attack", 5), 2);
        figure.SetTrigger("HideToggle");
        run.Seconds(2);
        figure.SetTrigger("HideToggle");
        Wait("ExitHiding", figure.WaitForAniEnd("ExitHiding", 5), 3);
        figure.SetBool("LookAround", true);
        Wait("a look around", figure.WaitForAniEvent("LookComplete", 6), 4);
        figure.SetBool("LookAround", false);
        Wait("LookAround", figure.WaitForAniEnd("LookAround", 5), 1);
        Assert.Equal("", unit.animationConfig!.currentAnimation);

        void Wait(string what, IEnumerator routine, float seconds)
        {
            var wait = figure.Run(routine);
            for (; seconds > 0 && !wait.IsDone; seconds -= 1 / 60f)
                run.Frames(1);
            Assert.True(wait.IsDone, $"{unit.Name} still isn't done with {what}.");
        }
    }

    [Theory, MemberData(nameof(Figures))]
    public void A_figure_steps_once_for_a_turn_and_a_walk_need_not_wait_for_that(string address)
    {
        using var run = new TestRun();
        var unit = Make(address);
        run.Until(() => State(unit) == "Idle");

        foreach (var (heading, moveSpeed, seconds, then) in new[] { (90, 0, 0.4f, "Idle"), (0, 1, 0.05f, "Walk") })
        {
            unit.Run(unit.rotation.RotateToFace(EntityRotation.RotationMethod.Smart, heading));
            run.Seconds(0.8f);
            Assert.Equal("Turn", State(unit));
            unit.AniController!.SetFloat("MoveSpeed", moveSpeed);
            run.Seconds(seconds);
            Assert.Equal((then, false), (State(unit), unit.AniController.GetBool("ShouldRotate")));
        }
    }

    [Theory]
    [InlineData("Grunt")]
    [InlineData("Matriarch")]
    [InlineData("Striker")]
    [InlineData("Goliath")]
    [InlineData("Disruptor")]
    public void Whoever_comes_out_of_a_locker_walks_all_the_way_and_is_outside_after_two_seconds(string type)
    {
        using var ground = new ProvingGround();
        var alien = ground.Place(type, 1, 0);
        ground.Do(alien, DefaultActions.Instance.enterHidingSpot, Scenes.All<HidingSpot>().Single());
        var (figure, seen) = (alien.AniController!.Transform, new HashSet<string>());

        var began = Time.Now;
        var deed = alien.Run(alien.actions!.DoAction(DefaultActions.Instance.exitHidingSpot, null));
        while (!deed.IsDone && Time.Now - began < 2.1)
        {
            var before = figure.Position;
            ground.Run.Frames(1);
            if (figure.Position != before)
                seen.Add(State(alien));
        }

        Assert.Equal((true, "Walk"), (deed.IsDone, string.Join(", ", seen)));
        ground.Run.Until(() => State(alien) == "Idle", seconds: 0.2f);
    }

    [Fact]
    public void An_actor_with_a_pastime_keeps_to_it_until_he_is_disturbed()
    {
        using var run = new TestRun();
        var guard = Make("units/LowGuard");
        guard.AniController!.SetFloat("SpecialIdle", 1);
        guard.unit!.IsAnActor = true;
        run.Seconds(5);
        Assert.Equal("Pastime", State(guard));

        guard.unit.BecomeSuspicious();

        run.Until(() => State(guard) == "Idle", seconds: 1);
    }

    [Theory, MemberData(nameof(Figures))]
    public void The_dead_leave_play_and_their_biomass_stays(string address)
    {
        using var run = new PlayerRun().SignedIn();
        var unit = Make(address);
        unit.biomassWorth = 5;
        run.Seconds(1);

        unit.health.data.Value = 0;

        // Who passes before the body is gone finds it, too.
        Assert.Single(Piles);
        run.Until(() => unit.isExiled, seconds: 4.5f);
        Assert.Single(LifeformManager.Instance.AllEntities, other => other.HasLabel("Pile") && other.biomassWorth == 5);
    }

    [Theory]
    [InlineData("LowGuard", 0)]
    [InlineData("LowGuard", 1)]
    [InlineData("LowGuard", 3.5f)]
    [InlineData("Boss", 4)]
    public void Nobody_waits_for_the_death_of_one_who_is_switched_off(string type, float after)
    {
        using var run = new PlayerRun().SignedIn();
        var unit = Make($"units/{type}");
        run.Seconds(2);
        if (after == 0)
            unit.Object.SetActive(false);
        unit.health.data.Value = 0;
        run.Seconds(after);

        unit.Object.SetActive(false);
        run.Seconds(0.1f);

        Assert.False(TurnManager.IsSomeoneDoingSomething);
        Assert.Single(Piles);
    }

    [Theory]
    [InlineData(0, null)]
    [InlineData(4, 1)]
    [InlineData(5, 2)]
    [InlineData(8, 2)]
    [InlineData(9, 3)]
    public void The_pile_is_as_large_as_the_unit_was_worth(int worth, int? size)
    {
        using var run = new TestRun();
        var unit = Make("units/Grunt", x: 3);
        unit.biomassWorth = worth;

        var pile = unit.animationConfig!.SpawnPile();
        unit.Object.DestroyNow();
        run.Until(() => pile.IsCompleted);

        Assert.Equal(size is null ? [] : [($"BiomassPileLvl{size}", worth, new Vector3(3, 0.15f, 0))],
            Piles.Select(left => (left.Name, left.biomassWorth, left.Transform.Position)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3.5f)]
    public void Who_is_revived_while_he_dies_stands_up_as_he_was(float seconds)
    {
        using var run = new TestRun();
        var unit = Make("units/Grunt");
        run.Seconds(2);
        var parts = unit.AllBelow<Renderer>();
        unit.health.data.Value = 0;
        run.Seconds(seconds);

        unit.health.data.Value = 1;
        run.Seconds(5);

        Assert.Equal((true, Vector3.One, "Idle"), (unit.IsAlive, unit.Transform.LocalScale, State(unit)));
        Assert.Equal(parts, unit.AllBelow<Renderer>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_was_saved_dead_leaves_play_and_one_pile_and_pays_nothing_again(bool hasLeftPile)
    {
        using var run = new PlayerRun().SignedIn();
        var experience = PlayerRun.Player.userXP.userXP.playerXP;
        var unit = Make("units/LowGuard");
        unit.health.data.SaveValue = 0;
        if (hasLeftPile)
            Make("PlayerUnits/BiomassPileLvl1").biomassWorth = unit.biomassWorth;

        // The start-up's pass, and the unit's own on top.
        unit.animationConfig!.OnPostLoad();
        run.Seconds(0.1f);

        Assert.Equal("Die", State(unit));
        Assert.True(unit.AniController!.AnimatorComponent!.StateOf().NormalisedTime >= 1);
        run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 4.5f);
        Assert.Single(Piles);
        Assert.Equal(experience, PlayerRun.Player.userXP.userXP.playerXP);
    }

    [Fact]
    public void A_hit_bleeds_once_and_briefly_however_often_the_unit_was_set_up()
    {
        using var run = new TestRun();
        var unit = Make("units/LowGuard");
        run.Frames(2);
        unit.animationConfig!.OnPostLoad();

        unit.Damage(new() { Damage = 1 });

        var blood = Assert.Single(unit.Object.Children, child => child.Name == "Blood(Clone)");
        var skin = unit.Below<SkinnedRenderer>()!;
        Assert.True(skin.Material.Glow > 0 && Material.Standard.Glow == 0, "only the victim flares up");
        run.Until(() => !blood.Alive(), seconds: 2);
        Assert.Equal((Colour.White, 0f), (skin.Material.Colour, skin.Material.Glow));
    }

    [Theory]
    [InlineData(-170)]
    [InlineData(0)]
    [InlineData(60)]
    [InlineData(180)]
    public void The_commanders_head_turns_with_his_turret_and_his_legs_stay(float degrees)
    {
        using var run = new PlayerRun().SignedIn();
        var unit = Make("units/Boss");
        var joints = unit.Below<Skeleton>()!;

        unit.Below<Animator>()!.SetFloat("MechRotation", degrees);
        run.Seconds(0.1f);

        var aim = Vector3.Transform(unit.Transform.Forward, Maths.Yaw(degrees));
        Assert.True(Vector3.Dot(joints.Find("Head")!.Forward, aim) > 0.9f);
        Assert.True(Vector3.Dot(joints.Find("Body")!.Forward, unit.Transform.Forward) > 0.9f);
    }

    [Fact]
    public void A_dying_guard_drops_his_gun()
    {
        using var run = new PlayerRun().SignedIn();
        new SceneObject("Floor").Add<BoxCollider>().Size = new(9, 0.02f, 9);
        var unit = Make("units/LowGuard");
        run.Seconds(2);
        var gun = unit.Below<Weapon>()!.Below<MeshRenderer>()!;

        unit.health.data.Value = 0;
        run.Seconds(2);

        Assert.Null(gun.Above<Entity>());
        Assert.InRange(gun.Transform.Position.Y, 0, 0.4f);
        run.Until(() => !gun.Alive(), seconds: 1.5f);
    }

    [Theory]
    [InlineData("LowGuard", "Grunt")]
    [InlineData("HighGuard", "Matriarch")]
    [InlineData("ArmouredGuard", "Striker")]
    [InlineData("ControllerGuard", "Grunt")]
    [InlineData("Disruptor", "LowGuard")]
    public void A_shot_ends_in_its_target(string shooter, string victim)
    {
        using var run = new TestRun();
        var (unit, target) = (Make($"units/{shooter}"), Make($"units/{victim}", x: 4));
        unit.Transform.LookAlong(Vector3.UnitX);
        unit.unit!.currentAttackTarget = target.Object;
        run.Seconds(2);

        unit.AniController!.SetTrigger("Attack");
        run.Until(() => unit.unit.equippedWeapon!.temp.Alive(), seconds: 2);
        var shot = unit.unit.equippedWeapon!.temp!.Transform;
        var end = shot.Position;
        for (var frames = 0; frames < 60 && shot.Alive(); frames++)
        {
            end = shot.Get<LaserBeamTrail>().OrNone()?.lightningEndPoint!.Position ?? shot.Position;
            run.Frames(1);
        }

        Assert.False(shot.Alive());
        Assert.InRange(end.X, 3, 4.1f);
    }

    [Fact]
    public void A_saved_figure_goes_on_where_it_was_but_stands_still()
    {
        using var run = new TestRun();
        var before = Make("units/LowGuard");
        before.unit!.BecomeSuspicious();
        before.AniController!.SetBool("LookAround", true);
        run.Seconds(2.5f);
        before.AniController.SetFloat("MoveSpeed", 1);

        (LoadLevelManager.slotToLoad, LoadLevelManager.stage) = ("any", LoadLevelManager.Stage.Starting);
        var after = Make("units/LowGuard");
        foreach (var member in typeof(AnimatorSave).GetProperties()
            .Where(each => each.IsDefined(typeof(GameSaveAttribute), false)))
            member.SetValue(after.Get<AnimatorSave>(), member.GetValue(before.Get<AnimatorSave>()));
        after.Get<AnimatorSave>()!.OnPostLoad();

        var figure = after.AniController!;
        Assert.Equal(("LookAround", true, 2, 0f),
            (State(after), figure.GetBool("LookAround"), figure.GetInteger("AlertState"), figure.GetFloat("MoveSpeed")));
        Assert.Equal(before.AniController.AnimatorComponent!.StateOf(), figure.AnimatorComponent!.StateOf());
    }

    static List<Entity> Piles => LifeformManager.Instance.AllEntities.Living().FindAll(other => other.HasLabel("Pile"));

    /// <summary>While he faces a wall, no gaze on the floor tells it.</summary>
    [Theory]
    [InlineData("LowGuard")]
    [InlineData("ArmouredGuard")]
    [InlineData("Boss")]
    [InlineData("ControllerGuard")]
    public void Who_is_on_his_guard_shines_his_torch_and_no_wall_opens_before_its_beam(string kind)
    {
        using var post = new Post(Post.Unit("Grunt", 9, 4), Post.Unit(kind, 1, 1));
        var guard = post[kind];
        var beam = guard.Below<LineRenderer>(inactive: true)!;
        var shown = new List<(string, bool)>();
        foreach (var state in new[] { Game.Unit.AlertState.Alert, Game.Unit.AlertState.Calm, Game.Unit.AlertState.Alert })
        {
            guard.unit!.SetAlertState(state, allowInterrupt: true);
            post.Run.Seconds(1);
            shown.Add((State(guard), beam.Object.Active));
        }
        Assert.Equal([("OnGuard", true), ("Idle", false), ("OnGuard", true)], shown);
        Assert.False(beam.StaysInView);

        guard.Kill();
        post.Run.Seconds(0.5f);
        Assert.Equal((true, false), (beam.Alive(), beam.Object.Active));
    }

    static string State(Entity unit) => unit.AniController!.AnimatorComponent!.StateOf().Name;

    /// <summary>One of the game's own units, outside any level.</summary>
    internal static Entity Make(string address, float x = 0)
    {
        if (!Singleton.GetSingletonOfType<MutagenManager>().Alive())
        {
            var manager = new SceneObject("Mutagen", new Transform());
            manager.Add<Singleton>().singletonType = manager.Add<MutagenManager>();
            manager.Add<EffectInstanceManager>();
            manager.Copy();
        }
        return Templates.Get(address)!.Copy(new(x, 0, 0), Quaternion.Identity).Get<Entity>()!;
    }
}
