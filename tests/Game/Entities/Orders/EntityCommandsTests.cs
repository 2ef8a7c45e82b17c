using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using Game.Actions;
using QUON.Utils;
using Tarnwick;
using static EntityCommands;

public sealed class EntityCommandsTests : IDisposable
{
    // The alien stands three steps west of the locker's front, with a friend south of it and a guard far off.
    const string Rooms = """
        +---+---+---+---+---+
        | a   a   a   a | b |
        +   +   +   +   +   +
        | a   a   a   a | b |
        +   +   +   +   +   +
        | a   a   a   a | b |
        +   +   +   +   +   +
        | a   a   a   .L| b |
        +---+---+---+---+---+
        """;

    /// <summary>A change to the scene, and the commands that it forbids.</summary>
    static readonly Dictionary<string, (Action<EntityCommandsTests> Bend, ActionType[] Refused)> rules = new()
    {
        ["nothing"] = (_ => { }, []),
        ["the computer's unit"] = (test => test.Commands.isControllable = false, All),
        ["the other side's turn"] = (_ => Arena.Turn(TurnManager.TurnType.Human), All),
        ["somebody dies"] = (test => test.friend.health.data.Value = 0, All),
        ["its ability runs"] = (test => test.Give("Leap").Object.Add<MoveEffect>().OnPrepare(), All),
        ["held fast"] = (test => EffectInstanceManager.Instance.effectInstances.Add(
            new ImmobilizeForTime { cachedEffectTargetGOs = [test.alien.Object] }), All),
        ["no walking"] = (test => test.Commands.allowMoveCommands = false, [ActionType.Move, ActionType.EnterHidingSpot]),
        ["no points"] = (test => test.alien.ap.data.Value = 0, [ActionType.Move, ActionType.Attack, ActionType.EnterHidingSpot]),
        ["no points, free steps"] = (test => (test.alien.ap.data.Value, test.alien.movement.isFreeMovement) = (0, true),
            [ActionType.Attack, ActionType.EnterHidingSpot]),
        ["a point short of the locker"] = (test => test.alien.ap.data.Value = 3, [ActionType.EnterHidingSpot]),
        ["no hiding"] = (test => test.Commands.allowInHidingSpots = false, [ActionType.EnterHidingSpot]),
        ["vents only"] = (test => test.Commands.validHidingSpots = HidingSpotType.Vent, [ActionType.EnterHidingSpot]),
        ["the locker is taken"] = (test => test.locker.occupier = test.friend, [ActionType.EnterHidingSpot]),
        ["a way off the door"] = (test => test.door.sideA.Clear(), [ActionType.OpenDoor]),
        ["no attacking"] = (test => test.Commands.allowAttackCommands = false, [ActionType.Attack]),
        ["the guard is invisible"] = (test => test.guard.animationConfig!.IsInvisible = true, [ActionType.Attack]),
        ["a lesson"] = (test => PassiveEffectManager.Instance.passiveEffects.Add(new DisableUnitActionPassiveEffect
        {
            enabled = true,
            config = { unitType = UnitTypeEnum.Any, actions = [test.arena.Actions.attack!] },
        }), [ActionType.Attack]),
    };

    readonly Arena arena =
        new(Rooms, "{ L: { extends: props/HidingSpot, components: [HidingSpot: { hidingSpotType: Locker }] } }");
    readonly FindInteractableObjects taps = new SceneObject("Taps").Add<FindInteractableObjects>();
    readonly HidingSpot locker = Scenes.First<HidingSpot>()!;
    readonly Entity alien, friend, guard;
    readonly Door door;

    public EntityCommandsTests()
    {
        var managers = new SceneObject("More managers");
        managers.Add<EffectInstanceManager>();
        managers.Add<GroupAttack>();
        managers.Add<PathPrediction>();
        managers.Add<TileHighlightPlayer>().moveAreaTileset = Templates.Get("marks/Area")!.Get<WangTileset>();
        var marks = managers.Add<DefaultPrefabs>();
        marks.TileLine = marks.TilePoint = marks.TileEndMark = marks.TileTarget =
            Templates.Get("marks/PathLine")!.Get<TileEffects>();
        marks.TileLine!.Object.CreatePool();
        arena.Actions.enterHidingSpot = Arena.Template<EnterHidingSpot>();
        arena.Actions.exitHidingSpot = Arena.Template<ExitHidingSpot>();
        arena.Equip = unit =>
        {
            unit.Add<EntityCommands>().isControllable = unit.Get<Entity>()!.faction == Faction.Alien;
            unit.Add<EntityAbilities>().isLoaded = true;
            unit.Add<UIInfo>();
        };
        alien = arena.Place(0, 1, Faction.Alien, points: 4);
        friend = arena.Place(0, 0, Faction.Alien);
        guard = arena.Place(2, 3, Faction.Human);
        door = arena.Put<Door>(3, 3);
        door.sideA.Add(alien.centerGridObject!);
        Scenes.All<TileFogOfWar>().ForEach(fog => fog.RevealTile());
        Arena.Turn(TurnManager.TurnType.Alien);
        arena.Frames(1);
        taps.Select(alien.Object);
    }

