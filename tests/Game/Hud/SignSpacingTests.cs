using Game;
using Tarnwick;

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

    [Fact]
    public void In_a_full_corner_of_the_reactors_first_room_no_sign_covers_an_alien_and_a_click_finds_each()
    {
        using var run = Raid.Begin("Level_3_Reactor");
        run.UntilOrdersAreTaken();
        var swarm = Raid.Swarm;
        for (var i = 0; i < swarm.Count; i++)
            swarm[i].movement.TeleportUnit(At(i % 3, i / 3).Transform);
        run.Seconds(2);

        foreach (var alien in swarm)
        {
            var body = Camera.Main!.ToScreen(alien.Transform.Position + 0.6f * Vector3.UnitY) with { Z = 0 };
            Assert.DoesNotContain(swarm, other => PlaceOnScreen(other).Overlaps(new(body, body)));
            FindInteractableObjects.Instance.DeselecAll();
            run.Click(body.AsVector2());
            run.Seconds(1);
            Assert.Same(alien.Object, FindInteractableObjects.Instance.Selectable);
        }
    }

    [Fact]
    public void The_mark_over_a_goal_covers_the_signs_of_nobody_beside_it()
    {
        using var run = Raid.Begin(Campaign.OutpostScene);
        run.MakeHumansDummies();
        var veteran = Raid.Garrison.First(human => human.Name == "HighGuard");
        var mark = Scenes.All<ObjectiveHighlight>().Find(mark => mark.objectToHighlight == veteran.Object)!.uiObject!;
        var matriarch = WaveRun.Matriarch;
        foreach (var step in veteran.CurrentTile!.pathNode.movementConnections)
        {
            matriarch.movement.TeleportUnit(step.tile.Transform);
            run.LookRound();
            LookAtPointCam.Instance.LookAtPoint = veteran.Transform.Position;
            run.Seconds(1);
            Assert.False(PlaceOnScreen(matriarch).Overlaps(PlaceOnScreen(mark.Below<Picture>()!)));
        }
    }

    [Fact]
    public void The_pointer_on_a_vent_covers_the_points_that_are_left_from_no_side()
    {
        using var run = Raid.Begin(Campaign.OutpostScene);
        var disruptor = Raid.Swarm.Find(alien => alien.Name == "Disruptor")!;
        var vent = Scenes.All<Vent>().MinBy(vent => Vector3.Distance(vent.Transform.Position, disruptor.Transform.Position))!;
        for (var side = 0; side < 4; side++)
        {
            FindInteractableObjects.Instance.ResetSelections();
            FindInteractableObjects.Instance.Select(disruptor.Object);
            LookAtPointCam.Instance.TargetAngle = 90 * side;
            run.Seconds(2);
            var look = FreePlace.OfThing(vent.Object.Find("Look")!).Single();
            run.Click(look.Centre.AsVector2());
            run.Seconds(0.3f);
            var number = Scenes.All<APCounter>().Find(sign => sign.word.Alive())!.apValueTest!;
            Assert.False(FreePlace.Of(TarnwickCursor.Instance!.cursorImage!.Rect).Overlaps(FreePlace.Of(number.Rect, Camera.Main!)));
        }
    }

    internal static Bounds PlaceOnScreen(Entity unit) =>
        unit.uiInfo!.uiParent!.AllBelow<Picture>().FindAll(piece => piece.enabled && piece.Name != "Stem").ConvertAll(PlaceOnScreen)
            .Aggregate((all, piece) => all.With(piece));

    internal static Bounds PlaceOnScreen(Picture piece)
    {
        return new(Pixel(piece.Rect.Corner), Pixel(piece.Rect.Corner + piece.Rect.Size));

        Vector3 Pixel(Vector2 corner) => Camera.Main!.ToScreen(piece.Rect.ToWorld(new(corner, 0))) with { Z = 0 };
    }
}
