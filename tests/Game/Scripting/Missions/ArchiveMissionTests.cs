using Game;
using Game.Abilities;
using static Script;
using static Sneak;

public sealed class ArchiveMissionTests : IDisposable
{
    TestRun run = Raid.Begin("Level_Archive");

    public void Dispose() => run.Dispose();

    static ObjectiveStatus Follow => Named<Objective>("Follow").CurrentStatus;

    static Entity Courier => Raid.Garrison.Single(human => human.HasLabel("Courier"));

    /// <summary>How often the list says that the courier waits for her.</summary>
    static int Hints => Named<Objective>("Follow").FinalUIText.Split(LocaliseUtil.GetTerm("missions/archive/late")).Length - 1;

    [Fact]
    public void The_courier_leads_the_swarm_to_the_gate_within_par_also_when_a_save_comes_between()
    {
        ArchiveWay.ToTheStacks(run);
        run.Until(() => Saves.Checkpoints.Count == 1);

        run = run.Reloaded();
        run.Graduate();
        var ticks = 0;
        Named<Objective>("Follow").onComplete.Add(() => ticks++);
        ArchiveWay.ToTheGate(run);

        Assert.Equal((GameState.Victory, ObjectiveStatus.Completed, 1), (Raid.State, Follow, ticks));
        Assert.InRange(Raid.Mission.recentMissionStats.turnsTaken, 1, Raid.Mission.parTurns);
        Assert.Equal(0, Hints);
        run.Until(() => WinScreen.Instance.ui!.Active, seconds: 10);
        Assert.False(Announcements.Instance!.IsAnnouncementShowing, "The panel cuts the last word off.");
    }

    [Fact]
    public void Once_he_has_opened_the_gate_she_gets_there_and_to_the_specimens_whatever_becomes_of_him()
    {
        var matriarch = Place(14, 7);
        while (At(19, 8).linkedDoor!.isLocked)
            run.EndTurn();
        Assert.Equal((ObjectiveStatus.Completed, ObjectiveStatus.Revealed), (Follow, Named<Objective>("Leave").CurrentStatus));

        Courier.Kill();
        run.Seconds(1);
        Assert.Equal(GameState.InProgress, Raid.State);
        Assert.All((Tile[])[At(16, 10), At(11, 3)], goal => Assert.NotNull(matriarch.movement.GetPath(matriarch.CurrentTile!.pathNode,
            goal.pathNode, (from, to) => !Door.IsDoorBlocking(from.gridObject, to.gridObject, matriarch))));
    }

    /// <summary>Nobody shall see her there.</summary>
    static Entity Place(int x, int y)
    {
        var matriarch = LifeformManager.Instance.Matriarch!;
        matriarch.canBeSeen = false;
        matriarch.movement.TeleportUnit(At(x, y).Transform);
        return matriarch;
    }

    [Fact]
    public void The_Matriarch_hatches_nobody_into_a_corner_that_furniture_shuts_off()
    {
        var matriarch = Raid.Swarm.First(alien => alien.Name == "Matriarch");
        Outpost.Put(matriarch, 6, 4);
        var offered = ProvingGround.Pickable(matriarch, "abl_active_spawnGrunt");
        Assert.Equal((true, false), (offered.Contains(At(5, 4).Object), offered.Contains(At(7, 3).Object)));
    }

    [Theory]
    [InlineData(1, 1, 4, 4, 7, 9, 6, 7)]
    [InlineData(6, 8, 7, 9, 15, 7, 11, 9)]
    public void The_door_that_she_has_missed_stays_open_and_at_the_next_he_turns_his_back_until_she_is_through(
        int x, int y, int missedX, int missedY, int nextX, int nextY, int behindX, int behindY)
    {
        Place(x, y);
        for (var turn = 0; turn < 8; turn++)
            run.EndTurn();
        run = run.Reloaded();
        run.Graduate();
        run.EndTurn();
        var (missed, next) = (At(missedX, missedY), At(nextX, nextY));
        Assert.Equal((next, false, true), (Courier.CurrentTile, missed.linkedDoor!.isLocked, next.linkedDoor!.isLocked));
        Assert.Equal(1, Courier.Transform.Forward.X, tolerance: 0.01f);

        Place(behindX, behindY);
        run.EndTurn();
        Assert.Equal((true, false), (missed.linkedDoor.isLocked, next.linkedDoor.isLocked));
        Assert.NotEqual(next, Courier.CurrentTile);
    }

