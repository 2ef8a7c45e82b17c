using Game;
using Game.Abilities.Effects;
using QUON.Utils;

/// <summary>Shows the way that the selected unit would take to where the pointer rests.</summary>
public sealed class PathPrediction : Component
{
    /// <summary>Previews of a door that two tiles of the path belong to lie closer together than this.</summary>
    const float SameDoor = 0.5f;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static PathPrediction Instance { get; private set; } = null!;

    readonly List<SceneObject> previewSounds = [];

    readonly List<APCounter> shotMarks = [];

    /// <summary>None while nothing is pointed at: what is shown then comes of the plan alone.</summary>
    List<Tile>? pointedWay;
    bool hasOldPlan;

    /// <summary>A door's preview is made once, and waits unseen for the next path through it.</summary>
    readonly Dictionary<Door, SceneObject?> soundOf = [];
    Routine? turning;
    Entity? barrier;

    public Entity? selected { get; private set; }

    /// <summary>Empty when there is no way to show. A move takes a copy of it as its path.</summary>
    public List<PathNode> predictionPath { get; } = [];
    public List<Tile> predictionPathTiles { get; } = [];
    public Tile? EndTile => predictionPathTiles.LastOrDefault();

    int cost;

    /// <summary>How the humans would take the walk.</summary>
    public Unit.AlertState Warning { get; private set; }

    protected override void OnCreate() => Instance = this;

    protected override void OnFirstStep()
    {
        GlobalEventsManager.Instance.onSelect.Add(CacheEntity);
        GlobalEventsManager.Instance.onActionBegin.Add(StopTurning);
    }

    protected override void OnDestroy()
    {
        GlobalEventsManager.Instance.onSelect.Remove(CacheEntity);
        GlobalEventsManager.Instance.onActionBegin.Remove(StopTurning);
    }

    void CacheEntity(SceneObject? selected) => this.selected = FindInteractableObjects.UnitOf(selected);

    public void PredictPath(Entity? entity, PathNode? endNode)
    {
        if (!Begin(entity) || !entity.Alive() || !endNode.Alive() || entity.CurrentTile == endNode.tile)
            return;
        // A way of one tile counts too: it leads out of a hiding spot and no further.
        FindWay(endNode, predictionPath);
        Present(EntityMovement.CostOf(predictionPath));
    }

    /// <summary>Shows a way for which the unit doesn't pay itself.</summary>
    public void PredictPath(Entity entity, List<PathNode> way)
    {
        if (!Begin(entity))
            return;
        predictionPath.AddRange(way);
        Present(price: 0);
    }

    /// <summary>Shows the way on which a unit would do something about what is pointed at, and answers that order.</summary>
    public Order Show(Entity? entity, SceneObject pointed)
    {
        if (!Begin(entity) || !entity.Alive())
            return default;
        var order = Order.For(entity, pointed, predictionPath);
        if (predictionPath is [.., var end] && end.tile != entity.CurrentTile)
            Present(order.Cost);
        // Who strikes from where it stands joins a plan all the same, and that may draw shots.
        else if (order.IsPossible)
            TellShots(order.Way.ConvertAll(static node => node.tile));
        Mark(order.Barrier);
        return order;
    }

    /// <summary>Outlines who stands in the way, until something else is pointed at.</summary>
    void Mark(Entity? other)
    {
        barrier.OrNone()?.uiInfo.OrNone()?.highlight.OrNone()?.OnEndPreview();
        barrier = other;
        barrier.OrNone()?.uiInfo.OrNone()?.highlight.OrNone()?.OnPreview();
    }

    /// <param name="price">Of the way, and of what is done at its end. The nodes themselves forget it at the next search.</param>
    void Present(int price)
    {
        Appraise();
        cost = price;
        if (predictionPathTiles.Count > 0
            && FindInteractableObjects.Instance.OrNone()?.Selectable.OrNone()?.Get<Entity>().OrNone()
                is { faction: Faction.Alien } unit)
            TurnToEnd(unit, EndTile!);
        ShowPath();
    }

