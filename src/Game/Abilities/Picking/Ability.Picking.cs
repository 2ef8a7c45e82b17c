using Game.Abilities.Effects;

namespace Game.Abilities;

// The player's part in a use: looking at it, aiming it, calling it back.
public sealed partial class Ability
{
    static readonly Colour orderColour = new(1, 165 / 255f, 0);

    TargetPick? pick;
    Routine? cancelWatch;
    SceneObject? selectedGO;

    /// <summary>Carries the mark of a use that waits for the group attack.</summary>
    internal Tile? TargetTile { get; private set; }

    /// <summary>Targets chosen ahead: the use waits until its unit has carried out its order.</summary>
    public List<Target> targets { get; } = [];

    /// <summary>The player is choosing its target.</summary>
    public bool isPicking { get; private set; }

    /// <summary>From where it is aimed. Out of hiding comes only who runs for it, or has an order that leads away.</summary>
    internal Transform Stand => Means.Of(User!).Place.OrNone() is { } place
        && (place != User!.MovementTile || User.hidingSpot.Alive() && Get<MoveEffect>().Alive())
            ? place.Transform
            : User!.Transform;

    /// <summary>All that it can be aimed at.</summary>
    internal List<SceneObject> Pickable => PickableFrom(Stand);

    List<SceneObject> PickableFrom(Transform stand) => activatedAbilityConfig.pickConfig.Targets(User, stand)
        .FindAll(thing => AbilityEffects.TrueForAll(effect => effect.CanBeAimedAt(thing)));

    /// <summary>Why it can't be aimed at what the player points at: a term, or the words themselves.</summary>
    internal string WhyNotAt(SceneObject pointed)
    {
        var config = activatedAbilityConfig.pickConfig;
        if (config.Targets(User, Stand).Contains(pointed)
            && AbilityEffects.Find(effect => !effect.CanBeAimedAt(pointed)).OrNone() is { } unable)
            return unable.WhyNotThere;
        if (Grid.Instance.GetGridObject<Tile>(pointed.Transform.Position).OrNone() is not { } tile)
            return "ui/battle/nothing_there";
        if (config.WhyNot(User, Stand, tile) is { } unreached)
            return unreached;
        var (taken, neighbour) = config.targetConfig.Has(TargetConfig.EffectTargetTypes.EmptyTile)
            ? User!.movement.WhoStandsAt(tile.pathNode)
            : default;
        return neighbour.Alive() ? taken! : "ui/battle/nothing_there";
    }

    /// <summary>Why there is nothing at all to aim it at: its user may hide, or a wall stand before somebody in range.</summary>
    internal string WhyNothing =>
        User!.hidingSpot.OrNone()?.ExternalTile.OrNone() is { } outside && PickableFrom(outside.Transform).Count > 0 ? "ui/abilities/in_hiding"
        : activatedAbilityConfig.pickConfig.targetConfig.ValidTargets(User!, Stand, null)
            .Exists(thing => WhyNotAt(thing) == "ui/battle/out_of_sight") ? "ui/battle/nothing_in_sight" : "ui/battle/nothing_to_aim_at";

    internal bool IsAimed => activatedAbilityConfig.pickMode == ActivatedAbilityConfig.PickMode.Manual;

    /// <summary>The player's use of it, from the button on. Run it on the ability.</summary>
    public IEnumerator Begin()
    {
        if (isPicking || User.OrNone() is not { } unit)
            yield break;
        isPicking = true;
        cancelWatch?.Stop();
        unit.events.onAbilityBegin.Raise(Template, this, unit);
        GlobalEventsManager.Instance.onAbilityStart.Raise();
        List<Target> chosen = [new(unit.Object, TargetType.User)];
        selectedGO = null;
        if (IsAimed)
        {
            var aiming = pick = new TargetPick(this, unit);
            yield return aiming.Run();
            (selectedGO, chosen) = (aiming.Clicked, aiming.Result);
        }
        EndPick();
        if (unit.isGroupAttacking && chosen.Count > 0)
            MarkOrder(unit);
        cancelWatch = Run(WaitForCancelAbility(unit, selectedGO));
        Commit(unit, chosen);
    }

