/// <summary>A way out of the level for units that flee.</summary>
public sealed class ExitTile : Component
{
}
