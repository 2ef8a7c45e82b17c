/// <summary>What the player has seen of the map, and how many units of each kind fight.</summary>
public sealed class LevelDataManager : GameBehaviour
{
    static LevelDataManager? ldm;

    /// <summary>Tiles of rooms that have been in view at least once.</summary>
    [GameSave] public List<Tile> shroudedTiles = [];

    /// <summary>Tiles of rooms that the player knows without having seen them, as where a duct ends. Those seen later stay here.</summary>
    [GameSave] public List<Tile> glimpsedTiles = [];

    /// <summary>Tiles of rooms that are lost for good.</summary>
    [GameSave] public List<Tile> purgedTiles = [];

    /// <summary>None outside a battle.</summary>
    public static LevelDataManager? Instance => ldm;

    public int GruntsBuilt => CountAliens("Grunt");
    public int StrikersBuilt => CountAliens("Striker");
    public int TanksBuilt => CountAliens("Tank");
    public int ControllersBuilt => CountAliens("Controller");

    static int CountAliens(string label) =>
        LifeformManager.Instance.AlienEntities.Count(alien => alien.Alive() && alien.HasLabel(label));

    protected override void OnCreate()
    {
        if (TheOne.FirstWins(ref ldm, this))
            base.OnCreate();
    }

    /// <summary>Gives the map back what the player knew of it.</summary>
    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        foreach (var tile in purgedTiles.Living())
            tile.tileFOW.PurgeTile();
        foreach (var tile in shroudedTiles.Living())
            if (tile.tileFOW.fowState == TileVisibilityState.Blackout)
                tile.tileFOW.RevealTile();
        foreach (var tile in glimpsedTiles.Living())
            if (tile.tileFOW.fowState == TileVisibilityState.Blackout)
                tile.tileFOW.ShroudTile(removeBlackout: true);
    }
}
