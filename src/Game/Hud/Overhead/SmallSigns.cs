/// <summary>Shows the picture of its unit's side.</summary>
public sealed class SwapSpritesBasedOnEntityFaction : OverheadPiece
{
    /// <summary>For a human, and for an alien; others leave the picture as it is.</summary>
    public Sprite? humanSprite, swarmerSprite;

    /// <summary>Shows the picture of the unit's side.</summary>
    public Picture image = null!;

    protected override void SetUp() => image.Sprite = entity.faction switch
    {
        Faction.Human => humanSprite,
        Faction.Alien => swarmerSprite,
        _ => image.Sprite,
    };
}

/// <summary>Hides itself where a purge has closed its unit's place off for good.</summary>
public sealed class HiddenByPurge : OverheadPiece
{
    protected override void SetUp()
    {
        On.FogChange(Update);
        Update();
    }

    void Update()
    {
        if (entity.CurrentTile.OrNone()?.tileFOW.fowState == TileVisibilityState.Purge)
            Object.SetActive(false);
    }
}

/// <summary>Moves the arrow before a unit out to its tile's corner when the unit faces a diagonal.</summary>
public sealed class GroupAttackArrowUIPlacement : Component
{
    const float toCorner = 0.75f;

    /// <summary>The arrow.</summary>
    public SceneObject? arrowSprite;

    /// <summary>Decides where there is no unit above it.</summary>
    public bool isDiagonal;

    protected override void OnFirstStep() => PlaceArrowCorrectly();

    public void PlaceArrowCorrectly()
    {
        // Half a degree more: a turn of 135 may read back as 134.99.
        if (Above<Entity>().OrNone() is { } unit)
            isDiagonal = (int)((unit.Transform.Angles.Y + 0.5f) / 45) % 2 == 1;
        if (isDiagonal && arrowSprite.Alive())
            arrowSprite.Transform.LocalPosition = arrowSprite.Transform.LocalPosition with { Z = toCorner };
    }
}

/// <summary>What a group attack will do to a unit, over its head.</summary>
public sealed class GroupAttackUIMarker : Component
{
    /// <summary>All that is seen of the marker.</summary>
    public SceneObject markerParent = null!;

    /// <summary>Shows the damage that the group attack will do.</summary>
    public Label damageTotalTMP = null!;

    public void EnableMarkerUI(bool on) => markerParent.SetActive(on);
    public void SetDamageText(string text) => damageTotalTMP.Text = text;
}
