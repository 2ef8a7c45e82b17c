/// <summary>
/// Listens to <see cref="TutorialEvents"/> from its creation on: keep it inactive until its step of the lesson.
/// </summary>
public abstract class HookTrigger : Trigger
{
    protected abstract void Hook();

    protected sealed override void OnCreate()
    {
        base.OnCreate();
        Hook();
    }

    /// <summary>Sets it off and stops listening: for triggers that go off only once, even when they repeat.</summary>
    protected void SetOffAndLeave()
    {
        if (IsSpent)
            return;
        StopListening();
        SetOffTrigger();
    }
}

/// <summary>Goes off when the player moves the camera.</summary>
public sealed class CameraMovementTrigger : HookTrigger
{
    protected override void Hook() => Listen(TutorialEvents.onCameraMovement, SetOffUnlessSpent);
}

/// <summary>Goes off when the player orders an attack for the group during the first battle.</summary>
public sealed class GAKillCommandTrigger : HookTrigger
{
    protected override void Hook() => Listen(TutorialEvents.onGAKillCommand, OnGAKillCommand);

    void OnGAKillCommand()
    {
        if (Lesson.IsToCome)
            SetOffUnlessSpent();
    }
}

/// <summary>Goes off, once, when a side's turn ends during the first battle.</summary>
public sealed class EndTurnTrigger : HookTrigger, IChecked
{
    /// <summary>Whose turn: Alien or Human.</summary>
    public TurnManager.TurnType _type;

    protected override void Hook() => Listen(TutorialEvents.onEndTurn, OnEndTurnTrigger);

    public void OnEndTurnTrigger(TurnManager.TurnType turn)
    {
        if (Lesson.IsToCome && turn == _type)
            SetOffAndLeave();
    }

    public void Check(Mistakes mistakes)
    {
        if (_type is TurnManager.TurnType.None or TurnManager.TurnType.Any)
            mistakes.Add(nameof(_type), $"no turn that ends is {_type}: name Alien or Human.");
    }
}
