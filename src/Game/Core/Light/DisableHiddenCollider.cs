/// <summary>Rays pass what stands on a tile that the player has never seen.</summary>
public sealed class DisableHiddenCollider : Component
{
    /// <summary>The fog that decides; that of the tile below, unless set.</summary>
    public TileFogOfWar? tfow;

    List<Collider> colliders = [];

    protected override void OnFirstStep()
    {
        colliders = GetAll<Collider>();
        // What a level brings along comes before its tiles.
        if (InitialisationManager.initialising && InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onEnviroInitialise.Add(Begin);
        else
            Begin();
    }

    protected override void OnDestroy() => Follow(null);

    public void SetTile(Tile _newTile) => Follow(_newTile.tileFOW);

    public void UpdateColliderState()
    {
        if (tfow.Alive())
            foreach (var collider in colliders)
                collider.enabled = tfow.fowState != TileVisibilityState.Blackout;
    }

    void Begin()
    {
        Follow(tfow.OrNone() ?? Grid.Instance.OrNone()?.GetGridObject<TileFogOfWar>(Transform.Position));
        UpdateColliderState();
    }

    void Follow(TileFogOfWar? next)
    {
        if (tfow.Alive())
            tfow.onTileFOWUpdate.Remove(UpdateColliderState);
        tfow = next;
        if (tfow.Alive())
            tfow.onTileFOWUpdate.Add(UpdateColliderState);
    }
}
