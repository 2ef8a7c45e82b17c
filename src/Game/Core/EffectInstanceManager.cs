using Game.Abilities;

/// <summary>Ticks the lasting effects of abilities when a turn starts.</summary>
public sealed class EffectInstanceManager : Component
{
    /// <summary>The newest first.</summary>
    [GameSave] public List<EffectInstance> effectInstances = [];

    /// <summary>Copied to bring the camera to a unit before its effect ticks.</summary>
    public FocusPoint? focusPoint;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static EffectInstanceManager Instance { get; private set; } = null!;

    protected override void OnCreate() => Instance = this;

    /// <summary>The turn waits for these steps.</summary>
    public IEnumerator OnTurnStart(TurnManager.TurnType _turn) => throw new NotImplementedException();
}
