/// <summary>What all lists share: their children are their tiles, one for each record.</summary>
public abstract class TileList<TItems> : Component where TItems : class, IEnumerable
{
    /// <summary>The template of a tile.</summary>
    public Icon? Prefab;

    /// <summary>Told after the tiles were made anew.</summary>
    public readonly EventList OnRefresh = new();

    /// <summary>The records that are shown. They stay the caller's, and are read again at every refresh.</summary>
    public TItems? Items
    {
        get;
        set
        {
            (field, contentLoaded) = (value, true);
            Refresh();
        }
    }

    public int Count => Object.Children.Count;

    protected bool contentLoaded { get; private set; }

    public bool IsValid(int i) => i >= 0 && i < Count;
    public Icon? Item(int index) => IsValid(index) ? Object.Children[index].Get<Icon>() : null;
    public int IndexOf(Icon icon) => AllBelow<Icon>(inactive: true).Contains(icon) ? icon.Index : -1;
    public Icon? FirstIcon() => Below<Icon>();
    public T? FirstIcon<T>() where T : Icon => Below<T>();
    public List<Icon> Icons() => AllBelow<Icon>();
    public List<T> Icons<T>(bool includeInactive = false) where T : Icon => AllBelow<T>(includeInactive);

    public virtual void Refresh()
    {
        Clear();
        if (Items is not null)
            Fill(Items);
        OnRefresh.Raise();
    }

    /// <summary>Removes all tiles at once, so that counts and places are right within the frame.</summary>
    public virtual void Clear()
    {
        for (var i = Count - 1; i >= 0; i--)
            Object.Children[i].DestroyNow();
    }

    protected virtual void Fill(TItems records)
    {
        foreach (var record in records)
            NewTile().Data = record;
    }

    protected Icon NewTile() => Prefab!.Object.Copy(Object).Get<Icon>()!;

    /// <summary>The working copy stays the first child until the frame ends.</summary>
    protected void FillFromWorkingCopy(TItems records)
    {
        var instantiatedPrefab = NewTile().Object;
        instantiatedPrefab.SetActive(false);
        foreach (var record in records)
        {
            var tile = instantiatedPrefab.Copy(Object);
            tile.SetActive(true);
            tile.Get<Icon>()!.Data = record;
        }
        instantiatedPrefab.Destroy();
    }
}

/// <summary>A list that shows a placeholder until its records come.</summary>
public abstract class WaitingList<TItems> : TileList<TItems> where TItems : class, IEnumerable
{
    /// <summary>The placeholder's template.</summary>
    public SceneObject? LoadingIconPrefab;

    /// <summary>Where the placeholder is made, if not in the list.</summary>
    public Transform? LoadingIconParent;

    /// <summary>Moves the placeholder.</summary>
    public Vector3 positionOffset;

    SceneObject? loadingIcon;

    public void DestroyLoadingIcon() => loadingIcon.OrNone()?.DestroyNow();

    protected override void OnEnable()
    {
        if (contentLoaded)
            return;
        Clear();
        DestroyLoadingIcon();
        if (!LoadingIconPrefab.Alive())
            return;
        loadingIcon = LoadingIconPrefab.Copy(LoadingIconParent.Alive() ? LoadingIconParent.Object : Object);
        loadingIcon.Transform.LocalPosition += positionOffset;
    }
}
