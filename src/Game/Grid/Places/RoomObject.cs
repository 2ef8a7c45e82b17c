/// <summary>Furniture of a room that units can use.</summary>
public abstract class RoomObject : GameBehaviour
{
    public Grid? grid => field.Alive() ? field : field = Above<Grid>();

    // It has nothing to set up, so it never counts as loaded either.
    public override Task OnPostLoad() => Task.CompletedTask;
}
