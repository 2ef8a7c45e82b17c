using Tarnwick;
using static GameOverAction;
using static Script;

/// <summary>The actions that need a whole battle with its screens.</summary>
public sealed class BattleActionTests : IDisposable
{
    readonly TestRun run = new("Level_Outpost");

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData(GameOverReason.Win, GameState.Victory, "next")]
    [InlineData(GameOverReason.EndGameWin, GameState.Victory, "end")]
    [InlineData(GameOverReason.BetaLevelWin, GameState.Victory, "beta")]
    [InlineData(GameOverReason.TutorialWin, GameState.Victory, "")]
    [InlineData(GameOverReason.WaveLose, GameState.Loss, "")]
    [InlineData(GameOverReason.Draw, GameState.InProgress, "")]
    public void Each_end_has_its_outcome_and_its_way_on(GameOverReason reason, GameState outcome, string button)
    {
        var (told, screen) = (Bus.onGameOver.Counted(), WinScreen.Instance);

        Make<GameOverAction>(it => it.reason = reason).DoAction();
        run.Seconds(3);

        (string Name, SceneObject? Button)[] buttons =
            [("next", screen.nextLevelContinue), ("end", screen.endGameContinue), ("beta", screen.betaLevelContinue)];
        Assert.Equal((outcome, 1), (GameStateManager.Instance.currentGameState, told()));
        Assert.Equal(button, string.Concat(buttons.Where(one => one.Button!.Active).Select(one => one.Name)));
    }

    [Fact]
    public void A_pause_that_an_aliens_step_sets_off_ends_when_the_door_has_opened_for_which_it_waits()
    {
        run.MakeHumansDummies();
        var (alien, step) = Raid.Swarm.SelectMany(unit => unit.CurrentTile!.pathNode.movementConnections, (unit, next) => (unit, next))
            .First(way => !way.next.IsObstructedByEntity(way.unit));
        var door = Door.doors.First(one => one.Alive() && !one.isLocked && one.state == Door.DoorState.Closed);
        var pause = Make<ReactionAction>();
        run.Frames(1);
        pause.onReaction.Add(() => door.Open(null));
        Bus.onDoorOpened.Add((_, _) => pause.StopReaction());
        Bus.onEntityReachedTile.Add((_, _, _) => pause.DoAction());

        alien.Run(alien.actions!.DoAction(DefaultActions.Instance.move, step.tile.Object));

        run.Until(() => door.state == Door.DoorState.Open && !TurnManager.IsSomeoneDoingSomething, seconds: 15);
    }

    [Fact]
    public void Two_areas_that_are_to_be_purged_are_both_hatched_until_each_is_gone()
    {
        var rooms = Scenes.All<Room>().Take(2).ToList();
        var purges = rooms.ConvertAll(room =>
            Make<PurgeAction>(it => (it.purgeParents, it.isAnnounced, it.blackoutDelay) = ([room.Object], true, 1)));
        run.Frames(2);
        Assert.True(AreHatched(rooms[0]) && AreHatched(rooms[1]));

        purges[0].DoAction();
        run.Seconds(2);
        Assert.True(!AreHatched(rooms[0]) && AreHatched(rooms[1]));

        static bool AreHatched(Room room)
        {
            var marks = Scenes.Object("Wang type - Purge Area")!.Children.Where(mark => mark.Active)
                .Select(mark => Grid.Instance.GetGridObject<Tile>(mark.Transform.Position)).ToHashSet();
            return room.AllBelow<Tile>().TrueForAll(marks.Contains);
        }
    }

    [Fact]
    public void A_goal_that_is_reached_tells_of_no_optional_part_as_lost_however_far_below_it()
    {
        var goal = Goal(ObjectiveType.Main, parent: null);
        var part = Goal(ObjectiveType.Main, goal);
        Goal(ObjectiveType.Optional, part);

        goal.Complete();
        run.Frames(3);

        Assert.False(Menus.Shows("Lost: "));

        static Objective Goal(ObjectiveType type, Objective? parent)
        {
            var made = Make<Objective>(
                it => (it.objectiveUIText, it.objectivePriority) = ("missions/outpost/key", type), parent.OrNone()?.Object);
            made.Reveal();
            return made;
        }
    }

    [Fact]
    public void A_ban_is_made_once_and_lifted_by_its_like_and_all_rules_are_lifted_together()
    {
        var (grunt, move) = (Named<Entity>("Grunt"), DefaultActions.Instance.move!);
        var rules = PassiveEffectManager.Instance.passiveEffects;
        void NoWalking(UnitRuleAction action) =>
            action.config = new() { unitType = UnitTypeEnum.Label, labels = ["Grunt"], actions = [move] };

        Make<DisableUnitAction>(NoWalking).DoAction();
        Assert.True(DisableUnitActionPassiveEffect.IsActionDisabled(grunt, move));
        Make<EnableUnitAction>(NoWalking).DoAction();
        Assert.False(DisableUnitActionPassiveEffect.IsActionDisabled(grunt, move));
        Make<DisableUnitAction>(NoWalking).DoAction();
        Make<DisableUIAction>().DoAction();
        Assert.Equal([true, true], rules.Select(rule => rule.enabled));

        Make<EnableUnitAction>(it => it.config.actionScope = PassiveEffect.ActionScopeEnum.AllActions).DoAction();
        Assert.Equal([false, false], rules.Select(rule => rule.enabled));
        Assert.False(HandleScreenOverlays.Instance!.IsEndTurnButtonActive);
        Make<EnableUIAction>().DoAction();
        Assert.True(HandleScreenOverlays.Instance.IsEndTurnButtonActive);
    }

    [Theory]
    [InlineData(Key.MouseLeft)]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    public void A_lessons_text_must_be_typed_out_before_a_tap_or_a_key_counts(Key key)
    {
        var lesson = Make<Tutorial>();
        var text = Make<Label>(it =>
            (it.Text, it.Object.Add<TypeWriterEffect>().enabled) = ("Keep out of the guard's sight.", true));
        lesson.lastTut = text.Object;
        var trigger = Make<TutorialTextCompleteOnTapTrigger>();

        run.Press(key);
        run.Until(() => text.Get<TypeWriterEffect>()!.textComplete, seconds: 20);
        run.Frames(2);
        Assert.False(trigger.triggered);
        run.Press(key);

        Assert.True(trigger.triggered);
    }
}
