/*
 * Looks for an ExitTile from the tile on which the user stands, and lets the user go through Leave
 * if there is one; the target plays no part.
 */
namespace Game.Abilities.Effects;

/// <summary>Its user leaves the level, if it stands on an exit.</summary>
public sealed class AttemptEscapeEffect : AbilityEffect
{
    public override string PlainEnglish => $"{DefaultDelayText}, the ability will attempt to make the unit escape the level.";

    public override IEnumerator OnActivate(Target target)
    {
        if (User.OrNone()?.CurrentTile.OrNone() is { } tile)
        {
            if (tile.gridObject.GetRelativeGridObjectWithComponentInParent<ExitTile>().Alive())
                yield return Leave(User!);
            else
                Log.Info($"Exit is null at {tile}");
        }
        yield return null;
    }

    static IEnumerator Leave(Entity unit)
    {
        // Only a figure that is being rendered fades, and the escape waits until it has; any other
        // unit escapes at once.
        if (unit.IsRendererVisible && unit.Get<FadeOutModel>().OrNone() is { } figure)
            yield return figure.Pale();
        unit.Escape();
    }
}