    /// <summary>Shows an order for the group attack, as far as no other order crosses it.</summary>
    public void PredictGAPath(Entity? entity, PathNode? endNode)
    {
        if (!Begin(entity) || !entity.Alive() || !endNode.Alive())
            return;
        FindWay(endNode, predictionPath);
        foreach (var other in LifeformManager.Instance.AllEntities)
            if (other.OrNone()?.actions.OrNone()?.action.OrNone() is { } order)
                foreach (var taken in order.cachedTiles.Living())
                    predictionPath.Remove(taken.pathNode);
        Appraise();
        for (var i = 0; i < predictionPathTiles.Count; i++)
            predictionPathTiles[i].gaPathPrediction.Enable(selected, predictionPathTiles.GetSafe(i + 1), Warning);
    }

    /// <summary>The selected unit could go there now. What was shown is gone afterwards.</summary>
    public bool isValidMove(Entity? entity, PathNode? endNode)
    {
        HidePath();
        if (PauseMenu.IsPauseMenuActive)
            return false;
        Forget();
        return selected.Alive() && entity.Alive() && endNode.Alive() && FindWay(endNode) is { Count: > 0 }
            && AllowPathUpdate;
    }

    public static void HidePath() => Instance.OrNone()?.ClearAllEffects();
    public static void ShowPath() => Instance.ShowPathInstance();

    /// <summary>Takes away what is shown of the path; orders for the group attack stay.</summary>
    public void ClearAllEffects()
    {
        foreach (var tile in predictionPathTiles)
            if (tile.Alive())
                tile.prediction.Disable();
        foreach (var preview in previewSounds)
            if (preview.Alive())
                preview.SetActive(false);
        previewSounds.Clear();
        TellShots(null);
        Mark(null);
    }

    void ShowPathInstance()
    {
        ClearAllEffects();
        if (!AllowPathUpdate)
            return;
        for (var i = 0; i < predictionPathTiles.Count; i++)
            predictionPathTiles[i].prediction.Enable(selected, predictionPathTiles.GetSafe(i + 1), Warning);
        FindDoorsOnPath();
        TellShots(predictionPathTiles);
    }

    void TellShots(List<Tile>? way) => (pointedWay, hasOldPlan) = (way, true);

    /// <summary>The plan has changed, and with it the shots that it draws and what its blows do.</summary>
    public void RecountPlan() => hasOldPlan = true;

    /// <summary>Once a frame, for a way is shown and taken away several times in one.</summary>
    protected override void OnLateStep()
    {
        if (!hasOldPlan)
            return;
        hasOldPlan = false;
        foreach (var mark in shotMarks)
            if (mark.Alive())
                mark.Object.Recycle();
        shotMarks.Clear();
        var (walker, way) = pointedWay is null ? GroupAttack.Comers().FirstOrDefault() : (selected, pointedWay);
        if (walker.Alive() && PathWarning.FindShots(way, walker) is { Count: > 0 } shots
            && DefaultPrefabs.Instance.shotMark.OrNone() is { } template)
            foreach (var place in shots.GroupBy(static shot => shot.At))
            {
                var mark = template.Spawn(place.Key.Transform.Position);
                mark.SetAPStringText($"{-place.Sum(static shot => shot.Damage)}");
                shotMarks.Add(mark);
            }
        GroupAttack.Instance.OrNone()?.ShowTotals(pointedWay is null ? null : selected, pointedWay);
    }

    /// <summary>The selected unit may walk now, or an ability shows where it would take it.</summary>
    bool AllowPathUpdate => selected.Alive() && selected.commands.Alive()
        && (selected.commands.DisplayMoveArea || IsShownByAbility(selected))
        && FindInteractableObjects.Instance.OrNone()?.Selectable.OrNone() is { } chosen
        && (chosen == selected.Object || selected.hidingSpot.Alive() && chosen == selected.hidingSpot.Object);

