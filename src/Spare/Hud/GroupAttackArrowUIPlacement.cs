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
