/// <summary>Goes off when the pointer comes to rest on a tile. Once switched off it never listens again.</summary>
public sealed class TileHoverTrigger : Trigger
{
    /// <summary>The tile's object, or one below it.</summary>
    public SceneObject? tileObj;

    public Tile? tile { get; private set; }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        OnTilesInitialized();
        Listen(TutorialEvents.onTileHover, OnTutorialTileHover);
    }

    protected override void OnDisable() => StopListening();

    public void OnTilesInitialized()
    {
        if (Has(tileObj, nameof(tileObj)))
            tile = tileObj.Above<Tile>();
    }

    public void OnTutorialTileHover(Tile hovered)
    {
        if (hovered == tile)
            SetOffTrigger();
    }
}

/// <summary>Goes off when the player selects a tile. Once switched off it never listens again.</summary>
public sealed class TileSelectTrigger : Trigger
{
    /// <summary>The trigger whose tile it is.</summary>
    public TileHoverTrigger? trigger;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (Has(trigger, nameof(trigger)))
            Listen(TutorialEvents.onTileSelect, OnTileSelected);
    }

    protected override void OnDisable() => StopListening();

    public void OnTileSelected(Tile tile)
    {
        if (trigger.Alive() && tile == trigger.tile)
            SetOffTrigger();
    }
}