    public void Dispose() => arena.Dispose();

    public static TheoryData<string> Rules => [.. rules.Keys];

    static ActionType[] All => [ActionType.Move, ActionType.Attack, ActionType.EnterHidingSpot, ActionType.OpenDoor];

    EntityCommands Commands => alien.commands!;

    /// <summary>The cells whose pieces of the outline lie on the floor.</summary>
    static string Area => string.Join(' ', Scenes.Object("Wang type - Move Area")!.Children.Where(piece => piece.Active)
        .Select(piece => $"{piece.Transform.Position.X}{piece.Transform.Position.Z}").Order());

    Ability Give(string name) => alien.abilities!.CreateAbility(new SceneObject(name, new Transform()).Add<Ability>())!;

    /// <summary>The first tap points, the second commands.</summary>
    void Tap(Component target)
    {
        taps.HoverEnter(target.Object);
        if (taps.Selectable!.Get<Entity>().OrNone() is { isGroupAttacking: true })
            taps.GACommand(taps.Selectable, target.Object);
        else
            taps.Command(taps.Selectable, target.Object);
    }

    void Rest() => arena.Until(() => Commands.currentAction == null && !TurnManager.IsSomeoneDoingSomething);

    [Theory, MemberData(nameof(Rules))]
    public void Each_rule_refuses_its_own_commands_and_no_others(string rule)
    {
        rules[rule].Bend(this);
        SceneObject[] targets = [arena[1, 1].Object, guard.Object, locker.Object, door.Object];

        Assert.Equal(All, targets.Select(Commands.GetAttemptedActionType));
        Assert.Equal(rules[rule].Refused, All.Where((type, i) => !Commands.CanUseActionType(type, targets[i])));
    }

    [Fact]
    public void Asking_for_a_hiding_spot_never_touches_the_units_points()
    {
        var changes = 0;
        alien.ap.data.onValueChanged.Add((_, _) => changes++);
        Assert.True(Commands.CanReachHidingSpot(locker));
        Assert.Equal(0, changes);
    }

    [Theory]
    [InlineData(Key.MouseLeft, false)]
    [InlineData(Key.PadSouth, true)]
    public void A_friend_is_not_attacked_but_with_a_controller_selected(Key last, bool isSelected)
    {
        Signals.Press(last);
        arena.Frames(1);

        Tap(friend);

        Assert.Null(Commands.currentAction);
        Assert.Equal((isSelected ? friend : alien).Object, taps.Selectable);
        alien.unit!.allowFriendlyFire = true;
        Assert.Equal((true, false), (Commands.AttackChecks(friend.Object), Commands.AttackChecks(alien.Object)));
    }

    [Fact]
    public void A_unit_walks_the_path_that_was_shown_and_hears_no_other_order_meanwhile()
    {
        Tap(arena[3, 1]);
        arena.Frames(10);
        Assert.False(Commands.DisplayMoveArea);
        Tap(arena[0, 2]);
        Rest();

        Assert.Equal((arena[3, 1].tile, 1), (alien.CurrentTile, alien.ap.data.Value));
        Assert.Equal("21 31 32", Area);
    }

    [Fact]
    public void The_move_area_follows_points_fog_neighbours_and_selection()
    {
        arena[0, 2].tile.tileFOW.fowState = TileVisibilityState.Blackout;
        alien.ap.data.Value = 1;
        Assert.Equal("01 11", Area);
        new SceneObject("Fog").Add<FogOfWarManager>().Recalculate();
        Assert.Equal("01 02 11", Area);
        arena.Do(friend, arena.Actions.move, arena.Path((0, 0), (1, 0), (1, 1)));
        Assert.Equal("00 01 02", Area);
        alien.ap.data.Value = 0;
        Assert.Equal("", Area);
        alien.ap.data.Value = 1;
        taps.Select(null);
        Assert.Equal(("", false), (Area, Commands.DisplayMoveArea));
    }

