/// <summary>Spent pips stay in the row, unlit.</summary>
public sealed class AttackActionUIDisplay : AttackPips<AttackActionUIElement>;
