namespace Game.Abilities;

/// <summary>The player aims one use of an ability: a first click points at something, a second picks it.</summary>
sealed class TargetPick
{
    readonly Ability ability;
    readonly Entity user;
    readonly FindInteractableObjects pointer = FindInteractableObjects.Instance;
    readonly Listening listening = new();
    readonly (int Hit, int Tap) usualLayers;
    readonly List<SceneObject> pickable = [];
    readonly List<Tile> area = [];
    readonly PickDisplay display;
    SceneObject? hovered;

    /// <summary>Where the pointer's latest target is aimed at: always a tile of the area, if that has several.</summary>
    Transform? reticule;
    bool isOver;

    public TargetPick(Ability ability, Entity user)
    {
        (this.ability, this.user) = (ability, user);
        var config = ability.activatedAbilityConfig.pickConfig;
        pickable.AddRange(ability.Pickable);
        area.AddRange(config.AreaTiles(user, ability.Stand).Where(static tile => tile.InRoom));
        display = new PickDisplay(ability, user, pickable, area);
        usualLayers = pointer.ActiveLayers;
        // Units would be in the way of the tiles behind them.
        if (config.targetConfig.Has(TargetConfig.EffectTargetTypes.Tile) && !config.targetConfig.IsGettingFriendOrEnemy)
            pointer.ActiveLayers = (Layers.Mask("Default", "UI"), Layers.Mask("UI"));
        listening.Add(pointer.onObjectClick, clicked => Clicked = clicked);
        listening.Add(pointer.onClick, Stop);
        ability.AbilityEffects.ForEach(static effect => effect.OnBeginPickTargets());
    }

    /// <summary>What the click that ended it was on, pickable or not.</summary>
    public SceneObject? Clicked { get; private set; }

    /// <summary>Empty when nothing was picked.</summary>
    public List<Target> Result
    {
        get
        {
            if (Meant(Clicked).OrNone() is not { } picked || !pickable.Contains(picked))
                return [];
            return [new(user.Object, TargetType.User), new(picked, TargetType.PickTarget),
                new((picked == hovered ? reticule! : Reticule(picked)).Object, TargetType.CursorTile)];
        }
    }

    SceneObject? Pointed => Meant(pointer.Interactable);

    bool IsCalledOff => PlayerBindings.Instance.OrNone()?.playerActions["Cancel"].Released == true
            && LookAtPointInputCam.Instance.OrNone() is not { EndsDrag: true }
        || FindInteractableObjects.SelectedUnit != user || CutsceneManager.IsAnyDue;

    public IEnumerator Run()
    {
        if (pickable.Count == 0)
            InfoNotificationManager.Explain(ability.WhyNothing);
        Point(Pointed);
        while (!isOver && !IsCalledOff)
        {
            var pointed = Pointed;
            if (pointed != hovered)
                Answer(pointed);
            // On a large unit the aim follows the pointer from tile to tile.
            if (pointed != hovered || IsLarge(pointed) && Reticule(pointed) != reticule)
                Point(pointed);
            display.ShowCursor();
            yield return null;
        }
        Log.Info($"selected GO : {Clicked}");
    }

    /// <summary>Says why it can't be aimed there, and marks the place: the crosshair stays within reach.</summary>
    void Answer(SceneObject? pointed)
    {
        var isRefused = pointed.Alive() && !pickable.Contains(pointed);
        if (isRefused)
            InfoNotificationManager.Explain(
                LocaliseUtil.Format("ui/battle/no_target", LocaliseUtil.TextOrTerm(ability.WhyNotAt(pointed!))));
        display.MarkRefused(isRefused ? Grid.Instance.GetGridObject<Tile>(pointed!.Transform.Position) : null);
    }

    public void Stop() => isOver = true;

    /// <summary>Takes back all that it has changed and shown.</summary>
    public void Conclude()
    {
        listening.End();
        pointer.ActiveLayers = usualLayers;
        // Else what was aimed at would be pointed at still, and the next click there would send the unit.
        if (!Clicked.Alive() && hovered.Alive() && Pointed == hovered)
            pointer.ResetSelections();
        ability.AbilityEffects.ForEach(static effect => effect.OnEndPickTargets());
        display.Clear();
    }

    /// <summary>Whoever can't be picked himself stands for his tile.</summary>
    SceneObject? Meant(SceneObject? thing) =>
        !pickable.Contains(thing!) && thing.OrNone()?.Get<Entity>().OrNone()?.CurrentTile.OrNone() is { Object: var under }
            && pickable.Contains(under) ? under : thing.OrNone();

    static bool IsLarge([NotNullWhen(true)] SceneObject? thing) => thing.OrNone()?.Get<Entity>().OrNone()?.gridObjects.Count > 1;

    void Point(SceneObject? pointed)
    {
        hovered = pointed;
        if (pointed.Alive())
        {
            reticule = Reticule(pointed);
            var target = pickable.Contains(pointed) ? pointed : null;
            foreach (var effect in ability.AbilityEffects)
                effect.OnChangePickTarget(effect.AoE.origin == TargetType.CursorTile ? reticule.Object : target);
        }
        display.Aim(reticule, ValidHoverTarget(pointed));
    }

    bool ValidHoverTarget(SceneObject? pointed) => pointed.Alive() && pickable.Contains(pointed)
        && (pointed.Get<Entity>().OrNone()?.CurrentTiles.Find(area.Contains).OrNone()
            ?? area.Find(tile => IsOn(pointed, tile))).OrNone() is { } under
        && (under.pathNode.LeadsOn || pickable.Exists(thing => IsOn(thing, under)));

    static bool IsOn(SceneObject thing, Tile tile) =>
        thing.Alive() && Vector3.Distance(thing.Transform.Position, tile.Transform.Position) <= 0.01f;

    Transform Reticule(SceneObject pointed) => area.Count < 2 ? pointed.Transform
        : (NearestFoot(pointed.Get<Entity>()).OrNone() ?? NearestTile(pointed.Transform.Position)).Transform;

    Tile NearestTile(Vector3 place) => area.Lowest(tile => Vector3.DistanceSquared(tile.pathNode.Position, place))!;

    Tile? NearestFoot(Entity? unit)
    {
        if (!unit.Alive())
            return null;
        var (floor, least) = (pointer.MouseFloorPosition, float.MaxValue);
        Tile? nearest = null;
        foreach (var foot in unit.gridObjects)
            if (foot.tile.OrNone() is { } tile && area.Contains(tile)
                && Vector3.DistanceSquared(tile.pathNode.Position, floor) is var distance && distance < least)
                (nearest, least) = (tile, distance);
        return nearest;
    }
}
