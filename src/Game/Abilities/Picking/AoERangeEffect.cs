namespace Game.Abilities.Effects;

/// <summary>Shows its area, and outlines who is in it, while the player considers or aims the ability.</summary>
public sealed class AoERangeEffect : AbilityEffect
{
    /// <summary>Areas of one name take each other's place on the floor.</summary>
    public string wangType = "AOE Range";

    /// <summary>The area is shown at all.</summary>
    public bool displayZone = true;

    /// <summary>The colour of the area and of the crosshair.</summary>
    public Colour zoneColour = Colour.White;

    /// <summary>Only those count on whom the ability would work now. Without any it can't be chosen.</summary>
    public bool onlyWhomItWorksOn;

    /// <summary>The area goes on beyond a shut door in front of its origin, for an ability that answers whoever opens it.</summary>
    public bool awaitsOpeners;

    bool isShown, hidesMoveArea;

    public override bool IsUsable => base.IsUsable && !IsShutIn && (!onlyWhomItWorksOn || Outlined(Ability!.Stand).Count > 0);
    public override string WhyNot => IsShutIn ? "ui/abilities/in_hiding" : "ui/battle/nothing_to_aim_at";

    /// <summary>In a shaft there are only walls around its user, and nobody can come. What works on the user himself works there, too.</summary>
    bool IsShutIn => !onlyWhomItWorksOn && AoE.origin == TargetType.User && User.OrNone()?.hidingSpot.Alive() == true
        && !AoE.AreaTiles(User, Ability!.Stand).Exists(static tile => tile.InRoom);

    List<SceneObject> Outlined(Transform origin) => AoE.Targets(User, origin).FindAll(target => !onlyWhomItWorksOn
        || target.Get<Entity>().OrNone() is { } unit && Ability!.AbilityEffects.Exists(effect => effect.WorksOn(unit)));

    /// <summary>A use has nothing to show any more, but this is no effect that is out of place in it.</summary>
    public override IEnumerator OnActivate(Target target) => base.OnActivate(target);

    /// <param name="origin">None to clear it.</param>
    public void ShowTiles(Transform? origin)
    {
        if (TileHighlightPlayer.Instance.OrNone() is not { } highlight)
            return;
        isShown = displayZone && origin.Alive();
        highlight.SetAoEArea(wangType, isShown ? ShownTiles(origin!).ConvertAll(static tile => tile.pathNode) : null,
            zoneColour, isShown ? Outlined(origin!) : null);
    }

    List<Tile> ShownTiles(Transform origin)
    {
        var tiles = AoE.AreaTiles(User, origin);
        if (awaitsOpeners && Grid.Instance.GetGridObject<Tile>(origin.Position).OrNone() is { } stand
            && stand.linkedDoor.OrNone() is { IsShut: true, isLocked: false } door)
            tiles.AddRange(door.Doorsteps.FindAll(step => door.AreGridObjectsEachSide(step.gridObject, stand.gridObject)));
        // Who comes right before its user's hiding place isn't answered: he bars the way out.
        if (awaitsOpeners && User.OrNone() is { } user && origin == user.Transform && user.hidingSpot.OrNone()?.ExternalTile.OrNone() is { } exit)
            tiles.Remove(exit);
        return tiles;
    }

    /// <summary>A box in front of the user is shown as it will lie once the user has turned there.</summary>
    public void ShowAimedAt(Transform? reticule) =>
        ShowTiles(reticule.Alive() && AoE is { origin: TargetType.User, area: AoEConfig.AoEArea.FrontBox }
            ? TurnedTo(reticule.Position)
            : reticule);

    Transform TurnedTo(Vector3 place)
    {
        var (stand, pose) = (Ability!.Stand, Object.FindChildOrCreate("Aim").Transform);
        var way = (place - stand.Position) with { Y = 0 };
        pose.Position = stand.Position;
        pose.LookAlong(Maths.Nearly(way, Vector3.Zero) ? User!.Transform.Forward : way);
        return pose;
    }

    public override void OnPreview()
    {
        if (AoE.origin != TargetType.User || User.OrNone() is not { } user)
            return;
        user.commands.OrNone()?.DisplayMoveArea = false;
        hidesMoveArea = true;
        ShowTiles(Ability!.Stand);
    }

    /// <summary>Every use ends a preview, also one that a trigger sets off while the player aims something else.</summary>
    public override void OnEndPreview()
    {
        if (AoE.origin != TargetType.User)
            return;
        if (hidesMoveArea)
            User.OrNone()?.commands.OrNone()?.UpdateMoveArea();
        hidesMoveArea = false;
        if (isShown)
            ShowTiles(null);
    }

    public override void OnChangePickTarget(SceneObject? target)
    {
        var around = AoE.origin == TargetType.PickTarget ? target : AoE.origin == TargetType.User ? User.OrNone()?.Object : null;
        if (around.Alive())
            ShowTiles(around.Transform);
    }

    public override void OnEndPickTargets()
    {
        if (AoE.origin == TargetType.PickTarget)
            ShowTiles(null);
    }
}
