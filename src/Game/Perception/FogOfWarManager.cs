/// <summary>Works out what the player's side sees of the map.</summary>
public sealed class FogOfWarManager : Component
{
    /// <summary>None for a level without fog.</summary>
    public static FogOfWarManager? Instance { get; private set; }

    /// <summary>Where things lie that the fog hides.</summary>
    public static int foggedLayer => Layers.Find("Fogged");

    protected override void OnCreate() => Instance = this;

    public void Recalculate(bool revealAll = false) { }

    /// <summary>At the end of this frame, once, however many ask.</summary>
    public void DelayedRecalculate() { }

    /// <summary>The one answer to whether the player sees a unit.</summary>
    public static bool SwarmerSeeEntity(Entity? _entity) => _entity.Alive();
    public static bool SwarmerSeeTile(Tile? _tile) =>
        _tile.Alive() && _tile.tileFOW.fowState == TileVisibilityState.Visible;
    public static bool IsDoorVisible(Door _door) =>
        _door.sideA.Concat(_door.sideB).Any(marker => marker.Alive() && SwarmerSeeTile(marker.tile));
}
