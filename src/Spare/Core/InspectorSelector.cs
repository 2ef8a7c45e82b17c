/// <summary>Gives each of two answers listeners of its own.</summary>
public sealed class InspectorSelector : Component
{
    public readonly EventList onBoolTrue = new();
    public readonly EventList onBoolFalse = new();

    public void BoolSelection(bool value) => (value ? onBoolTrue : onBoolFalse).Raise();
}
