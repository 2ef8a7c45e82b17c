/// <summary>A word or a number that rises from a unit.</summary>
public sealed class FloatyText : Component
{
    public enum EffectType { Standard, BackAttack, SpinalTap, Dodge }
}
