using Game;

/// <summary>The fog over one tile.</summary>
public sealed class TileFogOfWar : Component
{
    /// <summary>The tile is drawn anew.</summary>
    public Action? onTileFOWUpdate;

    SceneObject? darkness, visionCone;

    /// <summary>How many humans look at it.</summary>
    public int Watchers
    {
        get;
        set
        {
            field = value;
            ShowMarks();
        }
    }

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

    public void RevealTile()
    {
        if (fowState == TileVisibilityState.Blackout)
            NoteIn(LevelDataManager.Instance.OrNone()?.shroudedTiles);
        Become(TileVisibilityState.Visible);
    }

    /// <param name="removeBlackout">Also a tile that was never seen.</param>
    public void ShroudTile(bool removeBlackout = false)
    {
        if (removeBlackout || fowState != TileVisibilityState.Blackout)
            Become(TileVisibilityState.Shroud);
    }

    public void PurgeTile()
    {
        NoteIn(LevelDataManager.Instance.OrNone()?.purgedTiles);
        Become(TileVisibilityState.Purge);
    }

    /// <summary>Brings what stands on the tile in line with its fog.</summary>
    public void UpdateRenderers()
    {
        Get<GridObject>().OrNone()?.GetRelativeGridObjectWithComponent<Unit>().OrNone()?.RefreshParticles();
        ShowMarks();
        onTileFOWUpdate?.Invoke();
    }

    void ShowMarks()
    {
        if (FogOfWarManager.Instance.OrNone() is not { } fog || Get<Tile>().OrNone() is not { InRoom: true })
            return;
        Show(ref darkness, fog.darkness, fowState is TileVisibilityState.Blackout or TileVisibilityState.Purge);
        Show(ref visionCone, fog.visionCone, fowState == TileVisibilityState.Visible && Watchers > 0);
    }

    /// <summary>A mark is made when the tile first needs it.</summary>
    void Show(ref SceneObject? mark, SceneObject? template, bool isShown)
    {
        if (isShown && !mark.Alive() && template.Alive())
            mark = template.Copy(Object);
        mark.OrNone()?.SetActive(isShown);
    }

    /// <summary>A save keeps what the player knows of the rooms.</summary>
    void NoteIn(List<Tile>? known)
    {
        if (known != null && Get<Tile>().OrNone() is { InRoom: true } tile && !known.Contains(tile))
            known.Add(tile);
    }

    void Become(TileVisibilityState state)
    {
        if (fowState == TileVisibilityState.Purge)
            return;
        fowState = state;
        UpdateRenderers();
    }
}