    /// <summary>
    /// Its unit has carried out its order, and uses it on what was chosen ahead. What no longer makes sense isn't paid for, and
    /// the player is told.
    /// </summary>
    public void UseAsChosen()
    {
        var isLost = targets.Find(static target => target.targetType == TargetType.PickTarget) is { targetGO: var aimedAt }
            && !(aimedAt.Alive() && Pickable.Contains(aimedAt));
        if ((Refusal ?? (isLost ? "ui/abilities/target_lost" : null)) is not { } refusal)
        {
            OnActivate([.. targets]);
            return;
        }
        InfoNotificationManager.Explain($"{DisplayName}: {LocaliseUtil.GetTerm(refusal)}");
        HandleFinish();
    }

    /// <summary>Ends a pick without a choice.</summary>
    public void CancelTileSelection() => pick?.Stop();

    /// <summary>Ends a use, picked or running, and all that earlier uses have left.</summary>
    public void Cancel()
    {
        CancelTileSelection();
        ClearAllEffectInstances();
        aoeRangeEff.OrNone()?.OnEndPreview();
        if (IsCancellable)
        {
            Refund(User!);
            User!.abilities!.AddAbility(activatedAbilityConfig.cancelSettings.cancelAbility);
        }
        targets.Clear();
        selectedGO.OrNone()?.Get<GAPathPrediction>().OrNone()?.DisableGAMarker();
        UnmarkOrder();
        cancelWatch?.Stop();
        CursorManager.Instance.OrNone()?.SetBackToDefaultCursor();
    }

    /// <summary>Shows what a use would reach, while the player holds the ability's button.</summary>
    public void OnPreview()
    {
        if (!TurnManager.IsSomeoneDoingSomething)
            AbilityEffects.ForEach(static effect => effect.OnPreview());
    }

    public void OnEndPreview() => AbilityEffects.ForEach(static effect => effect.OnEndPreview());

    /// <summary>Outlines these tiles, if it shows its range at all.</summary>
    public void DisplayAbilityRange(List<Tile> tiles)
    {
        if (activatedAbilityConfig.pickEffectSettings.showRange)
            TileHighlightPlayer.Instance.OrNone()?.SetRangeArea(tiles.ConvertAll(static tile => tile.pathNode));
    }

    public void DisplayRangeAroundUser() =>
        DisplayAbilityRange(activatedAbilityConfig.pickConfig.AreaTiles(User, User.OrNone()?.Transform));

    void EndPick()
    {
        pick?.Conclude();
        (pick, isPicking) = (null, false);
    }

    void Commit(Entity unit, List<Target> chosen)
    {
        if (chosen.Count == 0)
        {
            HandleFinish();
            return;
        }
        Log.Info($"Final Targets Picked Up {this}");
        if (unit.actions.OrNone()?.action.Alive() != true)
        {
            OnActivate(chosen);
            return;
        }
        targets.Clear();
        targets.AddRange(chosen);
    }

    /// <summary>On what was picked, or where the unit's order will leave it.</summary>
    void MarkOrder(Entity unit)
    {
        UnmarkOrder();
        TargetTile = selectedGO.Alive()
            ? Grid.Instance.GetGridObject<Tile>(selectedGO.Transform.Position)
            : unit.actions.OrNone()?.action.OrNone()?.EndTile;
        TargetTile.OrNone()?.gaPathPrediction.EnableGAMarker(orderColour);
    }

    void UnmarkOrder()
    {
        TargetTile.OrNone()?.gaPathPrediction.DisableGAMarker();
        TargetTile = null;
    }

    /// <summary>Until the use begins, pointing at its target again, or at the unit's own tile, calls it back.</summary>
    IEnumerator WaitForCancelAbility(Entity unit, SceneObject? picked)
    {
        // Where the pointer rested before the choice says nothing about it.
        do
            yield return null;
        while (FindInteractableObjects.Instance.OrNone()?.Interactable.OrNone() is not { } pointed
            || FindInteractableObjects.SelectedUnit != unit
            || pointed != picked && pointed != unit.CurrentTile.OrNone()?.Object);
        Cancel();
    }
}
