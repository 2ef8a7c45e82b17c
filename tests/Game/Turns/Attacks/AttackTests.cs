using Game;
using Game.Actions;

public sealed class AttackTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    LookAtPointCam Camera()
    {
        CameraRun.MakeRig();
        arena.Frames(2);
        return LookAtPointCam.Instance;
    }

    [Theory]
    [InlineData(1, 7, "11 10", "20 21")]
    [InlineData(2, 7, "20 11", "21 22")]
    [InlineData(3, 2, "20 11", "21 30")]
    [InlineData(1, 0, "", "10 11")]
    public void An_attack_reaches_no_farther_than_its_unit_sees(int range, float sight, string reached, string missed)
    {
        var alien = arena.Place(0, 0, Faction.Alien);
        alien.MainAttack!.range = range;
        alien.vision!.range.Value = sight;

        bool Reaches(string cell) => Attack.InRange(default, new(cell[0] - '0', 0, cell[1] - '0'), alien.MainAttack, alien);
        Assert.All(reached.Split(' ', StringSplitOptions.RemoveEmptyEntries), cell => Assert.True(Reaches(cell), cell));
        Assert.All(missed.Split(' '), cell => Assert.False(Reaches(cell), cell));
    }

    [Fact]
    public void A_blow_that_kills_is_paid_heard_and_told_in_order()
    {
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 1, Faction.Human));
        guard.SetHealth(3);
        var heard = new List<string>();
        void Hear(string what) => heard.Add($"{what} {alien.ap.data.Value} {alien.attackActions.data.Value}");
        alien.events.onAttackConfirm.Add(() => Hear("confirm"));
        alien.events.onPreAttack.Add((_, _) => Hear("before"));
        GlobalEventsManager.Instance.onPreEntityAttacked.Add((_, _, hit) => Hear($"all before {hit.damage}"));
        guard.events.onDeath.Add(() => Hear("death"));
        alien.events.onAttack.Add((_, _) => Hear("attack"));
        GlobalEventsManager.Instance.onEntityAttacked.Add((_, _) => Hear("all attack"));
        GlobalEventsManager.Instance.onHitOrKill.Add((_, _, isKilled) => Hear($"hit {isKilled}"));
        alien.events.onKill.Add((_, _) => Hear("kill"));
        GlobalEventsManager.Instance.onPostEntityAttacked.Add((_, _) => Hear("after"));

        var results = Arena.Tell(alien, arena.Actions.attack, guard.Object);
        arena.Until(() => results.Count == 2);

        Assert.Equal(["confirm 9 1", "before 8 1", "all before 3 8 1", "death 8 0", "attack 8 0", "all attack 8 0",
            "hit True 8 0", "kill 8 0", "after 8 0"], heard);
        Assert.Equal([ActionResultStatus.Success, ActionResultStatus.Success], results);
        Assert.Equal((true, guard), (alien.completedTurn, alien.unit!.corpsesSeen.Single()));
    }

    [Theory]
    [InlineData(3, 0, 10)]
    [InlineData(4, 3, 7)]
    public void The_way_into_range_leaves_what_the_blow_costs(int points, int x, int health)
    {
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien, points), arena.Place(4, 0, Faction.Human));
        Assert.Equal(x > 0, alien.unit!.IsMoveAttackable(guard));
        var results = Arena.Tell(alien, arena.Actions.attack, guard.Object);
        arena.Until(() => results.Count == 2);
        Assert.Equal((x, health), (alien.centerGridObject!.position.x, guard.health.data.Value));
        Assert.Equal(x > 0 ? ActionResultStatus.Success : ActionResultStatus.Fail, results[0]);
    }

    [Theory]
    [InlineData(0, 0, true, true, 7)]
    [InlineData(0, 100, true, true, 4)]
    [InlineData(0, 100, true, false, 7)]
    [InlineData(100, 100, true, true, 10)]
    [InlineData(100, 0, false, true, 7)]
    [InlineData(100, 0, true, false, 7)]
    public void Only_who_expects_it_dodges_luck_waits_for_the_lesson_and_a_hit_shakes_the_view(int dodge, int crit,
        bool isAlert, bool isTaught, int health)
    {
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Human));
        (guard.dodge, alien.MainAttack!.Crit) = (dodge, crit);
        guard.unit!.alertState = isAlert ? Unit.AlertState.Alert : Unit.AlertState.Calm;
        var player = PlayerState.Instance;
        (player.isTutorialComplete, player.firstTimeCritDone, player.firstTimeDodgeDone) = (isTaught, true, true);

        var eye = new SceneObject("Eye");
        eye.SetActive(false);
        eye.Add<ShakeCamera>().transformToShake = eye.Transform;
        eye.SetActive(true);

        arena.Do(alien, arena.Actions.attack, guard.Object);
        arena.Frames(3);
        Assert.Equal((health, health < 10), (guard.health.data.Value, eye.Transform.Position != Vector3.Zero));
    }

    [Theory]
    [InlineData(0, 100, false, 4)]
    [InlineData(0, 100, true, 4)]
    [InlineData(100, 0, false, 10)]
    [InlineData(100, 0, true, 10)]
    public void The_first_luck_of_its_kind_is_reported_once_and_breaks_off_no_blow_offline(int dodge, int crit,
        bool isOffline, int health)
    {
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Human));
        (guard.dodge, alien.MainAttack!.Crit) = (dodge, crit);
        guard.unit!.alertState = Unit.AlertState.Alert;
        PlayerState.Instance.isTutorialComplete = true;
        var line = Line.To(new LocalBackend());
        NetworkManager.Instance.NetworkService = isOffline
            ? new LocalTestingService()
            : new PlayFabNetworkService((IBackendClient)(object)line, new NoPlatformAccount(), "Test");
        var lesson = Script.Make<StartBattleTrigger>(trigger => trigger.repeatingTrigger = true);
        var told = lesson.onTriggered.Counted();

        for (var blow = 0; blow < 3; blow++)
        {
            // The first falls where nobody explains it, and doesn't count.
            if (blow == 1)
                Script.Make<BattleTutorial>(lessons => (lessons.critTutorialTrigger, lessons.dodgeTutorialTrigger) = (lesson, lesson));
            guard.SetHealth(10);
            alien.SetAttackActions(1);
            arena.Do(alien, arena.Actions.attack, guard.Object);
            Assert.Equal(health, guard.health.data.Value);
        }
        Assert.Equal(1, told());
        Assert.Equal(isOffline ? [] : [nameof(IBackendClient.UpdateUserData)], line.Asked);
        Assert.Equal((crit > 0, dodge > 0), (PlayerState.Instance.firstTimeCritDone, PlayerState.Instance.firstTimeDodgeDone));
    }

    [Theory]
    [InlineData(false, "Alien Human")]
    [InlineData(true, "Alien")]
    public void A_blow_is_heard_and_so_is_who_takes_it_unless_it_is_a_quiet_one(bool isQuiet, string noises)
    {
        _ = new Pointing();
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Human));
        alien.MainAttack!.attackMakeNoSound = isQuiet;
        var heard = new List<string>();
        arena.Place(0, 1, Faction.Human).events.onSoundHeard.Add((maker, _, _) => heard.Add(maker.Name));
        arena.Do(alien, arena.Actions.attack, guard.Object);
        Assert.Equal(noises, string.Join(' ', heard));
    }

    [Theory]
    [InlineData("target")]
    [InlineData("attacker")]
    public void The_camera_goes_back_after_a_blow_that_never_lands(string gone)
    {
        Camera();
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Human));
        Arena.Tell(alien, arena.Actions.attack, guard.Object);
        arena.Until(() => UnitFollowAtCommand.Instance!.ExtraZoom > 0);
        (gone == "target" ? guard : alien).Object.DestroyNow();
        arena.Until(() => UnitFollowAtCommand.Instance!.ExtraZoom == 0, seconds: 2);
    }

    [Fact]
    public void A_camera_that_never_comes_holds_a_guards_blow_up_for_a_while_only()
    {
        var orbit = Camera();
        (orbit.LookAtPoint, orbit.enabled) = (new(30, 0, 30), false);
        var (alien, guard) = (arena.Place(0, 1, Faction.Alien), arena.Place(0, 0, Faction.Human));
        Arena.Tell(guard, arena.Actions.attack, alien.Object);
        arena.Frames(280);
        Assert.Equal(10, alien.health.data.Value);
        arena.Until(() => alien.health.data.Value == 7, seconds: 1);
    }

    [Theory]
    [InlineData(5, 150, 0, 7)]
    [InlineData(4, 100, -10, 0)]
    public void Percent_come_before_the_bonus(int damage, float multiplier, int bonus, int expected)
    {
        var alien = arena.Place(0, 0, Faction.Alien);
        (alien.MainAttack!.damageMultiplier, alien.MainAttack.damageBonus) = (multiplier, bonus);
        Assert.Equal(expected, Attack.ModifiedDamage(alien, damage, default));
    }

    [Fact]
    public void A_blow_from_behind_shows()
    {
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Human));
        bool IsFromBehind(float facing)
        {
            guard.Transform.Rotation = Maths.Yaw(facing);
            return Attack.PrepareDamageResult(alien.MainAttack!, alien, guard, alien.Transform.Position).backAttack;
        }
        Assert.Equal([true, true, false, false], new[] { 90f, 45, 30, 270 }.Select(IsFromBehind));
    }

    [Fact]
    public void The_area_of_an_attack_begins_one_tile_south_west_and_is_empty_for_who_cannot_pay()
    {
        var alien = arena.Place(3, 1, Faction.Alien);
        alien.MainAttack!.range = 2;
        string Area() => string.Concat(alien.MainAttack.GetAttackArea(alien, arena[3, 1]).Select(node => node.Cell));
        Assert.Equal("(2,0)(2,1)(2,2)(3,0)(3,1)(3,2)(4,0)(4,1)(4,2)(5,1)", Area());
        alien.ap.data.Value = 0;
        Assert.Equal("", Area());
    }

    [Fact]
    public void Who_reacts_to_the_raised_claw_comes_before_the_blow_and_can_change_it()
    {
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Human));
        alien.events.onPreAttack.Add((_, _) => Reactions.Instance.AddReaction(new() { owner = alien, reaction = _ => Rage() }));
        arena.Do(alien, arena.Actions.attack, guard.Object);
        Assert.Equal(3, guard.health.data.Value);

        IEnumerator Rage()
        {
            yield return Wait.Seconds(1);
            alien.MainAttack!.damageBonus = 4;
        }
    }

    [Fact]
    public void A_figure_that_never_strikes_holds_the_blow_up_for_five_seconds_only()
    {
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien, hasFigure: true), arena.Place(0, 1, Faction.Human));
        var results = Arena.Tell(alien, arena.Actions.attack, guard.Object);
        arena.Frames(280);
        Assert.Equal(10, guard.health.data.Value);
        arena.Until(() => guard.health.data.Value == 7, seconds: 1);
        arena.Until(() => results.Count > 0, seconds: 6);
    }

    [Fact]
    public void Nobody_waits_for_the_figure_of_who_was_killed_over_its_raised_claw()
    {
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien, hasFigure: true), arena.Place(0, 1, Faction.Human));
        alien.events.onPreAttack.Add((_, _) => alien.SetHealth(0));
        Arena.Tell(alien, arena.Actions.attack, guard.Object);
        arena.Until(() => guard.health.data.Value == 7, seconds: 2);
    }

    [Fact]
    public void A_missing_defender_is_unaware_unseen_and_has_no_back()
    {
        var alien = arena.Place(0, 0, Faction.Alien);

        Assert.True(Attack.DefenderUnaware(null));
        Assert.False(Attack.IsBackAttackDirection(Vector3.Zero, null));
        Assert.False(Attack.CanSee(alien, null, Vector3.Zero) || Attack.CanSee(null, alien, Vector3.Zero));
    }

    [Fact]
    public void A_target_that_is_gone_before_the_blow_holds_nobody_up()
    {
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Human));
        alien.events.onPreAttack.Add((_, _) => guard.Object.DestroyNow());
        var results = Arena.Tell(alien, arena.Actions.attack, guard.Object);
        arena.Until(() => results.Count == 2);
        Assert.Equal((0, 0), (alien.attackActions.data.Value, alien.actions!.activeActions.Count));
    }
}
