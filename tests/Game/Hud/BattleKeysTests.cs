using Brisko.Widget;
using Tarnwick;
using ZORV_HORDE.UI;

public sealed class BattleKeysTests
{
    [Fact]
    public void Escape_halts_the_battle_and_lets_it_go_on_unless_it_closes_the_console_and_G_waits_meanwhile()
    {
        using var run = new TestRun();
        DeveloperConsole.isAllowed = true;
        run.Open("Level_Outpost");
        run.Until(() => TurnManager.Instance.waitsForPlayer);

        Assert.Equal((true, false), After(Key.Escape, Key.G));
        Assert.Equal((false, true), After(Key.Escape, Key.G));
        Assert.Equal((false, true), After(Key.F1, Key.Escape));

        (bool Halted, bool InGroup) After(params Key[] keys)
        {
            foreach (var key in keys)
                run.Press(key);
            return (TimeManager.Instance.paused, GroupAttack.Instance.globalGroupAttack);
        }
    }

    [Theory]
    [InlineData("the first words of the training")]
    [InlineData("a remark in the waves")]
    [InlineData("the menu")]
    public void Whoever_leads_on_by_Enter_and_presses_it_once_too_often_keeps_his_turn(string from)
    {
        using var battle = from == "a remark in the waves" ? new WaveRun().Enter("Saved/New") : null;
        using var level = battle is null ? new TestRun(from == "the menu" ? "Level_Outpost" : "Level_0_Training") : null;
        var run = battle?.Run ?? level!;
        run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 30);
        if (battle is not null)
            BattleTutorial.Instance!.RunCritTutorial();
        else if (from == "the menu")
            run.Press(Key.Escape);
        run.Seconds(10);
        Assert.True(IsCovered());
        run.Press(Key.Enter);
        run.Seconds(0.2f);
        run.Press(Key.Enter);
        run.Seconds(1);
        Assert.Equal((false, true), (IsCovered(), TurnManager.Instance.waitsForPlayer));

        run.Press(Key.Enter);
        run.Seconds(1);
        Assert.False(TurnManager.Instance.waitsForPlayer);

