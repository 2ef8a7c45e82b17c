/// <summary>Takes buttons of the battle's screen away, and the end of the turn with them.</summary>
public sealed class DisableUIPassiveEffect : PassiveEffect
{
}
