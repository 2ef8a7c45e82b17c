/// <summary>Stands on a tile that a human is about to search.</summary>
public sealed class InvestigateTile : Component
{
    protected override void OnFirstStep() => Run(Report());

    IEnumerator Report()
    {
        yield return null;
        Log.Info($"Investigate Tile: {Name}");
    }
}
