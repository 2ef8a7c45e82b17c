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