    /// <summary>
    /// What the order leaves the unit of its action points, told where it ends; none for one that it can't pay, or that
    /// nobody may order now.
    /// </summary>
    public int? PointsLeftAt(Tile tile, Entity unit) =>
        tile == EndTile && tile != unit.CurrentTile && unit.ap.data.Value - cost is var left and >= 0
        && !CutsceneManager.CutscenePlaying
        && (TileHighlightPlayer.Instance.OrNone() is { isMoveAreaActive: true } || IsShownByAbility(unit))
            ? left
            : null;

    /// <summary>The unit uses an ability that shows its way.</summary>
    static bool IsShownByAbility(Entity unit) => unit.abilities.OrNone()?.AbilityInUse.OrNone() is { } ability
        && ability.AbilityEffects.Exists(static effect => effect is PathPredictionAbilityEffect);

    /// <summary>An open menu keeps the prediction as it is, unseen.</summary>
    bool Begin(Entity? unit)
    {
        HidePath();
        if (InGameMenu.IsMenuActive)
            return false;
        Forget();
        selected = unit;
        return true;
    }

    /// <summary>Forgets the path that is shown: there is none any more, to see or to take.</summary>
    public void Forget()
    {
        ClearAllEffects();
        predictionPath.Clear();
        predictionPathTiles.Clear();
    }

    List<PathNode>? FindWay(PathNode end, List<PathNode>? into = null) => selected.OrNone()?.MovementTile.OrNone() is { } start
        ? selected!.movement.GetStealthyPath(start.pathNode, end, StepRule.Ordered(selected.ap.data.Value), into)
        : null;

    /// <summary>Notes where the path that was just found leads, and who would mind.</summary>
    void Appraise()
    {
        if (predictionPath.Count == 0)
            return;
        foreach (var node in predictionPath)
            predictionPathTiles.Add(node.tile);
        Warning = PathWarning.Of(predictionPathTiles, selected!);
    }

    void TurnToEnd(Entity unit, Tile end)
    {
        GlobalEventsManager.Instance.onPathPredict.Raise(unit, end);
        StopTurning();
        turning = Run(unit.rotation.StepRound((end.Transform.Position - unit.Transform.Position) with { Y = 0 }));
        GlobalAudioManager.BattleSounds?.onTileSelect.PostOnPlayerListener();
    }

    /// <summary>The turn to the path's end would else go on while the unit walks or turns elsewhere.</summary>
    void StopTurning() => turning?.Stop();

    /// <summary>Shows how far each door that the walk would open is heard.</summary>
    void FindDoorsOnPath()
    {
        if (!HearingSystem.Instance.Alive())
            return;
        foreach (var tile in predictionPathTiles)
            if (tile.gridObject.GetRelativeGridObjectWithComponentInParent<Door>().OrNone() is
                { isLocked: false, IsShut: true } door)
                PreviewSound(door, HearingSystem.Instance);
    }

    void PreviewSound(Door door, HearingSystem hearing)
    {
        if (!IsOnPath(door.sideA) || !IsOnPath(door.sideB))
            return;
        foreach (var shown in previewSounds)
            if (Vector3.Distance(shown.Transform.Position, door.DoorMiddle) < SameDoor)
                return;
        if (!soundOf.TryGetValue(door, out var preview))
            soundOf[door] = preview = hearing.GenerateSoundPreview(door.Object, door.DoorMiddle,
                HearingSystem.SoundType.Standard, door.soundRangeEnum);
        if (!preview.Alive())
            return;
        preview.SetActive(true);
        previewSounds.Add(preview);
    }

    bool IsOnPath(List<GridObject> side)
    {
        foreach (var marker in side)
            if (marker.OrNone()?.tile.OrNone() is { } tile && predictionPathTiles.Contains(tile))
                return true;
        return false;
    }
}
