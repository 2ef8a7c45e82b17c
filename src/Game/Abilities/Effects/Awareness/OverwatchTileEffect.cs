namespace Game.Abilities.Effects;

/// <summary>Shows the player which tile its user watches. It changes no rule.</summary>
public sealed class OverwatchTileEffect : AbilityEffect
{
    /// <summary>It puts the mark on its target; otherwise it takes the user's mark away.</summary>
    public bool isAddTile;

    public override string PlainEnglish => "Overwatch tile";

    public override IEnumerator OnActivate(Target target)
    {
        if (User!.uiInfo.OrNone() is not { } signs)
            yield break;
        if (!isAddTile)
            signs.RemoveOverwatchTile();
        else if (target.targetGO.Alive())
            signs.AddOverwatchTile(target.targetGO.Transform);
    }
}
