/// <summary>An effect that is seen when the unit above it is.</summary>
public sealed class RuntimeEntityEffect : Component
{
    protected override void OnFirstStep() =>
        Above<Entity>().OrNone()?.animationConfig.OrNone()?.AddRuntimeEffect(Object);
}
