using static Script;

public sealed class FadeTests
{
    [Fact]
    public void Pictures_fade_in_and_back_and_end_a_frame_short()
    {
        using var run = new TestRun();
        var picture = Make<Picture>();
        var fade = Make<FadeInOutImages>(fade => (fade.images, fade.fadeInAtStart, fade.duration) = ([picture], true, 0.51f));
        Assert.Equal(0, picture.Tint.A);
        run.Seconds(1);
        Assert.InRange(picture.Tint.A, 0.96f, 0.999f);
        fade.FadeOut();
        run.Seconds(1);
        Assert.InRange(picture.Tint.A, 0.001f, 0.04f);
        fade.SetToAlpha();
        Assert.Equal(Colour.White with { A = 0 }, picture.Tint);
    }

    [Fact]
    public void A_title_stands_then_pales_and_then_costs_nothing()
    {
        using var run = new TestRun();
        var title = Make<Label>();
        Make<FadeOverTime>(fade => (fade.texts, fade.timer, fade.duration) = ([title], 1, 0.5f));
        run.Seconds(1);
        Assert.Equal(1, title.Colour.A);
        run.Seconds(9);
        Assert.InRange(title.Colour.A, 0, 0.01f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        run.Frames(10);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void A_title_goes_also_where_a_frame_lasts_longer_than_its_fade()
    {
        using var run = new TestRun();
        var title = Make<Label>();
        Make<FadeOverTime>(fade => (fade.texts, fade.timer, fade.duration) = ([title], 1, 0.2f));
        Time.Scale = 15;
        run.Frames(9);
        Assert.Equal(0, title.Colour.A);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_blur_grows_while_the_battle_is_halted(bool altersTime, float speedAfter)
    {
        using var run = new TestRun();
        var clock = Make<TimeManager>();
        clock.Pause();
        run.Frames(1);
        var glass = Make<FadeInBlur>(blur => (blur.alterTimeWithBlur, blur.Object.Add<Picture>().Blur) = (altersTime, 0)).Get<Picture>()!;
        run.Seconds(0.5f);
        Assert.Equal(0.5f, glass.Blur, 0.03f);
        run.Seconds(1);
        Assert.Equal((1, speedAfter), (glass.Blur, clock.currentTime));
    }

    [Fact]
    public void A_figure_pales_before_its_unit_leaves_and_others_keep_their_colour()
    {
        using var arena = new Arena();
        var unit = arena.Place(1, 1, Faction.Human, hasFigure: true);
        var skin = unit.animationConfig!.modelGO!.Add<Box>();
        Make<FadeOutModel>(fade => fade.entity = unit, unit.Object).FadeOut();
        arena.Frames(15);
        Assert.Equal(0.5f, skin.Material.Colour.A, 0.04f);
        Assert.Equal((false, 1), (unit.isExiled, Material.Standard.Colour.A));
        arena.Frames(17);
        Assert.True(unit.isExiled);
    }

    [Fact]
    public void A_figure_dissolves_after_a_second()
    {
        using var arena = new Arena();
        var (unit, isOver) = (arena.Place(1, 1, Faction.Human), false);
        var skin = Make<Box>(parent: unit.Object);
        unit.Object.Add<ApplyDissolveEffect>().onDissolveFinish.Add(() => isOver = true);
        arena.Frames(90);
        Assert.Equal(0.5f, skin.Dissolve, 0.03f);
        arena.Frames(55);
        Assert.False(isOver);
        arena.Frames(10);
        Assert.True(isOver);
    }

    [Fact]
    public void A_glob_flies_ahead_bursts_and_goes()
    {
        using var run = new TestRun();
        var glob = Make<AssimilateEffect>(glob =>
        {
            (glob.distance, glob.gloopSphere, glob.gloopExplosion) = (2, new("Glob"), new("Splash"));
            glob.gloopExplosion.SetActive(false);
        });
        run.Seconds(0.9f);
        Assert.False(glob.gloopExplosion!.Active);
        run.Seconds(0.3f);
        Assert.Equal((2, true, true), (glob.Transform.Position.Z, glob.gloopExplosion.Active, glob.gloopSphere!.Active));
        run.Seconds(3.2f);
        Assert.False(glob.gloopSphere.Active || glob.IsDestroyed);
        run.Seconds(0.2f);
        Assert.False(glob.Alive());
    }
}
