public sealed class GlobalEventsManagerTests
{
    [Fact]
    public void A_battle_takes_its_listeners_along_and_the_next_one_brings_its_own_bus()
    {
        using var run = new TestRun();
        var heard = 0;
        var first = GlobalEventsManager.Instance;
        first.onTutorialAdd.Add(() => heard++);
        GlobalEventsManager.Instance.onTutorialAdd.Raise();

        first.Object.DestroyNow();
        // Who signs off while the battle is taken down must not bring a new bus to life.
        GlobalEventsManager.Instance.onTutorialAdd.Raise();
        Assert.Null(Scenes.Object(nameof(GlobalEventsManager)));

        var second = new SceneObject("Bus").Add<GlobalEventsManager>();
        var third = new SceneObject("Another").Add<GlobalEventsManager>();

        Assert.Equal(1, heard);
        Assert.Same(second, GlobalEventsManager.Instance);
        Assert.False(third.enabled);
    }
}
