namespace Game.Actions;

public enum ActionResultStatus { Success, AP, Biomass, Cooldown, Interupted, Died, Exiled, Fail }

/// <summary>How an action ended.</summary>
public sealed class ActionResult
{
    public ActionResultStatus actionResultStatus;
}

/// <summary>
/// Something that a unit does on the grid. Templates say what there is to do; a unit's <see cref="EntityActions"/> makes
/// an instance for itself and calls, in this order, Init, OnActionPrepare and DoAction.
/// </summary>
public abstract partial class BasicAction : GameBehaviour
{
    /// <summary>A unit keeps one instance for all its runs, and what that remembers.</summary>
    public bool isPersistent;

    [GameSave] public Entity? user;

    /// <summary>The action has ended; may be told twice.</summary>
    public readonly EventList<ActionResult> onComplete = new();

    /// <summary>From its preparation to its end: the battle waits.</summary>
    public bool inUse { get; protected set; }

    /// <summary>
    /// The unit was switched off in the middle of the action, which ends there. What would hinder the unit when it comes back
    /// must be put right in a finally.
    /// </summary>
    public bool IsCutOff => user.Alive() && !user.Object.Active;

    public virtual void Init(Entity user) => this.user = user;
    public virtual void OnActionPrepare(object? target) => inUse = true;

    public virtual IEnumerator DoAction(object? target) { yield break; }

    /// <summary>Ends the action; no result means success. The daily routine of the computer's units reports nothing.</summary>
    public virtual void OnActionFinish(ActionResult? result)
    {
        inUse = false;
        onComplete.Raise(result ?? new ActionResult());
    }

    /// <summary>Drops an action that a save brought back half done.</summary>
    public virtual void RemoveAction()
    {
        OnPostLoad().Forget();
        if (!isPersistent)
            Object.Destroy();
    }

    /// <summary>Asked wherever an action can be interrupted: it then runs HandleReactions before it goes on.</summary>
    protected static bool IsReactionDue => Reactions.Instance.OrNone() is { ShouldHandleReactions: true };

    /// <summary>Turns the unit. If it faces there already, the action goes on at once.</summary>
    protected static IEnumerator Face(Entity unit, EntityRotation.RotationMethod method, Vector3 direction)
    {
        direction = Maths.Normalise(direction with { Y = 0 });
        if (!Maths.Nearly(unit.Transform.Forward, direction))
            yield return unit.rotation.RotateToFace(method, direction);
    }

    /// <summary>Waits for other units. While anybody reacts they can't go on, and that time doesn't count.</summary>
    internal static IEnumerator WaitForOthers(Func<bool> areDone, float limit, string what)
    {
        for (var waited = 0f; !areDone(); waited += Reactions.Instance.OrNone() is { IsReacting: true } ? 0 : Time.PatientStep)
        {
            if (waited > limit)
            {
                Log.Warning($"Gave up waiting for {what} after {limit} s.");
                yield break;
            }
            yield return null;
        }
    }

    protected TrackTarget? BeginTracking(Transform place) =>
        TrackingCam.Instance.OrNone()?.BeginWatching(user, place, $"{user.OrNone()?.Name}\n{GetType().Name}");

    protected static void EndTracking(TrackTarget? tracking) => TrackingCam.Instance.OrNone()?.EndTracking(tracking);

    protected IEnumerator WaitForCamera(TrackTarget? tracking)
    {
        if (IsPanning())
            yield return Wait.Until(() => !IsPanning(), limit: 5, $"the camera to come to {user}");

        bool IsPanning() => TrackingCam.Instance.OrNone()?.IsPanning(tracking) == true;
    }
}
