using Tarnwick;

/// <summary>Clicks on things in a battle. What is out of view, or behind something, the player first looks for.</summary>
static class WorldTaps
{
    const int mostLooks = 16;

    /// <summary>Metres of floor that one pull moves.</summary>
    const float pull = 3;

    static readonly float[] heights = [0.5f, 0.8f, 1.2f, 0.2f, 0, 1.7f], sides = [0, -0.25f, 0.25f, -0.42f, 0.42f];

    /// <summary>
    /// Pixels that have to be on it too: the camera's last drift would take its edge from under the pointer, and one that keys steer
    /// comes to rest a pixel or two aside, where a thin limb of somebody else may lie.
    /// </summary>
    static readonly Vector2[] margin = [new(0, 0), new(-3, 0), new(3, 0), new(0, -3), new(0, 3),
        new(-1.5f, -1.5f), new(1.5f, -1.5f), new(-1.5f, 1.5f), new(1.5f, 1.5f)];

    static FindInteractableObjects Taps => FindInteractableObjects.Instance;
    static Vector2 Size => new(Screen.Width, Screen.Height);

    /// <summary>The first tap on something. The camera may set off in that very moment, and then he has to aim again.</summary>
    public static void PointAt(this TestRun run, SceneObject thing)
    {
        var eye = Camera.Main!.Transform;
        for (var tries = 0; tries < 3; tries++)
        {
            var (pixel, from) = (run.LookFor(thing), eye.Position);
            run.Tap(pixel);
            if (Taps.Interactable == thing || Taps.Selectable == thing)
                return;
            if (eye.Position == from)
                break;
        }
        Assert.Fail($"A tap on {thing.Path()} has found {Named(Taps.Interactable)}.");
    }

    /// <summary>The tap that points at it, unless it is pointed at already, and the tap that means it.</summary>
    public static void Confirm(this TestRun run, SceneObject thing)
    {
        if (Taps.Interactable != thing)
            run.PointAt(thing);
        run.Tap(run.LookFor(thing));
    }

    static void Tap(this TestRun run, Vector2 pixel)
    {
        run.Grip.Press(pixel);
        // The world takes its time between two taps.
        run.Seconds(0.28f);
    }

    static Vector2 LookFor(this TestRun run, SceneObject thing)
    {
        var place = (thing.Get<Door>().OrNone() is { } door ? door.centre! : thing).Transform.Position;
        for (var looks = 0; looks < mostLooks; looks++)
        {
            run.WaitForCamera();
            if (PixelOn(thing, place) is { } pixel)
                return pixel;
            var middle = Camera.Main!.RayAt(Size / 2).AtHeight(0)!.Value;
            // At the level's edge the view goes no farther, so he also turns it now and then.
            if (Vector3.Distance(middle, place) < 1 || looks % 4 == 3)
                run.Grip.Turn();
            else
                run.Grip.Look(PixelOf(Maths.MoveToward(middle, place with { Y = 0 }, pull)) - Size / 2);
        }
        throw new InvalidOperationException($"{thing.Path()} at {place} can't be clicked from any side; "
            + $"{Named(Interface.At(PixelOf(place)))} and {Named(At(PixelOf(place)))} lie there.");
    }

    static void WaitForCamera(this TestRun run)
    {
        var eye = Camera.Main!.Transform;
        var before = eye.Position + Vector3.One;
        run.Until(() =>
        {
            (var moved, before) = (Vector3.Distance(before, eye.Position), eye.Position);
            run.Frames(moved < 0.002f ? 0 : 1);
            return moved < 0.002f;
        }, seconds: 10);
    }

    static Vector2? PixelOn(SceneObject thing, Vector3 place) =>
        (from x in sides from z in sides from y in thing.Get<Tile>().Alive() ? [0] : heights
            select (Vector2?)PixelOf(place + new Vector3(x, y, z)))
        .FirstOrDefault(pixel => margin.All(aside => At(pixel!.Value + aside) == thing));

    static string Named(SceneObject? thing) => thing.Alive() ? thing.Path() : "nothing";

    static Vector2 PixelOf(Vector3 place) => Camera.Main!.ToScreen(place).AsVector2();

    /// <summary>What the player sees there, if no button lies before it.</summary>
    public static SceneObject? At(Vector2 pixel) =>
        Camera.Main.Alive() && Taps.Alive() && pixel == Vector2.Clamp(pixel, Vector2.Zero, Size) && !Interface.At(pixel).Alive() ? Under(pixel) : null;

    /// <summary>What a click on the world means there.</summary>
    public static SceneObject? Under(Vector2 pixel) =>
        Taps.Under(Camera.Main!.RayAt(pixel)).OrNone() is { } hit && Layers.Holds(Taps.ActiveLayers.Tap, hit.Layer)
        && (hit.Above<IInteractable>() ?? (object?)hit.Above<ISelectable>()) is Component found
            ? found.Get<Entity>().OrNone()?.hidingSpot.OrNone()?.Object.OrNone() ?? found.Object
            : null;
}
