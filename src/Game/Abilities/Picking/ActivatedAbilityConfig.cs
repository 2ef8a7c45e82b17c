namespace Game.Abilities;

/// <summary>How the player aims an ability, and takes it back.</summary>
public sealed class ActivatedAbilityConfig
{
    public enum PickMode { None, Manual }

    /// <summary>How the player picks a target. With None the ability is used on its own unit at once.</summary>
    public PickMode pickMode = PickMode.Manual;

    /// <summary>Where the player may aim, and at what.</summary>
    public readonly AoEConfig pickConfig = new();

    /// <summary>What the player sees while aiming.</summary>
    public readonly PickEffectSettings pickEffectSettings = new();

    /// <summary>Whether a use can be taken back.</summary>
    public readonly CancelSettings cancelSettings = new();
}

/// <summary>What is shown while an ability is aimed.</summary>
public sealed class PickEffectSettings
{
    [Flags]
    public enum PickEffect { Glow = 1, RotateTileSprite = 2 }

    /// <summary>With RotateTileSprite the marks point away from the user, for choosing a side.</summary>
    public PickEffect pickEffect = PickEffect.Glow;

    /// <summary>The range is outlined.</summary>
    public bool showRange;

    /// <summary>The mark on the tile of everything that can be picked.</summary>
    public Sprite? tileSelectionSprite;

    /// <summary>The tint of a mark, and that of the mark that is pointed at.</summary>
    public Colour normalTileColour = Colour.White, highlightTileColour = Colour.White;

    /// <summary>The pointer over a marked tile, in place of the usual one for aiming.</summary>
    public CursorInfo? legalPickCursor;
}

/// <summary>A use can be taken back, for its costs, when both are named.</summary>
public sealed class CancelSettings
{
    /// <summary>A use can be taken back as long as the unit holds this ability.</summary>
    public Ability? cancelCheckAbility;

    /// <summary>Given to the unit to take a use back: an ability which must take the other away.</summary>
    public Ability? cancelAbility;
}
