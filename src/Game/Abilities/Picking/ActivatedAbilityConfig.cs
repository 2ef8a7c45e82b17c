namespace Game.Abilities;

/// <summary>How the player aims an ability, and takes it back.</summary>
public sealed class ActivatedAbilityConfig
{
    public enum PickMode { None, Manual }

    /// <summary>With None it is used on its own unit at once.</summary>
    public PickMode pickMode = PickMode.Manual;

    /// <summary>Where the player may aim, and at what.</summary>
    public readonly AoEConfig pickConfig = new();

    /// <summary>What the player sees meanwhile.</summary>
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

    /// <summary>The tint of a mark, and of the one that is pointed at.</summary>
    public Colour normalTileColour = Colour.White, highlightTileColour = Colour.White;

    /// <summary>The pointer over a marked tile, in place of the usual one for aiming.</summary>
    public CursorInfo? legalPickCursor;
}

/// <summary>A use can be taken back, for its costs, when both are named.</summary>
public sealed class CancelSettings
{
    /// <summary>As long as the unit holds this one.</summary>
    public Ability? cancelCheckAbility;

    /// <summary>The unit is then given this one, which must take the other away.</summary>
    public Ability? cancelAbility;
}
