using Game.Mutagen;
using Tarnwick;
using ZORV_HORDE.Environment;
using ZORV_HORDE.Waves;

public sealed class TapTests : IDisposable
{
    readonly DrawnLevel level = new(Arena.Room);
    readonly FindInteractableObjects taps;
    readonly List<string> heard = [];

    public TapTests()
    {
        new SceneObject("Time").Add<TimeManager>();
        var mutagen = new SceneObject("Mutagen", new Transform());
        mutagen.Add<Singleton>().singletonType = mutagen.Add<MutagenManager>();
        mutagen.Copy();
        var eye = new SceneObject("Eye");
        eye.Transform.Position = new(2, 8, 1);
        eye.Transform.LookAlong(-Vector3.UnitY);
        eye.Add<Camera>();
        taps = eye.Add<FindInteractableObjects>();
        Arena.Turn(TurnManager.TurnType.Alien);
    }

    public void Dispose() => level.Dispose();

    Entity Place(string name, int x, int y, Faction faction)
    {
        var unit = level.Place<EntityAbilities>(x, y).Object.Add<Entity>();
        unit.Name = name;
        unit.faction = faction;
        unit.SetHealth(1);
        unit.Object.Layer = Layers.Find("Units");
        unit.Object.Add<BoxCollider>().Size = new(0.8f, 1, 0.8f);
        unit.Object.Add<Diary>().Heard = heard;
        return unit;
    }

