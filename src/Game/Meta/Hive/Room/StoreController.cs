/// <summary>The hub's room: which of the player's creatures stand in it, and which one the player has chosen.</summary>
public sealed class StoreController : Component
{
    static StoreController? storeController;

    /// <summary>The creatures that live in the room and can be tapped.</summary>
    public List<Entity> allEntities = [];

    /// <summary>The models that are looked at closely, each under the name of its creature.</summary>
    public List<Entity> entitiesToShow = [];

    /// <summary>Looks at the room and at the models.</summary>
    public Camera? camera;

    readonly Listening listening = new();

    /// <summary>None outside the hub.</summary>
    public static StoreController? Instance => storeController;

    /// <summary>A creature of the room or its model; none before the first choice.</summary>
    public Entity? SelectedEntity { get; private set; }

    public void RevealAllEntities(bool reveal)
    {
        foreach (var creature in allEntities.Living())
        {
            creature.uiInfo.OrNone()?.CanBeSelected = reveal;
            creature.Object.SetActive(reveal);
        }
    }

    public void RevealEntitiesToShow(bool reveal) => entitiesToShow.Living().ForEach(model => model.Object.SetActive(reveal));

    /// <summary>The room as the player finds it: all creatures, and no model.</summary>
    public void ShowCreatures()
    {
        camera.OrNone()?.Object.SetActive(true);
        RevealEntitiesToShow(false);
        RevealAllEntities(true);
    }

    /// <summary>Selects the chosen creature in the room, whichever of its likenesses was chosen; else the first.</summary>
    public void SelectInRoom()
    {
        if ((allEntities.Living().Find(IsChosen).OrNone() ?? allEntities.FirstOrDefault()).OrNone() is { } creature)
            FindInteractableObjects.Instance.Select(creature.Object);
    }

    /// <summary>Chooses the next of the room's creatures, or with -1 the one before.</summary>
    public void SelectNext(int step)
    {
        var creatures = allEntities.Living();
        var next = creatures[(creatures.FindIndex(IsChosen) + step + creatures.Count) % creatures.Count];
        FindInteractableObjects.Instance.Select(next.Object);
    }

    /// <summary>Leaves only the chosen creature's model in the room, and makes that the chosen one.</summary>
    public void RefreshSelection()
    {
        RevealAllEntities(false);
        if (!SelectedEntity.Alive())
            return;
        foreach (var model in entitiesToShow.Living())
        {
            model.Object.SetActive(IsChosen(model));
            if (IsChosen(model))
                SelectedEntity = model;
        }
    }

    /// <summary>Shows an accessory on the model, only for the look of it: accessories are put on in a battle.</summary>
    public void EquipAccessory(string name)
    {
        Figure.OrNone()?.DisableAllAccessory();
        Figure.OrNone()?.EnableAccessoryPreview(name);
    }

    public void EquipSkin(string name) => Figure.OrNone()?.Skin = name;

    protected override void OnCreate() => TheOne.LastWins(ref storeController, this);

    protected override void OnEnable()
    {
        var (start, news) = (InitialisationManager.Instance, GlobalEventsManager.Instance);
        listening.Add(start.onFOWinit, RevealTile);
        listening.Add(news.onSelect, OnSelect);
    }

    protected override void OnDisable() => listening.End();

    EntityAnimationConfig? Figure => SelectedEntity.OrNone()?.animationConfig;

    bool IsChosen(Entity creature) => creature.Name == SelectedEntity.OrNone()?.Name;

    void RevealTile() => AllBelow<Tile>().ForEach(tile => tile.tileFOW.fowState = TileVisibilityState.Visible);

    void OnSelect(SceneObject? selected)
    {
        if (selected.Alive())
            SelectedEntity = selected.Get<Entity>();
    }
}
