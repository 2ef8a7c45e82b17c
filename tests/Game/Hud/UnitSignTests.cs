using Game.Abilities;
using UI.Battle;

public sealed class UnitSignTests : HudTest
{
    SceneObject Overhead => grunt.uiInfo!.uiParent!.Object;

    static Colour OutlineOf(Entity unit) => unit.AniController!.Below<Renderer>()!.Outline;

    [Theory]
    [InlineData(5, 10, 0.5f, "5")]
    [InlineData(999, 2000, 1, "-")]
    public void The_bar_slides_to_the_health_that_is_left(int health, int most, float share, string text)
    {
        var bar = Overhead.Below<HealthBar>()!;
        grunt.SetHealth(most);
        run.Seconds(1);
        grunt.health.data.Value = health;
        run.Seconds(0.25f);
        Assert.Equal(MathF.Max(share, 0.75f), bar.fill.Fill, 0.02f);
        run.Seconds(0.3f);
        Assert.Equal((share, text), (bar.fill.Fill, bar.currentHealthText!.Text));

        grunt.health.max.Value = 0;
        grunt.health.data.Update();
        Assert.False(float.IsNaN(bar.fill.Fill + bar.extraHealthFill!.Fill));
    }

    [Fact]
    public void Pips_follow_the_attacks_and_a_spent_one_gives_up_its_room()
    {
        var row = Overhead.Below<AttackActionUILayout>()!;
        Assert.NotNull(row);
        grunt.SetAttackActions(3);
        grunt.attackActions.data.Value = 1;
        Assert.Equal([false, true, true], row.displayedElements.Select(pip => pip.IsSpent));
        run.Seconds(0.5f);
        Assert.Equal([false, true, true], row.displayedElements.Select(pip => ((RectTransform)pip.Transform).IgnoresLayout));
        Assert.Equal([1, 0, 0], row.AllBelow<Picture>().Select(look => MathF.Round(look.Transform.LocalScale.X)));

        grunt.SetAttackActions(2);
        Assert.Equal([false, false], row.AllBelow<AttackActionUI>().Select(pip => ((RectTransform)pip.Transform).IgnoresLayout));
    }

    [Fact]
    public void Points_armour_and_buffs_show_as_they_change_and_nothing_over_the_dead_who_take_no_taps()
    {
        grunt.SetArmour(7);
        Give("Rage", ability => (ability.abilityType, ability.isBuff) = (AbilityType.Passive, true));
        Select(grunt);
        grunt.ap.data.Value = 2;
        var arrows = Overhead.Below<BuffArrows>()!;
        Assert.Equal($"{grunt.health.data.Value}|7|{grunt.MainAttack!.damage}|2", Words(Overhead));
        Assert.Equal((true, false), (arrows.buffArrow.enabled, arrows.debuffArrow.enabled));

        grunt.health.data.Value = 0;
        grunt.uiInfo!.EnableWorldCanvasInfo(true);
        Assert.Equal(("", false, null), (Words(Overhead), grunt.uiInfo.uiGO!.Active, Taps.Selectable));
    }

    [Fact]
    public void Of_neighbours_the_selected_ones_signs_lie_on_top()
    {
        foreach (var (selected, other) in new[] { (matriarch, grunt), (grunt, matriarch) })
        {
            Select(selected);
            Assert.True(OrderOf(selected) > OrderOf(other), selected.Name);
        }

        static int OrderOf(Entity unit) => unit.uiInfo!.uiParent!.Get<Canvas>()!.Order;
    }

    [Fact]
    public void A_unit_that_is_gone_listens_no_more()
    {
        var (bus, start) = (GlobalEventsManager.Instance, InitialisationManager.Instance);
        var before = Count();
        var canvas = Templates.Get("screens/battle/signs/Overhead")!.Copy(grunt.Object);
        run.Frames(3);
        Assert.NotEqual(before, Count());
        canvas.DestroyNow();
        Assert.Equal(before, Count());

        (int, int) Count() => (start.onGameStartEvery.Handlers.Length, bus.onStartTurn.Handlers.Length);
    }

    [Fact]
    public void The_key_outlines_a_door_from_whichever_side_it_is_seen()
    {
        var seen = Door.doors.FindAll(door => door.Doorsteps.Exists(step => step.tileFOW.fowState != TileVisibilityState.Blackout));
        Assert.NotEmpty(seen);
        Signals.Press(Key.LeftShift);
        run.Frames(2);
        Assert.All(seen, static door => Assert.True(door.Get<HighlighterController>()!.GlowColor.A > 0, $"{door.Transform.Position}"));
    }

