/// <summary>The fog over one tile.</summary>
public sealed partial class TileFogOfWar : Component
{
    /// <summary>The tile was drawn anew.</summary>
    public readonly EventList onTileFOWUpdate = new();

    bool isInPlay;

    public Tile tile => field.Alive() ? field : field = Get<Tile>()!;

    /// <summary>Setting it draws nothing anew.</summary>
    public TileVisibilityState fowState
    {
        get;
        set
        {
            field = value;
            if (Get<PathNode>().OrNone() is { } node)
                node.Waypoint.IsUnseen = value == TileVisibilityState.Blackout;
        }
    }

    /// <summary>A manager that is switched off leaves all tiles as they are.</summary>
    static bool IsFrozen => FogOfWarManager.Instance.OrNone() is { enabled: false };

    protected override void OnCreate() => coneMesh.OrNone()?.enabled = false;

    void OnFogOfWarInit()
    {
        if (FogOfWarManager.Instance.OrNone() is not { } fog)
            return;
        BlackoutTile();
        if (!isInPlay && (tile.InRoom || assigned.Count + assignedParticles.Count > 0))
        {
            isInPlay = true;
            fog.gameTiles.Add(this);
        }
        UpdateDarkness();
    }

    public void RevealTile()
    {
        if (Become(TileVisibilityState.Visible))
            NoteIn(LevelDataManager.Instance.OrNone()?.shroudedTiles);
    }

    /// <param name="removeBlackout">Also a tile that was never seen.</param>
    public void ShroudTile(bool removeBlackout = false)
    {
        if ((removeBlackout || fowState != TileVisibilityState.Blackout) && Become(TileVisibilityState.Shroud))
            NoteIn(LevelDataManager.Instance.OrNone()?.glimpsedTiles);
    }

    public void BlackoutTile() => Become(TileVisibilityState.Blackout);

    public void PurgeTile()
    {
        if (IsFrozen)
            return;
        fowState = TileVisibilityState.Purge;
        NoteIn(LevelDataManager.Instance.OrNone()?.purgedTiles);
        UpdateRenderers();
    }

    /// <summary>Does all that goes with the state that it was given.</summary>
    internal void ApplyState()
    {
        if (fowState == TileVisibilityState.Purge)
            PurgeTile();
        else if (fowState == TileVisibilityState.Visible)
            RevealTile();
        else
            Become(fowState);
    }

    bool Become(TileVisibilityState state)
    {
        if (IsFrozen || fowState == TileVisibilityState.Purge)
            return false;
        fowState = state;
        UpdateRenderers();
        return true;
    }

    /// <summary>A save keeps what the player knows of the rooms.</summary>
    void NoteIn(List<Tile>? known)
    {
        if (known != null && tile.InRoom && !known.Contains(tile))
            known.Add(tile);
    }
}
