/// <summary>A unit's place in the hunting grounds.</summary>
public sealed class UnitSlot : Component
{
}