    [Fact]
    public void An_outline_shows_the_strongest_of_its_reasons_and_only_in_the_players_turn()
    {
        var outline = grunt.uiInfo!.highlight!;
        var (red, blue, green) = (new Colour(1, 0, 0), new Colour(0, 0, 1), new Colour(0, 1, 0));
        (outline.hoverColor, outline.selectionColor) = (red, blue);
        Assert.Equal(new(0.75f, 0, 0, 0.75f), After(() => outline.OnBecomeValidTarget(default)));
        Assert.Equal(red, After(outline.OnHoverEnter));
        Assert.Equal(blue, After(outline.OnSelect));
        Assert.Equal(red, After(() => Signals.Press(Key.LeftShift)));
        Assert.Equal(matriarch.uiInfo!.highlight!.hoverColor, OutlineOf(matriarch));
        Assert.Equal(blue, After(() => Signals.Release(Key.LeftShift)));
        Assert.Equal(0, OutlineOf(matriarch).A);

        outline.AddOverrideColour(new(red, 2));
        outline.AddOverrideColour(new(green, 4));
        outline.AddOverrideColour(new(blue, 4));
        Assert.Equal(green, After(outline.GlowOn));
        guard.tutorialPause = true;
        After(() => run.Press(Key.Enter));
        Assert.Equal(Colour.Clear, outline.GlowColor);

        Colour After(Action change)
        {
            change();
            run.Seconds(0.3f);
            return OutlineOf(grunt);
        }
    }

    [Fact]
    public void Who_is_pointed_at_tells_what_is_dangerous_about_him_by_now()
    {
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        (guard.dodge, guard.MainAttack!.range) = (35, 3);

        Taps.HoverEnter(guard.Object);
        run.Frames(2);

        Assert.Equal("Guard|Goes to look at what he hears, and shoots from 3 tiles away. Does double damage 5% of the time. "
            + "Once alert, dodges 35% of all blows.", Words(Tooltips.Instance!.Object));
        (guard.dodge, guard.MainAttack.Crit) = (0, 0);
        Assert.EndsWith("from 3 tiles away.", guard.uiInfo!.Get<Tooltip>()!.Text);

        // He would cover what the player has ordered.
        var step = grunt.CurrentTile!.pathNode.GetAdjacent(includeDisconnected: false).Living()[0].tile;
        grunt.Run(grunt.actions!.DoAction(DefaultActions.Instance.move, step.Object));
        run.Frames(2);
        Assert.Null(Tooltips.Instance.Current);
    }

    [Fact]
    public void A_line_stays_for_its_time_and_the_end_of_one_does_not_take_the_next_away()
    {
        var info = grunt.uiInfo!;
        info.ShowSpeechBubble("ui/battle/resume", Colour.White, 0.5f);
        var bubble = info.Speech!;
        Assert.Equal("Resume", Words(bubble.Object));
        run.Until(() => !bubble.child.ActiveSelf);
        info.ShowSpeechBubble("Hiss", Colour.White, 1);
        run.Seconds(0.9f);
        Assert.Equal("Hiss", Words(bubble.Object));
        run.Seconds(0.3f);
        Assert.False(bubble.Alive());
    }

    [Fact]
    public void A_bubble_faces_the_player_in_the_very_frame_in_which_its_speaker_turns()
    {
        grunt.uiInfo!.ShowSpeechBubble("Hiss", Colour.White, 9);
        run.Frames(2);
        grunt.Transform.Rotation *= Maths.Yaw(90);
        run.Frames(1);
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(grunt.uiInfo.Speech!.child.Transform.Rotation, Camera.Main!.Transform.Rotation)), 0.001);
    }

    [Fact]
    public void A_speaker_who_goes_into_the_fog_loses_his_bubble_and_shows_no_further_one()
    {
        var info = grunt.uiInfo!;
        info.ShowSpeechBubble("Hiss", Colour.White, 9);
        run.Frames(2);
        var dark = Scenes.All<Tile>().First(tile => tile.InRoom && tile.tileFOW.fowState != TileVisibilityState.Visible);
        grunt.Transform.Position = dark.Transform.Position;
        grunt.UpdateGridObjects();
        GlobalEventsManager.Instance.onTileVisibilityChange.Raise();
        Assert.Equal("", Words(info.Speech!.Object));

        info.ShowSpeechBubble("Hiss", Colour.White, 9);
        Assert.Equal("", Words(info.Speech.Object));
    }

    [Fact]
    public void Overwatch_marks_on_one_tile_lie_above_each_other_and_go_with_their_units()
    {
        foreach (var unit in new[] { grunt, matriarch })
        {
            unit.uiInfo!.AddOverwatchTile(grunt.Transform);
            run.Frames(1);
        }
        var (lower, upper) = (grunt.uiInfo!.OverwatchTile!, matriarch.uiInfo!.OverwatchTile!);
        Assert.Equal(0.005f, upper.Transform.Position.Y - lower.Transform.Position.Y, 0.0001f);
        grunt.health.data.Value = 0;
        run.Frames(1);
        Assert.Equal((false, true), (lower.Alive(), upper.Alive()));
    }
}