    [Fact]
    public void The_battle_is_saved_when_the_stacks_are_open_and_nobody_is_in_them_yet()
    {
        Place(6, 7);
        while (At(7, 9).linkedDoor!.isLocked)
            run.EndTurn();
        run.Until(() => Saves.Checkpoints.Count == 1);
    }

    [Fact]
    public void Only_who_is_late_is_told_that_he_waits()
    {
        TimeManager.Instance.currentTime = 50;
        run.Seconds(6);
        TimeManager.Instance.currentTime = 1;
        Assert.Equal(0, Hints);

        for (var turn = 0; turn < 4; turn++)
            run.EndTurn();
        run.Frames(2);
        Assert.Equal(1, Hints);
        run = run.Reloaded();
        run.Graduate();
        run.EndTurn();
        run.Frames(2);
        Assert.Equal(1, Hints);
    }

    [Fact]
    public void Until_the_stacks_no_alien_of_any_kind_can_harm_a_human()
    {
        var (matriarch, courier) = (On(1, 1), On(5, 2));
        run.Walk(matriarch, 4, 2);
        Assert.Throws<Setback>(() => run.Slay(matriarch, courier));
        Assert.Equal(5, courier.health.data.Value);

        // A Disruptor can make them forget.
        var allowed = ((string[])["Matriarch", "Striker", "Disruptor", "Goliath"])
            .SelectMany(kind => Templates.Find($"units/{kind}")!.Get<EntityAbilities>()!.startingAbilities)
            .Append(Templates.Find("abilities/disruptor/Enthrall")!.Get<Ability>()!)
            .Where(ability => IsForHumans(ability) && !DisableUnitActionPassiveEffect.IsActionDisabled(matriarch, ability.Object));
        Assert.Equal(["Forget"], allowed.Select(ability => ability.Name));
    }

    static bool IsForHumans(Ability ability) => ability.abilityType == AbilityType.Activated
        && ability.Object.GetAll<AbilityEffect>().Select(effect => effect.aoeConfig)
            .Append(ability.activatedAbilityConfig.pickConfig)
            .Any(area => area.targetConfig.targetTypes.HasFlag(TargetConfig.EffectTargetTypes.Enemy));

    [Fact]
    public void A_courier_who_looks_round_withdraws_the_word()
    {
        run.Walk(On(1, 1), 4, 3);

        run.EndTurn();

        run.Until(() => LoseScreen.Instance.ui!.Active);
        Assert.Equal(ObjectiveStatus.Failed, Follow);
        Assert.Contains("The courier has seen one of you", LoseScreen.Instance.ui!.Below<Verdict>()!.Get<Label>()!.Text);
    }

    [Fact]
    public void Who_has_lost_by_a_reader_that_got_away_reads_no_word_of_the_courier()
    {
        On(2, 8).Flee();
        run.Until(() => LoseScreen.Instance.ui!.Active);
        Assert.Contains("Somebody got away", LoseScreen.Instance.ui!.Below<Verdict>()!.Get<Label>()!.Text);
    }

    [Fact]
    public void A_way_across_a_loose_board_is_shown_in_yellow_and_the_warden_comes_to_look()
    {
        var (striker, warden) = (On(0, 1), Named<Entity>("LowGuard"));
        Assert.DoesNotContain(LifeformManager.Instance.AlienCharacterEntities, alien => alien.HasLabel("ControllerTrap"));
        Assert.Equal([Unit.AlertState.Calm, Unit.AlertState.Suspicious],
            new[] { At(11, 6), At(12, 6) }.Select(tile => PathWarning.Of([tile], striker)));

        striker.canBeSeen = false;
        striker.movement.TeleportUnit(At(12, 9).Transform);
        striker.Reach(At(12, 9).pathNode);
        run.Until(() => warden.unit!.alertState == Unit.AlertState.Suspicious, seconds: 5);
    }

    [Fact]
    public void The_duct_from_the_stacks_shows_her_what_they_have_kept()
    {
        var matriarch = On(1, 1);
        run.MakeHumansDummies();
        matriarch.movement.TeleportUnit(At(8, 6).Transform);
        run.UntilOrdersAreTaken();

        run.Hide(matriarch, 8, 5);
        run.Crawl(matriarch, 11, 5);
        run.Walk(matriarch, 11, 4);

        Assert.Equal(ObjectiveStatus.Completed, Named<Objective>("Glass").CurrentStatus);
    }
}
