using Tarnwick.Saving;
using static TurnManager;

public sealed class TurnManagerTests
{
    [Fact]
    public void The_player_ends_his_turn_and_the_humans_act_one_by_one()
    {
        using var battle = new Battle();
        battle.Alien("Grunt");
        battle.Human("Second", 2, Work);
        battle.Human("First", 1, Work);
        battle.Human("Away", 0, Work).Object.SetActive(false);
        battle.Human("Exiled", 0, Work).isExiled = true;
        battle.Human("Idle", 3);
        battle.Start();
        battle.Seconds(3);
        Assert.Equal(["Grunt starts"], battle.Heard);

        battle.EndTurn();
        // Too early: it counts for no turn.
        Battle.Turns.OnButtonPress();
        battle.Until(() => currentTurn == TurnType.Alien);
        battle.Seconds(1);

        Assert.Equal(["Grunt starts", "Grunt ends", "First starts", "Second starts", "Idle starts",
            "First works", "First ends", "duck", "duck done", "Second works", "Second ends", "Grunt starts"], battle.Heard);
        Assert.Equal((TurnType.Alien, 1, 3, 2),
            (currentTurn, Battle.Turns.turnsPassed, Battle.Turns.turnCount, Battle.Turns.playerTurnsTaken));

        IEnumerator Work(Entity unit)
        {
            yield return Wait.Seconds(0.1f);
            battle.Heard.Add($"{unit.Name} works");
            if (unit.Name == "First")
                Reactions.Instance.AddReaction(battle.Reaction(unit, "duck"));
        }
    }

    [Theory]
    [InlineData("destroyed")]
    [InlineData("deactivated")]
    [InlineData("failing")]
    public void Who_leaves_in_his_own_turn_does_not_hold_up_the_next(string how)
    {
        using var battle = new Battle();
        battle.Human("Leaver", 1, Leave);
        battle.Human("Next", 2, _ => new object[] { Wait.Seconds(0.1f) }.GetEnumerator());
        battle.Start();
        battle.EndTurn();
        battle.Until(() => currentTurn == TurnType.Alien, seconds: 1);

        Assert.Contains("Next ends", battle.Heard);
        Assert.Equal(how == "failing" ? 1 : 0, battle.TakeErrors().Count);

        IEnumerator Leave(Entity unit)
        {
            yield return Wait.Seconds(0.1f);
            if (how == "failing")
                throw new InvalidOperationException("It can't decide.");
            if (how == "destroyed")
                unit.Object.Destroy();
            else
                unit.Object.SetActive(false);
            // As a pass does, it goes on for as long as the unit is there.
            yield return unit.Run(new object[] { Wait.Until(() => false) }.GetEnumerator());
        }
    }

    [Fact]
    public void Whatever_is_due_reacts_while_the_player_thinks_and_before_the_battle_is_saved()
    {
        using var battle = new Battle();
        var matriarch = battle.Alien("Matriarch");
        matriarch.labels.Add("Matriarch");
        // It comes too late for the reactions at the start of the turn.
        matriarch.events.onTurnStart.Add(() => matriarch.After(0.01f, React));
        battle.Start();
        battle.Seconds(0.3f);
        React();
        battle.Seconds(0.3f);

        Assert.Equal(["Matriarch starts", "shiver", "shiver done", "shiver", "shiver done"], battle.Heard);
        battle.EndTurn();

        void React() => Reactions.Instance.AddReaction(battle.Reaction(matriarch, "shiver"));
    }

    [Fact]
    public void A_camera_that_never_arrives_holds_up_the_battle_only_for_a_while()
    {
        using var run = new TestRun("Level_Outpost");
        run.MakeHumansDummies();
        CameraManager.Instance.enabled = false;
        FocusPointCam.Instance.SetCurrent(new SceneObject("Out of reach").Add<FocusPoint>());
        TurnManager.Instance.OnButtonPress();
        run.Seconds(5);
        Assert.Equal((TurnType.Human, 0), (currentTurn, TurnManager.Instance.turnsPassed));
        run.Until(() => TurnManager.Instance.turnsPassed == 1, seconds: 20);
    }

