public sealed class SignSpacingTests
{
    [Fact]
    public void From_afar_all_six_aliens_in_the_reactors_first_room_can_be_read()
    {
        using var run = Raid.Begin("Level_3_Reactor");
        run.UntilOrdersAreTaken();
        LookAtPointCam.Instance.CurrentZoom = LookAtPointCam.Instance.TargetZoom = 0;
        run.Seconds(1);

        var places = Raid.Swarm.ConvertAll(PlaceOnScreen);

        Assert.Equal(6, places.Count);
        Assert.All(places, place => Assert.DoesNotContain(places, other => other != place && other.Overlaps(place)));
    }

    static Bounds PlaceOnScreen(Entity unit) =>
        unit.uiInfo!.uiParent!.AllBelow<Picture>().FindAll(piece => piece.enabled).ConvertAll(PlaceOnScreen)
            .Aggregate((all, piece) => all.With(piece));

    static Bounds PlaceOnScreen(Picture piece)
    {
        return new(Pixel(piece.Rect.Corner), Pixel(piece.Rect.Corner + piece.Rect.Size));

        Vector3 Pixel(Vector2 corner) => Camera.Main!.ToScreen(piece.Rect.ToWorld(new(corner, 0))) with { Z = 0 };
    }
}
