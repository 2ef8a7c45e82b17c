using Game.Mutagen;

/// <summary>The pieces that no screen of ours uses today.</summary>
public sealed class SparePieceTests : HudTest
{
    T OverGrunt<T>(Action<T> design) where T : Component, new()
    {
        var piece = new SceneObject(typeof(T).Name, grunt.uiInfo!.uiParent!.Object).Add<T>();
        design(piece);
        run.Frames(1);
        return piece;
    }

    static T Part<T>(Component of) where T : Component, new() => new SceneObject(typeof(T).Name, of.Object).Add<T>();

    [Fact]
    public void The_pushed_bar_slides_between_its_markers_and_the_framed_armour_keeps_its_frame()
    {
        grunt.SetHealth(10);
        var bar = OverGrunt<HealthBarObject>(bar =>
        {
            (bar.emptyHealthTransform, bar.fullHealthTransform) = (Part<Mask>(bar).Transform, Part<Mask>(bar).Transform);
            bar.emptyHealthTransform.LocalPosition = new(-80, 0, 0);
            bar.healthBarTransform = Part<Picture>(bar).Rect;
        });
        var armour = OverGrunt<ArmourCounter>(counter => (counter.armourUIImage, counter.armourText) =
            (Part<Picture>(counter), Part<Label>(counter)));
        Assert.Equal("", Words(armour.Object));

        grunt.health.data.Value = 5;
        grunt.SetArmour(900);
        run.Seconds(0.6f);
        Assert.Equal((-40, "-"), (bar.healthBarTransform.LocalPosition.X, Words(armour.Object)));
    }

    [Fact]
    public void The_plain_fade_dims_pictures_at_once_and_the_arrow_moves_out_on_a_diagonal()
    {
        grunt.Transform.Rotation = Maths.Yaw(135);
        var picture = OverGrunt<FadeHudBasedOnSelection>(fade => Part<Picture>(fade)).Below<Picture>()!;
        var arrow = OverGrunt<GroupAttackArrowUIPlacement>(place => place.arrowSprite = new("Arrow")).arrowSprite!;
        Assert.Equal((0.6f, 0.75f), (picture.Tint.A, arrow.Transform.LocalPosition.Z));
        Taps.Select(grunt.Object);
        Assert.Equal(1, picture.Tint.A);
    }

    [Fact]
    public void The_other_end_turn_button_holds_at_once_and_lets_go_when_the_pointer_leaves()
    {
        var button = new SceneObject("Other", Hud.Object).Add<Button>().Object.Add<UI.Battle.EndTurnButton>();
        button.OnPointerDown(default);
        run.Seconds(1.4f);
        button.OnPointerExit();
        run.Seconds(1);
        Assert.True(TurnManager.Instance.waitsForPlayer);
        button.OnPointerDown(default);
        run.Until(() => !TurnManager.Instance.waitsForPlayer, seconds: 1.6f);
    }

    [Fact]
    public void The_fixed_panel_tells_of_the_selected_units_first_ability()
    {
        Give("Roar", ability => (ability.description, ability.cooldown) = ("Loud.", 1));
        var manager = new SceneObject("Info").Add<AbilityUIManager>();
        var panel = Part<AbilityInfoUI>(manager);
        (panel.abilityName, panel.abilityDescription, panel.abilityCooldown) =
            (Part<Label>(panel), Part<Label>(panel), Part<Label>(panel));
        (manager.ActiveAbilitiesParent, manager.abilityBar) = (panel, Hud.abilityBar!);
        Select(grunt);
        Assert.Equal("Roar|Loud.|Cooldown: 1 Turn", Words(panel.Object));
    }

    [Fact]
    public void The_mutagen_screen_counts_what_is_left_and_takes_back_what_was_not_confirmed()
    {
        var manager = Singleton.GetSingletonOfType<MutagenManager>()!;
        var slot = Part<MutagenUpgradeSlot>(manager);
        (manager.slots, manager.overwriteMutagen, slot.TotalCost) = ([slot], 100, 30);
        var (total, confirm) = (Part<MutagenTotalUI>(manager), Part<MutagenConfirmUI>(manager));
        total.text = Part<Label>(total);
        run.Frames(1);
        slot.active = true;
        run.Frames(1);
        Assert.Equal("70", total.text.Text);
        confirm.RevertConfiguration();
        run.Frames(1);
        Assert.Equal("100", total.text.Text);
    }

    [Fact]
    public void The_plain_outline_shows_only_the_selection_and_a_blinker_blinks_whatever_is_selected()
    {
        var (outline, effect) = (grunt.uiInfo!.highlight!, grunt.Object.Add<HighlightEffect>());
        outline.useOldHighlightSystem = false;
        outline.OnHoverEnter();
        Assert.False(effect.Highlighted);
        Select(grunt);
        Assert.True(effect.Highlighted);

        outline.isBlinker = true;
        run.Until(() => !effect.Highlighted, seconds: 1);
        outline.OnSelect();
        run.Seconds(0.2f);
        Assert.False(effect.Highlighted);
        run.Until(() => effect.Highlighted, seconds: 0.15f);
    }

    [Fact]
    public void The_loops_leave_what_they_moved_as_it_was()
    {
        var picture = Part<Picture>(Hud);
        var (pop, fade) = (picture.Object.Add<PopLoop>(), picture.Object.Add<FadeLoop>());
        picture.Transform.LocalScale = new(0.8f);
        pop.Execute();
        fade.Execute();
        run.Seconds(0.3f);
        Assert.True(picture.Tint.A < 1 && picture.Transform.LocalScale.X > 0.8f);
        picture.Object.SetActive(false);
        run.Seconds(0.3f);
        Assert.Equal((1, new Vector3(0.8f)), (picture.Tint.A, picture.Transform.LocalScale));
    }
}
