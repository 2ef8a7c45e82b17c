using QUON.Utils;

public class SingletonTests
{
    sealed class Service : Singleton<Service>
    {
        public static Service? AtTheEnd;
        protected internal override void OnQuit() => AtTheEnd = Instance;
    }

    [Fact]
    public void A_service_is_made_when_asked_and_outlives_its_scene()
    {
        using var run = new TestRun();
        var service = Service.Instance;
        Scenes.Load("Next");
        Assert.True(service.Alive());
        Assert.Same(service, Service.Instance);
    }

    [Fact]
    public void A_second_service_takes_its_whole_object_away()
    {
        using var run = new TestRun();
        var first = new SceneObject("First").Add<Service>();
        var second = new SceneObject("Second").Add<Service>();
        Assert.False(second.Object.Active);
        run.Frames(1);
        Assert.False(second.Alive());
        Assert.Same(first, Service.Instance);
    }

    [Fact]
    public void A_program_that_ends_makes_no_service()
    {
        using (new TestRun())
            Service.AtTheEnd = Service.Instance;
        Assert.Null(Service.AtTheEnd);
    }
}
