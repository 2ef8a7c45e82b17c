/// <summary>Marks the tile that a guard will search next.</summary>
public sealed class InvestigateTileController : Component
{
}
