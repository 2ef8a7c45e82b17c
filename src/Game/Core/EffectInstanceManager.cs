using Game.Abilities;

/// <summary>Ticks the lasting effects of abilities when a turn starts.</summary>
public sealed class EffectInstanceManager : Component
{
    // On top of the camera's way and its rest there.
    const float patience = 5;

    static EffectInstanceManager? eim;

    /// <summary>All effects that last, the newest first.</summary>
    [GameSave] public List<EffectInstance> effectInstances = [];

    /// <summary>Copied to bring the camera to a unit before its effect ticks.</summary>
    public FocusPoint? focusPoint;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static EffectInstanceManager Instance => eim!;

    protected override void OnCreate() => TheOne.FirstWinsOthersRest(ref eim, this);

    /// <summary>The turn waits for these steps.</summary>
    public IEnumerator OnTurnStart(TurnManager.TurnType _turn)
    {
        // A save leaves a gap for what it couldn't bring back.
        effectInstances.RemoveAll(instance => instance is null);
        foreach (var instance in effectInstances.ToArray())
            if (!instance.User.Alive())
            {
                instance.Cancel();
                effectInstances.Remove(instance);
            }

        foreach (var instance in effectInstances.ToArray())
            // One may end another, or its unit.
            if (instance.tickTurn == _turn && instance.IsActive && effectInstances.Contains(instance))
                if (instance.SourceAbilityEffect.OrNone() is { cameraPan: true })
                    yield return TickInView(instance, _turn);
                else
                    instance.OnTurnStart(_turn);
    }

    /// <summary>It ticks when the camera has come to its unit; if the camera never does, not in this turn.</summary>
    IEnumerator TickInView(EffectInstance instance, TurnManager.TurnType turn)
    {
        if (!focusPoint.Alive() || !instance.User.Alive())
            yield break;
        var focus = focusPoint.Object.Copy().Get<FocusPoint>()!;
        focus.focusTargetTransform = instance.User.Transform;
        focus.onFinish.Add(() => instance.OnTurnStart(turn));
        focus.Begin();
        yield return Wait.Until(() => !focus.Alive() || focus.finished && focus.IsFinishedLinger,
            PanSeconds(focus) + focus.lingerTime + patience, "the camera to look at an effect");
        if (focus.Alive())
            focus.Object.DestroyNow();
    }

    static float PanSeconds(FocusPoint focus) =>
        focus.panMethod == FocusPoint.PanMethod.SetTime ? focus.panTime
        : Camera.Main.OrNone() is { } camera
            ? Vector3.Distance(camera.Transform.Position, focus.focusTargetTransform!.Position) / focus.camSpeed
        : 0;
}
