using Game;

/// <summary>Works out what the player's side knows of the map. What was in view once stays so.</summary>
public sealed partial class FogOfWarManager : Component
{
    /// <summary>The layer that no camera shows.</summary>
    public string foggedLayerName = "Fogged";

    /// <summary>The share of its light that scenery keeps where the player only remembers it.</summary>
    public float darkenedAmount = 0.5f;

    /// <summary>Lies on every tile that the player has never seen, has lost, or can't enter.</summary>
    public SceneObject? darkness;

    /// <summary>Lies on every tile in view at which a human looks.</summary>
    public SpriteRenderer? visionCone;

    /// <summary>Those that a recalculation has touched: the rest of the map costs it nothing.</summary>
    readonly List<TileFogOfWar> touched = [];
    bool recalculateFlag;

    /// <summary>None for a level without fog.</summary>
    public static FogOfWarManager? Instance { get; private set; }

    /// <summary>Where things lie that the fog hides.</summary>
    public static int foggedLayer => Layers.Find(Instance.OrNone()?.foggedLayerName ?? "Fogged");

    /// <summary>The tiles of all rooms.</summary>
    public List<TileFogOfWar> gameTiles { get; } = [];

    /// <summary>The player sees every unit, whatever the fog.</summary>
    public static bool SwarmerSeeEntity(Entity? entity) => entity.Alive();
    public static bool SwarmerSeeTile(Tile? tile) => tile.Alive() && tile.tileFOW.fowState == TileVisibilityState.Visible;

    public static bool IsDoorVisible(Door door) =>
        door.sideA.Concat(door.sideB).Any(marker => marker.Alive() && SwarmerSeeTile(marker.tile));

    protected override void OnCreate()
    {
        Instance = this;
        if (InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onFOWinit.Add(CoverLevel);
    }

    /// <summary>Works out the fog anew at the end of this frame, once, however many ask.</summary>
    public void DelayedRecalculate() => recalculateFlag = true;

    protected override void OnLateStep()
    {
        if (recalculateFlag)
            Recalculate();
    }

    /// <summary>Uncovers what the player's units, their vents and the level's reveal areas show now.</summary>
    public void Recalculate(bool revealAll = false)
    {
        recalculateFlag = false;
        Log.Info("Recalculating Fog Of War");
        if (!enabled)
            return;
        if (revealAll)
        {
            gameTiles.Living().ForEach(Uncover);
        }
        else
        {
            UncoverWhatIsSeen();
            foreach (var vent in Vent.allVents.Living())
                vent.ventUI.RevealConnections();
            foreach (var area in FogRevealArea.Areas.Living())
                if (area.Object.ActiveSelf)
                    area.Reveal();
        }
        DrawTouched();
        GlobalEventsManager.Instance.onTileVisibilityChange.Raise();
    }

    void UncoverWhatIsSeen()
    {
        foreach (var unit in LifeformManager.Instance.AllEntities)
            if (unit.Alive() && unit.IsAlive && unit.vision.OrNone() is { revealFog: true } eyes)
                foreach (var tile in eyes.lastVisionData.allVisionTiles)
                    if (tile.Alive())
                        Uncover(tile.tileFOW);
    }

    /// <summary>During a recalculation, which draws the tile when all are known.</summary>
    internal void Uncover(TileFogOfWar tile)
    {
        if (tile.fowState != TileVisibilityState.Purge)
            Change(tile, TileVisibilityState.Visible);
    }

    void Change(TileFogOfWar tile, TileVisibilityState state)
    {
        if (tile.fowState == state)
            return;
        tile.fowState = state;
        if (tile.tile.InRoom)
            touched.Add(tile);
    }

    void DrawTouched()
    {
        if (touched.Count == 0)
            return;
        // A copy, as a listener to a tile may ask for the next recalculation, which fills the list anew.
        var changed = touched.Distinct().OrderByDescending(static tile => tile.fowState).ToList();
        touched.Clear();
        changed.ForEach(static tile => tile.ApplyState());
    }

    /// <summary>Gives tiles a state whatever they had, even those that were purged.</summary>
    public void ChangeStateOfTiles(IEnumerable<TileFogOfWar> tiles, TileVisibilityState state)
    {
        foreach (var tile in tiles.Living())
            if (tile.fowState != state)
            {
                tile.fowState = state;
                tile.ApplyState();
            }
        Recalculate();
    }

    public void BlackoutTiles() => gameTiles.Living().ForEach(static tile => tile.BlackoutTile());
    public void ShroudTiles() => gameTiles.Living().ForEach(static tile => tile.ShroudTile());

    /// <summary>Marks tiles as seen, but doesn't draw them anew.</summary>
    public static void RevealTiles(IEnumerable<TileFogOfWar> tiles) =>
        tiles.Living().ForEach(static tile => tile.fowState = TileVisibilityState.Visible);
}
