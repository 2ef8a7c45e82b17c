namespace Game.Abilities;

/// <summary>What the player sees while aiming: the range, what can be picked, the crosshair, what a use would cover.</summary>
sealed class PickDisplay
{
    const float validAlpha = 0.85f, invalidAlpha = 0.65f;

    readonly Ability ability;
    readonly PickEffectSettings settings;
    readonly List<SceneObject> pickable;
    readonly List<HighlighterController> outlines;
    readonly List<Tile> marked = [];

    /// <summary>Before the user, when a side is chosen: the choice that changes nothing.</summary>
    readonly Tile? facingTile;

    /// <summary>The player has pointed there in vain.</summary>
    Tile? refused;
    bool isValid;

    public PickDisplay(Ability ability, Entity user, List<SceneObject> pickable, List<Tile> area)
    {
        (this.ability, this.pickable) = (ability, pickable);
        settings = ability.activatedAbilityConfig.pickEffectSettings;
        outlines = pickable.ConvertAll(thing => thing.Get<Entity>().OrNone()?.uiInfo.OrNone()?.highlight).Living();
        ability.DisplayAbilityRange(area);
        var isTurned = settings.pickEffect.HasFlag(PickEffectSettings.PickEffect.RotateTileSprite);
        if (isTurned)
            facingTile = user.centerGridObject.OrNone()?.GetGridObjectWithComponentInFront<Tile>(1);
        if (isTurned || settings.tileSelectionSprite is not null)
            marked = pickable.ConvertAll(thing => Grid.Instance.GetGridObject<Tile>(thing.Transform.Position)).Living();
        foreach (var tile in marked)
            tile.tileEffects.ShowSelection(settings.tileSelectionSprite,
                isTurned ? tile.Transform.Position - user.Transform.Position : default);
        var types = ability.activatedAbilityConfig.pickConfig.targetConfig.targetTypes;
        Tell(target => target.OnBecomeValidTarget(types));
    }

    static TileHighlightPlayer? Highlight => TileHighlightPlayer.Instance.OrNone();

    /// <param name="reticule">None before the player has pointed at anything.</param>
    public void Aim(Transform? reticule, bool valid)
    {
        isValid = valid;
        foreach (var tile in marked.Living())
            tile.tileEffects.tileSelect!.Tint = tile.isHovered || tile == facingTile
                ? settings.highlightTileColour
                : settings.normalTileColour;
        if (Highlight.OrNone() is not { } highlight)
            return;
        var zone = ability.aoeRangeEff.OrNone();
        var colour = !valid ? highlight.invalidColour
            : zone.Alive() && zone.displayZone ? zone.zoneColour : highlight.rangeAreaColour;
        highlight.SetWorldCrosshair(reticule.Alive(), reticule.OrNone()?.Position ?? default,
            colour with { A = valid ? validAlpha : invalidAlpha });
        zone.OrNone()?.ShowAimedAt(reticule);
        var inRange = highlight.RangeAreaOverrideColour;
        foreach (var outline in outlines.Living())
        {
            if (!outline.overrideColours.Exists(other => other.priority == inRange.priority))
                outline.AddOverrideColour(inRange);
            outline.GlowOn();
        }
    }

    /// <param name="tile">None to clear the mark.</param>
    public void MarkRefused(Tile? tile)
    {
        refused.OrNone()?.tileEffects.HideSelection();
        refused = tile.Alive() && !marked.Contains(tile) ? tile : null;
        if (!refused.Alive() || Highlight.OrNone() is not { } highlight)
            return;
        refused.tileEffects.ShowSelection(highlight.refusedSprite, default);
        refused.tileEffects.tileSelect!.Tint = highlight.refusedColour;
    }

    /// <summary>In every frame: whatever the pointer passes may set its own.</summary>
    public void ShowCursor()
    {
        if (CursorManager.Instance.OrNone() is { } cursors)
            CursorManager.SetCursor(TimeManager.Instance.paused ? cursors.defaultCursor
                : !isValid ? cursors.abilityTargettingTransparentCursor
                : (marked.Count > 0 ? settings.legalPickCursor : null) ?? cursors.abilityTargettingCursor);
    }

    public void Clear()
    {
        CursorManager.Instance.OrNone()?.SetBackToDefaultCursor();
        ability.aoeRangeEff.OrNone()?.ShowTiles(null);
        if (Highlight.OrNone() is { } highlight)
        {
            highlight.SetRangeArea(null);
            highlight.SetWorldCrosshair(false, default, default);
            foreach (var outline in outlines.Living())
                outline.RemoveOverrideColour(highlight.RangeAreaOverrideColour);
        }
        Tell(static target => target.OnEndValidTarget());
        marked.Living().ForEach(static tile => tile.tileEffects.HideSelection());
        MarkRefused(null);
    }

    void Tell(Action<IValidTarget> news) => pickable.Living().ForEach(thing => thing.GetAll<IValidTarget>().ForEach(news));
}
