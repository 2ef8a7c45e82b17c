public class ShellSingletonTests
{
    sealed class Panel : Component;

    static Panel Place(string name, Singleton.OverwriteMode mode)
    {
        var template = new SceneObject(name, new Transform());
        var panel = new Panel();
        template.Attach(panel);
        template.Attach(new Singleton { singletonType = panel, overwriteMode = mode });
        return template.Copy().Get<Panel>()!;
    }

    [Theory]
    [InlineData(Singleton.OverwriteMode.KeepOld)]
    [InlineData(Singleton.OverwriteMode.KeepNew)]
    public void Of_two_panels_one_stays_and_outlives_its_scene(Singleton.OverwriteMode mode)
    {
        using var content = new TestContent(("scenes/Next", ""));
        using var run = new TestRun();
        var old = Place("Old", mode);
        var young = Place("Young", mode);
        run.Frames(1);
        Scenes.Load("Next");
        var kept = mode == Singleton.OverwriteMode.KeepOld ? old : young;
        Assert.Same(kept, Singleton.GetSingletonOfType<Panel>());
        Assert.Equal([kept], Scenes.All<Panel>());
    }

    [Fact]
    public void A_panel_that_is_gone_keeps_nobody_out()
    {
        using var content = new TestContent(("scenes/Next", ""));
        using var run = new TestRun();
        Place("Old", Singleton.OverwriteMode.KeepOld).Object.DestroyNow();
        Assert.Null(Singleton.GetSingletonOfType<Panel>());
        var young = Place("Young", Singleton.OverwriteMode.KeepOld);
        run.Frames(1);
        Assert.Same(young, Singleton.GetSingletonOfType<Panel>());
    }
}
