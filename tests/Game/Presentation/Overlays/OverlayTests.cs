using static Script;

public sealed class OverlayTests
{
    [Fact]
    public void Presses_get_rings_under_them_on_a_scaled_screen_as_long_as_there_are_any()
    {
        using var run = new TestRun();
        run.Resize(2560, 1440);
        var screen = Make<Canvas>();
        var rings = Enumerable.Range(0, 2).Select(_ => Make<TouchCursorEffect>(ring => ring.Object.Add<Picture>(), screen.Object)).ToList();
        Make<TouchCursorEffectManager>(manager => manager.cursors = rings);
        Time.Scale = 0;
        run.Frames(1);
        for (var finger = 1; finger <= 3; finger++)
            Input.Feel(finger, new(100 * finger, 50));
        run.Frames(1);
        Assert.Equal([new(100, 50, 0), new Vector3(200, 50, 0)], rings.Select(ring => ring.Transform.Position));

        run.Seconds(0.8f);
        Assert.DoesNotContain(rings, ring => ring.Object.Active);
        Signals.StandIn(true);
        run.Frames(1);
        Assert.True(rings[0].Object.Active);
    }

    [Fact]
    public void Two_meals_send_one_morsel_to_the_counter()
    {
        using var run = new TestRun();
        var (bus, screen) = (Make<GlobalEventsManager>(), Make<Canvas>());
        var counter = Make<Picture>(parent: screen.Object).Rect;
        counter.AnchorLow = counter.AnchorHigh = Vector2.One;
        Make<CollectableItemVfx>(flight => (flight.biomassVFX, flight.vfxTarget, flight.vfxContainer) = (Make<Picture>(), counter, screen.Rect));
        run.Frames(1);
        bus.OnConsumeBiomassEvent.Raise(3);
        run.Seconds(2.6f);
        bus.OnConsumeBiomassEvent.Raise(3);
        var morsel = Assert.Single(screen.Object.Children.Skip(1));
        Assert.InRange(Vector3.Distance(counter.Position, morsel.Transform.Position), 0, 0.01f);
        run.Seconds(0.3f);
        Assert.False(morsel.Alive());
    }

    [Fact]
    public void The_picture_is_grey_only_while_it_is_desaturated()
    {
        using var run = new TestRun();
        var eye = Make<Camera>(eye => eye.Brightness = 0.8f);
        var grey = Make<Desaturate>(grey => grey.m_Brightness = 0.5f);
        run.Frames(2);
        Assert.Equal((1, 0.4f), (eye.Grey, eye.Brightness));
        grey.enabled = false;
        Assert.Equal((0, 0.8f), (eye.Grey, eye.Brightness));
    }
}