    string Heard()
    {
        var all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    [Fact]
    public void The_first_tap_points_and_the_second_commands()
    {
        var grunt = Place("grunt", 1, 1, Faction.Alien);
        var guard = Place("guard", 3, 1, Faction.Human);
        level.Run.Click(grunt);
        Assert.Equal((grunt.Object, "grunt selected"), (taps.Selectable, Heard()));

        foreach (var target in new Component[] { level[4, 0], guard })
        {
            level.Run.Click(target);
            Assert.Equal((target.Object, ""), (taps.Interactable, Heard()));
            level.Run.Click(target);
            Assert.Equal((null, $"grunt told {target.Name}"), (taps.Interactable, Heard()));
        }
        level.Run.Click(level[4, 0]);
        level.Run.Click(level[0, 0]);
        Assert.Equal((level[0, 0].Object, ""), (taps.Interactable, Heard()));
    }

    [Fact]
    public void Another_alien_takes_the_selection_over_and_a_second_tap_ends_it()
    {
        var (first, second) = (Place("first", 1, 1, Faction.Alien), Place("second", 3, 1, Faction.Alien));
        var guard = Place("guard", 0, 0, Faction.Human);
        var told = new List<SceneObject?>();
        GlobalEventsManager.Instance.onSelect.Add(told.Add);
        level.Run.Click(guard);
        level.Run.Click(first);
        level.Run.Click(second);
        level.Run.Click(second);

        Assert.Equal("guard selected, guard left, first selected, first left, second selected, second left", Heard());
        Assert.Equal([guard.Object, first.Object, second.Object], told);
        Assert.Null(taps.Selectable);

        Arena.Turn(TurnManager.TurnType.Human);
        level.Run.Click(first);
        Assert.Null(taps.Selectable);
    }

    [Fact]
    public void A_first_tap_on_whom_the_game_has_selected_keeps_it_and_a_second_ends_that()
    {
        var grunt = Place("grunt", 1, 1, Faction.Alien);
        taps.Select(grunt.Object);
        level.Run.Click(grunt);
        Assert.Equal(grunt.Object, taps.Selectable);
        level.Run.Click(grunt);
        Assert.Null(taps.Selectable);
    }

    [Fact]
    public void When_all_aliens_are_let_go_the_guard_whom_the_player_looks_at_hears_it_too()
    {
        LifeformManager.Instance.AlienEntities.Add(Place("grunt", 1, 1, Faction.Alien));
        level.Run.Click(Place("guard", 3, 1, Faction.Human));
        taps.DeselecAll();
        Assert.Equal((null, "guard selected, guard left, grunt left"), (taps.Selectable, Heard()));
    }

    [Fact]
    public void While_somebody_is_busy_a_second_tap_is_a_click()
    {
        var grunt = Place("grunt", 1, 1, Faction.Alien);
        level.Run.Click(grunt);
        // Nobody is told, so its death has no end.
        Place("dying", 4, 0, Faction.Human).health.data.baseValue = 0;
        var clicked = new List<SceneObject>();
        taps.onObjectClick.Add(clicked.Add);
        Heard();

        level.Run.Click(level[3, 2]);
        level.Run.Click(level[3, 2]);

        Assert.Equal([level[3, 2].Object], clicked);
        Assert.Equal("", Heard());
    }

    [Fact]
    public void A_tap_that_comes_too_early_counts_for_what_it_was_made_on()
    {
        level.Run.Click(PixelOf(level[0, 0]));
        level.Run.Click(PixelOf(level[1, 0]));
        Assert.Equal(level[0, 0].Object, taps.Interactable);
        level.Run.Point(PixelOf(level[2, 0]));
        level.Run.Seconds(0.3f);
        Assert.Equal(level[1, 0].Object, taps.Interactable);
    }

    [Fact]
    public void A_click_means_what_lay_under_the_pointer_when_it_was_pressed_though_it_is_long_in_coming_up()
    {
        level.Run.Point(PixelOf(level[1, 1]));
        level.Run.Seconds(1);
        Signals.Press(Key.MouseLeft);
        for (var frame = 0; frame < 60; frame++)
        {
            level.Frames(1);
            Camera.Main!.Transform.Position += Vector3.UnitX / 60;
        }
        Signals.Release(Key.MouseLeft);
        level.Frames(2);
        Assert.Equal(level[1, 1].Object, taps.Interactable);
    }

    /// <summary>It is heard when the next picture has been drawn, in which the view may be half a room further.</summary>
    [Fact]
    public void A_click_on_a_slow_machine_means_what_the_screen_showed_when_it_was_pressed()
    {
        var (eye, pixel) = (Camera.Main!, PixelOf(level[1, 1]));
        eye.NotePicture();
        eye.Transform.Position += Vector3.UnitX;
        eye.NotePicture();
        level.Run.Click(pixel);
        Assert.Equal(level[1, 1].Object, taps.Interactable);
    }

    [Fact]
    public void A_click_means_what_lay_under_the_pointer_when_it_came_to_rest_though_the_view_glides_on()
    {
        var pixel = PixelOf(level[1, 1]);
        level.Run.Point(pixel);
        level.Frames(1);
        Camera.Main!.Transform.Position += Vector3.UnitX;
        level.Run.Seconds(0.2f);
        level.Run.Click(pixel);
        Assert.Equal(level[1, 1].Object, taps.Interactable);

        // Only a hand that really moves aims anew, however long its owner reads.
        level.Run.Seconds(9);
        level.Run.Click(pixel + Vector2.One);
        Assert.Null(taps.Interactable);
        level.Run.Seconds(1.6f);
        level.Run.Click(pixel);
        Assert.Equal(level[2, 1].Object, taps.Interactable);
        level.Run.Seconds(0.3f);
        level.Run.Click(PixelOf(level[1, 1]));
        Assert.Equal(level[1, 1].Object, taps.Interactable);
    }

    [Fact]
    public void A_second_click_means_whom_the_first_was_on_though_he_has_swayed_from_under_the_pointer()
    {
        var guard = Place("guard", 3, 1, Faction.Human);
        level.Run.Click(Place("grunt", 1, 1, Faction.Alien));
        var pixel = PixelOf(guard);
        level.Run.Click(guard);
        guard.Transform.Position += 0.45f * Vector3.UnitX;
        level.Run.Click(pixel);
        level.Run.Seconds(0.3f);
        Assert.Equal("grunt selected, grunt told guard", Heard());
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_lesson_lets_only_its_own_thing_be_tapped(bool moves, bool counts)
    {
        var lesson = new SceneObject("Lesson").Add<BattleTutorial>();
        level.Run.Click(level[1, 1]);
        Assert.Null(taps.Interactable);

        if (moves)
            level.Run.Point(PixelOf(level[1, 1]) + Vector2.One);
        lesson.activeSelectableObject = level[1, 1].Object;
        level.Run.Seconds(0.5f);
        Assert.Equal(counts, taps.Interactable == level[1, 1].Object);

        lesson.activeSelectableObject = level[3, 1].Object;
        level.Run.Click(level[2, 1]);
        level.Run.Point(PixelOf(level[3, 1]));
        level.Run.Seconds(0.5f);
        Assert.NotEqual(level[3, 1].Object, taps.Interactable);
    }

    [Fact]
    public void The_interface_and_a_closed_world_keep_taps_off()
    {
        void Deaf(Action close, Action open)
        {
            close();
            level.Frames(1);
            level.Run.Click(level[2, 1]);
            open();
            level.Run.Seconds(0.5f);
            Assert.Null(taps.Interactable);
        }
        var panel = new SceneObject("Panel");
        panel.Add<Canvas>();
        panel.Add<Picture>();
        Deaf(() => { }, () => panel.DestroyNow());
        Deaf(() => taps.allowInteract = false, () => taps.allowInteract = true);
        level.Run.Click(level[2, 1]);
        Assert.Equal(level[2, 1].Object, taps.Interactable);
    }

    [Fact]
    public void A_pause_drops_a_tap_and_a_new_turn_forgets_what_was_pointed_at()
    {
        TimeManager.Instance.Pause();
        level.Run.Click(level[2, 1]);
        TimeManager.Instance.UnPause();
        level.Run.Seconds(0.5f);
        Assert.Null(taps.Interactable);

        level.Run.Click(level[2, 1]);
        Assert.NotNull(taps.Interactable);
        GlobalEventsManager.Instance.onStartTurn.Raise(TurnManager.TurnType.Alien);
        Assert.Null(taps.Interactable);
    }

    [Fact]
    public void A_move_is_confirmed_on_the_screen_too_but_not_onto_a_friend()
    {
        var (grunt, friend) = (Place("grunt", 1, 1, Faction.Alien), Place("friend", 3, 1, Faction.Alien));
        level.Run.Click(grunt);
        Heard();

        taps.HoverEnter(friend.Object);
        GlobalEventsManager.Instance.onCanvasMoveClick.Raise();
        Assert.Equal((friend.Object, ""), (taps.Interactable, Heard()));
        level.Run.Click(level[4, 0]);
        GlobalEventsManager.Instance.onCanvasMoveClick.Raise();
        Assert.Equal((null, $"grunt told {level[4, 0].Name}"), (taps.Interactable, Heard()));
    }

    [Theory]
    [InlineData(1, "100")]
    [InlineData(3, "")]
    public void A_tile_where_waves_still_arrive_shows_what_the_next_section_costs(int x, string cost)
    {
        SpawnPoint open = level.Place<SpawnPoint>(1, 1), closed = level.Place<SpawnPoint>(3, 1);
        var managers = new SceneObject("Waves");
        var side = new SceneObject("Border").Add<Side>();
        (side.leftSP, side.rightSP) = ([closed], [open]);
        level.Grid.Object.Add<Section>().sectionSides = [new() { sideObject = side }];
        var waves = managers.Add<WaveManager>();
        // No player has signed in for whom it could send any.
        (waves.spawns, waves.enabled) = ([open], false);
        managers.Add<EnvironmentManager>().totalSectionUnlocked = 2;
        var preview = managers.Add<HUD>().doorUnlockCostPreview = managers.Add<DoorUnlockCostPreview>();
        preview.costText = new SceneObject("Cost").Add<Label>();

        level.Run.Click(level[x, 1]);
        Assert.Equal(cost, preview.costText.Text);
    }

    static Vector2 PixelOf(Component thing)
    {
        var seen = Camera.Main!.ToScreen(thing.Transform.Position);
        return new(seen.X, seen.Y);
    }

    /// <summary>Writes down what its unit is told.</summary>
    sealed class Diary : Component, ISelectable
    {
        public List<string> Heard = [];

        public void OnSelect() => Heard.Add($"{Name} selected");
        public void OnDeselect() => Heard.Add($"{Name} left");
        public void OnCommand(SceneObject _target) => Heard.Add($"{Name} told {_target.Name}");
        public void OnGACommand(SceneObject _interactable) => Heard.Add($"{Name} told {_interactable.Name} for later");
    }
}
