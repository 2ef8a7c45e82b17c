public sealed class RestTests : IDisposable
{
    readonly TestRun run = new();
    readonly SceneObject view = new SceneObject("View").Add<Camera>().Object;
    readonly Picture title;

    public RestTests()
    {
        var sign = new SceneObject("Sign", new SceneObject("Screen").Add<Canvas>().Object);
        (title, _) = (sign.Add<Picture>(), sign.Add<CanvasGroup>());
    }

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData("nothing", 1)]
    [InlineData("the title fades", 3)]
    [InlineData("its group fades", 3)]
    [InlineData("the title slides", 3)]
    [InlineData("the camera flies", 3)]
    [InlineData("something never stops", 10)]
    public void A_scene_stands_still_once_nothing_has_moved_for_a_second(string what, float seconds)
    {
        _ = what switch
        {
            "the title fades" => title.FadeTo(0, 2),
            "its group fades" => title.Get<CanvasGroup>()!.FadeTo(0, 2),
            "the title slides" => title.Rect.SlideTo(new(50, 0), 2),
            "the camera flies" => view.Transform.MoveTo(Vector3.One, 2),
            "something never stops" => title.FadeTo(0, 60),
            _ => null,
        };
        var rest = new Rest();
        run.Until(rest.HasCome, seconds: 20);
        Assert.Equal(seconds, Time.RealNow, tolerance: 0.1);
    }
}
