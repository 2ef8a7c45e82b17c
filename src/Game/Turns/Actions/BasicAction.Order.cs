namespace Game.Actions;

// An order for the group attack: prepared and shown on the floor, until all begin together or it is taken back.
public abstract partial class BasicAction
{
    /// <summary>Orders that wait are thinner than the path that the player is choosing.</summary>
    const float OrderWidth = 0.55f;

    protected static readonly Colour endColour = new(0, 0, 1), targetColour = new(1, 0, 0);

    /// <summary>
    /// The tiles of an order for the group attack: last the one where a move ends, or where the defender of an attack
    /// stands, behind the attacker's own.
    /// </summary>
    public List<Tile> cachedTiles { get; private set; } = [];

    /// <summary>Where its order leaves the unit: an attacker stops one tile before the last, on which the defender stands.</summary>
    public Tile? EndTile => this switch
    {
        MoveAction => cachedTiles.LastOrDefault(),
        Attack => cachedTiles.GetSafe(cachedTiles.Count - 2),
        _ => null,
    };

    /// <summary>The tiles of the unit's way, up to the one where its order leaves it.</summary>
    public IEnumerable<Tile> Way => this is Attack ? cachedTiles.SkipLast(1) : cachedTiles;

    protected List<PathNode> WayNodes => [.. Way.Select(static tile => tile.pathNode)];

    /// <summary>What its order will take from the unit.</summary>
    public virtual (int Points, int Strikes) Price => (EntityMovement.CostOf(WayNodes), 0);

    /// <summary>Shows an order for the group attack instead of carrying it out.</summary>
    public virtual void CacheTiles(object? target) { }

    public virtual void ClearCachedTile()
    {
        foreach (var tile in cachedTiles.TakeLast(2).Living())
            tile.gaPathPrediction.DisableGAMarker();
        DisablePath();
        cachedTiles.Clear();
    }

    /// <summary>Takes the line of an order off the floor; its tiles stay known.</summary>
    public void DisablePath()
    {
        foreach (var tile in cachedTiles.Living())
            tile.gaPathPrediction.Disable();
    }

    /// <summary>Forgets an order, with its marks.</summary>
    public void ClearPath()
    {
        ClearCachedTile();
        if (user.OrNone()?.actions.OrNone() is { } actions)
            actions.actionCoroutine = null;
    }

    /// <summary>Ends what the player had begun or chosen ahead for the unit's abilities.</summary>
    public void ClearAbilityTargets()
    {
        foreach (var ability in user.OrNone()?.abilities.OrNone()?.Instances.ToList() ?? [])
        {
            if (ability.isPicking)
                ability.Cancel();
            if (ability.targets.Count == 0)
                continue;
            ability.targets.Clear();
            ability.HandleFinish();
        }
    }

    protected void ShowOrder(List<Tile> tiles)
    {
        PathPrediction.Instance.OrNone()?.Forget();
        cachedTiles = tiles;
        var warning = PathWarning.Of([.. Way], user!);
        for (var i = 0; i < tiles.Count; i++)
            tiles[i].gaPathPrediction.Enable(user, tiles.GetSafe(i + 1), warning, OrderWidth);
        GroupAttack.Instance.AddCommandedEntity(user!);
        Run(WatchOrder());
    }

    /// <summary>Shows the order until it begins. The player changes it when he selects the unit again and points at it.</summary>
    IEnumerator WatchOrder()
    {
        var pointer = FindInteractableObjects.Instance;
        pointer.Deselect(user!.Object);
        while (cachedTiles.Count > 0 && user.actions!.IsOrderPrepared)
        {
            // Orders share the markers of a tile, and an order that is taken back hides them for all.
            ShowMarkers();
            // A player who aims an ability may well mean the place where the order ends.
            if (pointer.Interactable.OrNone() is { } pointed && FindInteractableObjects.SelectedUnit == user
                && user.abilities.OrNone() is not { HasAbilityInUse: true })
                OnPointedAt(pointed);
            yield return null;
        }
    }

    protected virtual void ShowMarkers() { }

    /// <summary>Whether the player changes the order when he points there with the unit selected.</summary>
    public virtual bool IsChangedAt(SceneObject pointed) => pointed == EndTile.OrNone()?.Object;

    /// <summary>The player points at something with the unit selected that holds this order.</summary>
    protected virtual void OnPointedAt(SceneObject pointed) { }

    /// <summary>Takes the order back, and what was chosen ahead for after it.</summary>
    public void Withdraw()
    {
        ClearAbilityTargets();
        Discard(null);
    }

    /// <summary>
    /// A further order may take its place. What was chosen ahead then waits for that one, and who only strikes at another keeps its turn
    /// among the group: from that it has its bonus, or the others have theirs.
    /// </summary>
    public void Discard(BasicAction? heir)
    {
        GroupAttack.Instance.CancelEntityGA(user!);
        ClearPath();
        if (!(this is Attack && heir is Attack))
            GroupAttack.Instance.RemoveCommandedEntity(user!);
        GroupAttack.Instance.UpdateGroupAttackUI();
        Object.Destroy();
    }
}