    [Fact]
    public void Who_hides_comes_out_only_with_a_way_to_go_and_nobody_before_the_door()
    {
        Tap(locker);
        Rest();
        Assert.Equal((locker, 0), (alien.hidingSpot, alien.ap.data.Value));
        alien.OnTurnStart();
        var tile = arena[2, 1].Object;
        Assert.Equal(ActionType.ExitHidingSpot, Commands.GetAttemptedActionType(tile));

        Assert.False(Commands.CanUseActionType(ActionType.ExitHidingSpot, arena[4, 0].Object));
        Assert.True(Commands.CanUseActionType(ActionType.ExitHidingSpot, tile));
        friend.movement.TeleportUnit(arena[3, 1].Transform);
        Assert.False(Commands.CanUseActionType(ActionType.ExitHidingSpot, tile) || Commands.AttackChecks(guard.Object));

        friend.movement.TeleportUnit(arena[0, 0].Transform);
        Tap(arena[2, 1]);
        Rest();
        Assert.Equal((null, arena[2, 1].tile), (alien.hidingSpot, alien.CurrentTile));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_action_that_reports_at_once_or_never_leaves_the_unit_free(bool reports)
    {
        arena.Actions.attack = reports ? Arena.Template<Instant>() : Arena.Template<Silent>();
        Tap(guard);
        Assert.Equal(reports, Commands.currentAction == null);
        arena.Frames(3);
        Assert.True(Commands.CanUseActionType(ActionType.Attack, guard.Object));
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 0)]
    public void An_order_binds_its_tiles_and_its_unit_takes_another_unless_it_is_carried_out(bool isCarriedOut, int x)
    {
        GroupAttack.Instance.ToggleGroupAttack(true);
        Tap(arena[2, 1]);
        arena.Frames(30);
        Assert.Equal(arena[0, 1].tile, alien.CurrentTile);
        Assert.True(Commands.CanUseActionType(ActionType.Attack, guard.Object));
        taps.Select(friend.Object);
        Assert.Equal((true, false), (Area.Contains("20"), Area.Contains("21")));

        if (isCarriedOut)
            GroupAttack.Instance.StartGroupAttack();
        else
            GroupAttack.Instance.CancelGroupAttack();
        Assert.Equal(isCarriedOut, !Commands.CanUseActionType(ActionType.Attack, guard.Object));
        Rest();

        Assert.Equal(arena[x, 1].tile, alien.CurrentTile);
        Assert.True(Commands.CanUseActionType(ActionType.Attack, guard.Object));
    }

    [Fact]
    public void A_new_order_keeps_its_marks_and_one_without_a_way_holds_nobody_up()
    {
        GroupAttack.Instance.ToggleGroupAttack(true);
        arena.Do(alien, arena.Actions.move, arena[2, 1].Object);
        var first = alien.actions!.action;
        arena.Do(alien, arena.Actions.move, arena[3, 1].Object);
        arena.Frames(1);
        Assert.False(first.Alive());
        Assert.Contains(Scenes.All<TileEffects>(), mark => !mark.Get<Tile>().Alive()
            && mark.Transform.Position with { Y = 0 } == arena[1, 1].Position);

        arena.Do(friend, arena.Actions.move, locker.Object);
        GroupAttack.Instance.ToggleGroupAttack(false);
        arena.Frames(1);
        Assert.False(TurnManager.IsSomeoneDoingSomething);
    }

    [Fact]
    public void The_marking_ability_takes_an_enemy_and_lets_go_of_the_one_that_it_has()
    {
        Assert.False(Commands.CanUseActionType(ActionType.GroupAttack, guard.Object));
        var mark = Give("abl_active_groupAttack");
        var uses = 0;
        alien.events.onAbilityActivate.Add((_, _, _) => uses++);
        Assert.True(Commands.CanUseActionType(ActionType.GroupAttack, guard.Object));

        Commands.DoActionType(ActionType.GroupAttack, guard.Object);
        alien.MainAttack!.groupAttackTarget = guard;
        mark.targets.Add(new(guard.Object, TargetType.PickTarget));
        Commands.DoActionType(ActionType.GroupAttack, guard.Object);

        Assert.Equal((1, false), (uses, alien.IsMyGroupAttackAbilityActive));
    }

    sealed class Instant : BasicAction
    {
        public override IEnumerator DoAction(object? target)
        {
            OnActionFinish(null);
            yield break;
        }
    }

    sealed class Silent : BasicAction
    {
        public override IEnumerator DoAction(object? target) { yield return null; }
    }
}
