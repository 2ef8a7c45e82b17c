/// <summary>A place to stand while using an interest point.</summary>
public sealed class InteractionPoint : GameBehaviour
{
    [GameSave] public bool isOccupied { get; set; }

    /// <summary>A unit is on its way here.</summary>
    public bool isTarget { get; set; }

    public Tile? InteractTile => Get<GridObject>().OrNone()?.tile;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!Get<GridObject>().Alive())
            Object.Add<GridObject>();
    }

    // When the grid is set up it forgets all that isn't below it.
    public override Task OnPostLoad()
    {
        Get<GridObject>().OrNone()?.UpdateGridKey();
        return base.OnPostLoad();
    }
}