    [Fact]
    public void A_listener_that_fails_costs_neither_side_its_turn()
    {
        using var run = new TestRun("Level_Outpost");
        run.MakeHumansDummies();
        var bus = GlobalEventsManager.Instance;
        bus.onStartTurn.Add(_ => throw new InvalidOperationException("on purpose"));
        bus.onEndTurn.Add(_ => throw new InvalidOperationException("on purpose"));
        var swarm = LifeformManager.Instance.AllEntities.Where(unit => unit.turn == TurnType.Alien && unit.ap.max.Value > 0).ToList();
        swarm.ForEach(unit => unit.ap.data.Value = 0);

        TurnManager.Instance.OnButtonPress();
        run.Until(() => TurnManager.Instance.turnsPassed == 1 && TurnManager.Instance.waitsForPlayer, seconds: 20);

        Assert.All(swarm, unit => Assert.Equal(unit.ap.max.Value, unit.ap.data.Value));
        Assert.Equal(4, run.TakeErrors().Count);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void A_turn_begins_with_the_unit_that_was_selected_last_if_it_lives(int health, bool isSelected)
    {
        using var battle = new Battle();
        var (grunt, taps) = (battle.Alien("Grunt"), Tarnwick.FindInteractableObjects.Instance);
        battle.Start();
        taps.Select(grunt.Object);
        battle.EndTurn();
        Assert.Null(taps.Selectable);
        grunt.health.data.Value = health;
        battle.Until(() => Battle.Turns.waitsForPlayer);
        Assert.Equal(isSelected, taps.Selectable == grunt.Object);
    }

    [Fact]
    public void A_turn_begins_with_the_alien_that_had_the_last_order_though_the_player_has_looked_at_a_guard_since()
    {
        using var run = Raid.Begin("Level_Outpost");
        var (grunt, taps) = (Raid.Swarm.Find(alien => alien.Name == "Grunt")!, Tarnwick.FindInteractableObjects.Instance);
        taps.Select(grunt.Object);
        taps.Select(Raid.Garrison.Find(human => human.Name == "LowGuard")!.Object);

        run.EndTurn();

        Assert.Equal(grunt, Tarnwick.FindInteractableObjects.SelectedUnit);
    }

    [Fact]
    public void Once_the_battle_is_decided_no_further_human_acts_and_no_turn_begins()
    {
        using var battle = new Battle();
        battle.Human("Winner", 1, Win);
        battle.Human("Late", 2, Win);
        battle.Start();
        battle.EndTurn();
        battle.Seconds(2);
        Assert.Equal(["Winner starts", "Late starts", "Winner ends"], battle.Heard);
        Assert.Equal(TurnType.Human, currentTurn);

        static IEnumerator Win(Entity unit)
        {
            yield return null;
            GameStateManager.Instance.CurrentGameState = GameState.Loss;
        }
    }

    [Fact]
    public void A_saved_battle_goes_on_in_the_middle_of_the_turn()
    {
        using var battle = new Battle();
        var grunt = battle.Alien("Grunt");
        (LoadLevelManager.slotToLoad, LoadLevelManager.stage) = ("any", LoadLevelManager.Stage.Starting);
        InitialisationManager.Instance.onGameStartEvery.Raise();
        LoadLevelManager.stage = LoadLevelManager.Stage.Done;
        battle.Frames(3);
        Assert.Empty(battle.Heard);
        Assert.Equal([grunt], Battle.Turns.levelEntities);

        battle.EndTurn();
        battle.Until(() => currentTurn == TurnType.Alien);
        Assert.Equal(["Grunt ends", "Grunt starts"], battle.Heard);
    }

    [Theory]
    [InlineData(1.4f, false, false, TurnType.Alien)]
    [InlineData(1.6f, false, false, TurnType.Human)]
    [InlineData(1.6f, true, false, TurnType.Alien)]
    [InlineData(1.6f, false, true, TurnType.Alien)]
    public void The_turn_ends_when_the_button_is_held_long_enough(float seconds, bool isPaused, bool isForbidden, TurnType turn)
    {
        using var battle = new Battle();
        battle.Human("Guard", 0, _ => new object[] { Wait.Seconds(1) }.GetEnumerator());
        battle.Start();
        if (isForbidden)
        {
            var rule = new DisableUIPassiveEffect();
            rule.Init();
            rule.enabled = true;
        }
        if (isPaused)
            TimeManager.Instance.Pause();
        battle.Frames(1);
        Battle.Turns.StartTimer();
        battle.Seconds(seconds);
        Battle.Turns.ResetTimer();
        battle.Frames(2);
        Assert.Equal(turn, currentTurn);
    }

    [Fact]
    public void A_controllers_pointer_is_shown_only_while_the_player_can_act()
    {
        using var battle = new Battle();
        battle.Human("guard", turn: _ => new object[] { Wait.Seconds(1) }.GetEnumerator());
        Signals.Press(Key.PadSouth);
        battle.Frames(1);
        battle.Start();
        List<bool> seen = [TarnwickCursor.isVisible];
        Action[] steps = [TimeManager.Instance.Pause, TimeManager.Instance.UnPause, battle.EndTurn, () => battle.Seconds(2)];
        foreach (var step in steps)
        {
            step();
            battle.Frames(2);
            seen.Add(TarnwickCursor.isVisible);
        }
        Assert.Equal([true, false, true, false, true], seen);
    }

    [Fact]
    public void The_announcer_greets_once_and_speaks_up_after_a_long_silence()
    {
        using var battle = new Battle();
        new SceneObject("Dialogue").Add<DialogueSystem>();
        var heard = new List<string>();
        GlobalEventsManager.Instance.onPAEventTrigger.Add((what, chance) => heard.Add($"{Battle.Turns.turnsPassed} {what} {chance}"));
        battle.Start();
        for (var round = 1; round <= 11; round++)
        {
            battle.EndTurn();
            battle.Until(() => currentTurn == TurnType.Alien);
            if (round == 10)
                GlobalEventsManager.Instance.onPAMessageSuccess.Raise();
        }
        Assert.Equal(["1 OpeningMessage2 100", "9 MiscMessage 50", "10 MiscMessage 50"], heard);
    }
}
