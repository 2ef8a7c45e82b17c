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
        using var content = new TestContent(("scenes/Next", ""));
        using var run = new TestRun();
        var service = Service.Instance;
        Scenes.Load("Next");
        Assert.True(service.Alive());
        Assert.Same(service, Service.Instance);
    }

    sealed class Client : Component
    {
        public Service? service;
        protected internal override void OnCreate() => service = Service.Instance;
    }

    [Fact]
    public void A_placed_service_is_found_before_its_own_creation()
    {
        using var content = new TestContent(("scenes/Next", ""));
        using var run = new TestRun();
        var level = new SceneObject("Level", new Transform());
        level.Attach(new Client());
        level.Attach(new Service());
        var client = level.Copy().Get<Client>()!;
        run.Frames(1);
        Assert.Same(client.Get<Service>(), client.service);
    }

    [Fact]
    public void A_second_service_takes_its_whole_object_away()
    {
        using var content = new TestContent(("scenes/Next", ""));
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