        static bool IsCovered() => Tutorial.IsTutorialDisplaying || BattleTutorial.IsToBeRead || PauseMenu.IsPauseMenuActive;
    }

    /// <param name="isShownAround">The camera looks at somebody before he can give orders.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void So_does_who_presses_it_again_just_as_the_humans_have_moved(bool isShownAround)
    {
        using var run = new TestRun("Level_Outpost");
        GlobalEventsManager.Instance.onStartTurn.Add(turn =>
        {
            if (isShownAround && turn == TurnManager.TurnType.Alien)
                FocusPointCam.Instance.SetDefaultFocusPoint(Raid.Garrison[^1].Transform);
        });
        EndTurn(run);
        run.Press(Key.Enter);
        run.Seconds(1);
        Assert.True(TurnManager.Instance.waitsForPlayer);

        run.Press(Key.Enter);
        run.Seconds(1);
        Assert.False(TurnManager.Instance.waitsForPlayer);
    }

    [Fact]
    public void Who_has_to_hold_a_button_for_it_can_begin_as_soon_as_the_humans_have_moved()
    {
        using var run = new TestRun("Level_Outpost");
        EndTurn(run);
        run.Hold(Key.PadNorth, 1.5f);
        Assert.False(TurnManager.Instance.waitsForPlayer);
    }

    /// <summary>Until the player can end the next one.</summary>
    static void EndTurn(TestRun run)
    {
        run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 30);
        run.Seconds(1);
        run.Press(Key.Enter);
        run.Until(() => !TurnManager.IsPlayersTurn);
        run.Until(() => EndTurnButton.CanEndTurn, seconds: 60);
        run.Frames(2);
    }

    /// <summary>The picture stands still while the battle behind the menu comes back.</summary>
    [Fact]
    public void So_does_he_on_a_slow_machine()
    {
        using var run = new TestRun("Level_Outpost");
        run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 30);
        run.Press(Key.Escape);
        run.Seconds(2);
        run.Press(Key.Enter);
        for (var i = 0; i < 2; i++)
            Loop.Frame(1);
        run.Press(Key.Enter);
        run.Seconds(1);
        Assert.Equal((false, true), (PauseMenu.IsPauseMenuActive, TurnManager.Instance.waitsForPlayer));
    }

    [Fact]
    public void While_he_holds_the_key_that_has_closed_the_menu_all_others_are_heard()
    {
        using var run = new TestRun("Level_Outpost");
        run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 30);
        run.Press(Key.Escape);
        run.Seconds(2);
        Signals.Press(Key.Enter);
        run.Seconds(1);
        var before = FindInteractableObjects.SelectedUnit;
        run.Press(Key.Tab);
        Assert.NotSame(before, FindInteractableObjects.SelectedUnit);
        run.Press(Key.G);
        Assert.Equal((true, true), (GroupAttack.Instance.globalGroupAttack, TurnManager.Instance.waitsForPlayer));
    }

    [Fact]
    public void Whoever_hopes_to_skip_an_opening_film_by_Enter_keeps_his_first_turn()
    {
        using var run = new TestRun();
        run.Open("Level_1_Mission01", watches: true);
        run.Until(() => Cutscene.current.Alive(), seconds: 20);
        for (var isOver = false; !isOver; run.Seconds(0.3f))
        {
            isOver = !Cutscene.current.Alive();
            run.Press(Key.Enter);
        }
        run.Seconds(1);
        Assert.True(TurnManager.Instance.waitsForPlayer);
    }

    [Theory]
    [InlineData(60, 5)]
    [InlineData(10, 2)]
    public void A_short_press_moves_the_pointer_a_little_and_a_long_one_soon_across_the_picture(int framesASecond, int shortPress)
    {
        using var run = new TestRun("Level_Outpost");
        run.Point(new(100, 400));
        Hold(shortPress);
        Assert.InRange(Input.Pointer.X, 103, 120);
        var start = Input.Pointer.X;
        Hold(2 * framesASecond / 5);
        Assert.InRange(Input.Pointer.X - start, 110, 130);
        Hold(2 * framesASecond);
        Assert.InRange(Input.Pointer.X, Screen.Width - 30, Screen.Width);

        void Hold(int frames)
        {
            Signals.Press(Key.L);
            for (; frames > 0; frames--)
                Loop.Frame(1f / framesASecond);
            Signals.Release(Key.L);
            Loop.Frame(1f / framesASecond);
        }
    }

    [Fact]
    public void By_keys_alone_a_tile_at_a_wall_an_enemy_a_door_and_an_ability_are_clicked_within_three_seconds_each()
    {
        using var run = Raid.Begin("Level_Outpost");
        run.MakeHumansDummies();
        run.Grip = Grip.Of(Device.Keyboard, run);
        var matriarch = LifeformManager.Instance.Matriarch!;
        FindInteractableObjects.Instance.Select(matriarch.Object);
        var tiles = matriarch.movement.GetMoveAreaNodes(matriarch.CurrentTile!.pathNode, default)
            .Select(node => node.tile).Where(tile => tile != matriarch.CurrentTile).ToList();
        var guard = Raid.Garrison[0];
        guard.movement.TeleportUnit(tiles[^1].Transform);
        SceneObject[] things = [tiles.MinBy(tile => tile.pathNode.movementConnections.Count)!.Object, guard.Object,
            Door.doors.Living().First(door => door.Object.Active && door.isLocked).Object];
        foreach (var thing in things)
        {
            LookAtPointCam.Instance.LookAtPoint = thing.Transform.Position;
            run.Seconds(1);
            Time(() => run.PointAt(thing));
        }
        var ability = AbilityBar.Instance!.Buttons[0].Button;
        var clicks = ability.OnClick.Counted();
        Time(() => run.Grip.Press(ability));
        run.Frames(2);
        Assert.Equal(1, clicks());

        void Time(Action act)
        {
            run.Point(new(Screen.Width - 1, Screen.Height / 2));
            run.Frames(1);
            var began = Engine.Time.RealNow;
            act();
            Assert.InRange(Engine.Time.RealNow - began, 0, 3);
        }
    }

    [Fact]
    public void The_pointer_that_keys_move_stays_on_its_tile_and_in_the_picture_and_goes_along_with_Tab()
    {
        using var run = new TestRun("Level_Outpost");
        // Until the mission's title has gone.
        run.Seconds(6);
        run.Point(new Vector2(Screen.Width, Screen.Height) / 2);
        run.Hold(Key.L, 0.1f);
        var floor = Floor();
        run.Hold(Key.A, 0.2f);
        run.Seconds(0.2f);
        Assert.InRange(Vector3.Distance(floor, Floor()), 0, 0.1f);

        run.Hold(Key.D, 3);
        Assert.InRange(TarnwickCursor.CursorPos.X, 1, Screen.Width - 1);
        run.Press(Key.Tab);
        run.Seconds(0.5f);
        Assert.InRange(Vector3.Distance(FindInteractableObjects.SelectedUnit!.Transform.Position, Floor()), 0, 0.1f);

        static Vector3 Floor() => Camera.Main!.RayAt(TarnwickCursor.CursorPos).AtHeight(0)!.Value;
    }

    [Fact]
    public void Enter_ends_no_turn_behind_the_inventory_nor_at_the_question_whether_to_put_an_accessory_on()
    {
        using var battle = new WaveRun(inHub: () => WaveRun.Player.GrantItem(["AccessorySpikedCollar"])).Enter("Saved/New");
        var run = battle.Run;
        run.Seconds(1);
        run.Choose("Button/Switch");
        // With her the battle has begun.
        Assert.Equal((true, WaveRun.Matriarch.Object), (WidgetManager.Instance!.Top!.IsActive, FindInteractableObjects.Instance.Selectable));
        Assert.Equal(0, EndedBy(Key.Enter));

        run.Choose("Tabs/Items");
        run.Click(Scenes.All<InventoryItemTile>().First(tile => tile.itemData!.item.ItemId == "AccessorySpikedCollar"));
        run.Choose("Item/Use");
        run.Click(WaveRun.Matriarch);
        Assert.True(Menus.Named("Ask/Confirm").IsUsable);
        Assert.Equal(0, EndedBy(Key.Enter));
        run.Choose("Button/Switch");
        Assert.False(Menus.Shows("Put it on"), "The inventory lies over a question.");
        run.Press(Key.Escape);
        run.Seconds(1);
        Assert.Equal(1, EndedBy(Key.Enter));

        int EndedBy(Key key)
        {
            var turns = TurnManager.Instance.turnCount;
            run.Press(key);
            run.Seconds(1);
            return TurnManager.Instance.turnCount - turns;
        }
    }

    [Fact]
    public void The_frame_goes_with_the_menu_that_Escape_has_closed()
    {
        using var run = new TestRun();
        run.Open("Level_Outpost");
        run.Until(() => TurnManager.Instance.waitsForPlayer);
        var frame = Scenes.First<ChosenFrame>()!.Get<Picture>()!;
        run.Press(Key.Escape);
        run.Until(() => frame.enabled);
        Signals.Press(Key.Escape);
        run.Frames(1);
        Signals.Release(Key.Escape);
        run.Until(() => !PauseMenuButton.IsMenuOpen);
        Assert.False(frame.enabled);
    }

    [Fact]
    public void Tab_passes_over_an_alien_that_is_dying()
    {
        using var run = Raid.Begin("Level_Outpost");
        var swarm = LifeformManager.Instance.AlienCharacterEntities;
        FindInteractableObjects.Instance.Select(swarm[0].Object);
        swarm[1].Kill();
        run.Frames(2);
        run.Press(Key.Tab);
        Assert.Equal(swarm[2], FindInteractableObjects.SelectedUnit);
    }

    [Theory]
    [InlineData(Key.Tab)]
    [InlineData(Key.G)]
    public void A_film_leaves_the_battles_keys_unheard(Key key)
    {
        using var run = new TestRun();
        run.Open("Level_Archive", watches: true);
        run.Seconds(5);
        run.Press(key);
        run.SkipCutscenes();
        Assert.Equal((null, false), (FindInteractableObjects.Instance.Selectable, GroupAttack.Instance.globalGroupAttack));
    }
}
