/// <summary>
/// Calls the lift once the announcer has finished, and frees its tiles when it is there. By then the player may have given an order:
/// that is carried out first, for a cutscene stops whoever walks.
/// </summary>
public sealed class LiftControl : Component
{
    /// <summary>The car.</summary>
    public Transform? lift;

    /// <summary>Where the lift waits.</summary>
    public Transform? liftTop;

    /// <summary>What bars the lift's tiles until it has come.</summary>
    public SceneObject? pathObstructions;

    /// <summary>Shows it coming.</summary>
    public Cutscene? cutscene;

    protected override void OnCreate()
    {
        if (lift.Alive() && liftTop.Alive())
            lift.Position = liftTop.Position;
    }

    public void CallLift() => Run(DoCutscene());

    IEnumerator DoCutscene()
    {
        yield return null;
        while (Announcements.Instance.OrNone() is { PAMessageList.Count: > 0 }
            || TurnManager.Instance.Alive() && TurnManager.IsSomeoneDoingSomething)
            yield return null;
        if (cutscene.Alive())
        {
            if (CutsceneManager.Instance.AlreadyInQueue(cutscene))
                yield break;
            CutsceneManager.Instance.QueueCutscene(cutscene);
        }
        // It stays queued until it is over, and doesn't start before the next frame.
        while (CutsceneManager.CutscenePlaying || cutscene.Alive() && CutsceneManager.Instance.AlreadyInQueue(cutscene))
            yield return null;
        if (pathObstructions.Alive())
            pathObstructions.SetActive(false);
    }
}
