/// <summary>Goes off, once, when a unit with a label steps onto the tile on which the trigger stands.</summary>
public sealed class TileReachedTrigger : Trigger, IChecked
{
    /// <summary>What the unit must be.</summary>
    [UnitLabel] public string label = "";

    /// <summary>The unit stops there.</summary>
    public bool stopMovementOnSetOff = true;

    Tile? tile;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        Listen(Bus.onEntityReachedTile, OnTileStep);
        tile = Get<GridObject>().OrNone()?.GetRelativeGridObjectWithComponent<Tile>();
    }

    public void OnTileStep(Entity entity, Tile from, Tile to)
    {
        if (tile != to || !tile.Alive() || triggered
            || label == "" || !entity.Alive() || !entity.HasLabel(label))
            return;
        if (stopMovementOnSetOff)
            entity.movement.CancelMovement();
        SetOffTrigger();
        onUpdate.Raise();
        if (!repeatingTrigger)
            StopListening();
    }

    public void Check(Mistakes mistakes)
    {
        if (label == "")
            mistakes.Add(nameof(label), "without a label nobody sets it off.");
        if (!Get<GridObject>().Alive())
            mistakes.Add("it needs a GridObject beside it to find its tile.");
    }
}

/// <summary>Goes off when a unit of a side steps onto the tile under something.</summary>
public sealed class UnitReachedTileTrigger : EnabledTrigger
{
    /// <summary>The sides that count.</summary>
    public Faction faction = Faction.Human;

    /// <summary>What stands on the tile.</summary>
    public GridObject? targetGridObject;

    protected override void StartListening() => Listen(Bus.onEntityReachedTile, OnEntityReachedTile);

    public void OnEntityReachedTile(Entity entity, Tile start, Tile end)
    {
        if (entity.Alive() && targetGridObject.Alive() && entity.IsWithin(faction) && end == targetGridObject.tile)
            SetOffUnlessSpent();
    }
}

/// <summary>Goes off, once, when tiles come out of the fog.</summary>
public sealed class TileVisibleTrigger : Trigger
{
    public enum LogicType { And, Or }

    /// <summary>What stands on the tiles.</summary>
    public List<GridObject> gridObjects = [];

    /// <summary>Whether all of them must be seen, or one.</summary>
    public LogicType logicType;

    /// <summary>A tile that is only dimly known counts too.</summary>
    public bool includeShroud;

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        Listen(Bus.onTileVisibilityChange, OnTileChange);
    }

    public void OnTileChange()
    {
        if (!triggered && (logicType == LogicType.Or ? AnyTile(seen: true) : !AnyTile(seen: false)))
            SetOffBetweenUpdates();
    }

    bool AnyTile(bool seen)
    {
        foreach (var place in gridObjects)
            if (place.OrNone()?.tile.OrNone() is { tileFOW.fowState: var fog }
                && seen == (fog == TileVisibilityState.Visible || includeShroud && fog == TileVisibilityState.Shroud))
                return true;
        return false;
    }
}
