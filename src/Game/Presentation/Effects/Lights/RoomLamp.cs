/// <summary>Keeps a lamp's light in the room that it hangs in: walls don't stop it.</summary>
public sealed class RoomLamp : Component
{
    const float Ceiling = 3;

    protected override void OnFirstStep()
    {
        if (Above<Room>().OrNone() is not { } room || Get<Light>().OrNone() is not { } light)
            return;
        var bounds = new Bounds(Transform.Position, Transform.Position);
        foreach (var part in room.AllBelow<Renderer>())
            bounds = bounds.With(part.Bounds);
        light.Room = bounds with { High = bounds.High with { Y = Ceiling } };
    }
}
