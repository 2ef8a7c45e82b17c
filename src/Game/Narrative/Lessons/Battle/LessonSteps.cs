/// <summary>
/// Takes the player through the steps below it, in their order. Each begins once the battle has come to rest in the player's
/// turn; between two of them nothing can be touched.
/// </summary>
public sealed class LessonSteps : Component, IChecked
{
    /// <summary>Real seconds of rest before a step, in which the player sees what the last one has done.</summary>
    public float pause = 0.5f;

    int next;

    /// <summary>The step that is under way; none between two steps.</summary>
    public LessonStep? Current { get; private set; }

    static BattleTutorial Lesson => BattleTutorial.Instance!;

    static bool IsAtRest => TurnManager.Instance.waitsForPlayer && Moment.Cover > Cover.Menu && Moment.IsAtRest;

    public void Check(Mistakes mistakes)
    {
        foreach (var step in Object.Children.Where(child => child.ActiveSelf || !child.Get<LessonStep>().Alive()))
            mistakes.Add($"{step.Name} must be a LessonStep with 'active: false'");
    }

    /// <summary>Ends the present step; the first call begins the lesson.</summary>
    public void Next()
    {
        if (next > 0 && !Current.Alive())
            return;
        Current.OrNone()?.Object.SetActive(false);
        Current = null;
        Lesson.HidePrompt();
        Lock();
        if (next < Object.Children.Count)
            Run(BeginAtRest(Object.Children[next++].Get<LessonStep>()!));
    }

    static void Lock()
    {
        Lesson.DisactivateLastActivatedSelectables();
        // The screen makes its buttons as units come.
        Lesson.CacheAllSelectablesInScene();
        Lesson.DisactivateUISelectables();
    }

    IEnumerator BeginAtRest(LessonStep step)
    {
        yield return Wait.Until(() => !InitialisationManager.initialising);
        Lock();
        for (var rest = 0f; rest < pause; rest = IsAtRest ? rest + Time.RealStep : 0)
            yield return null;
        FindInteractableObjects.Instance.ResetSelections();
        step.SelectAlien();
        // The panel shows that alien's buttons from the next frame on.
        yield return null;
        Lock();
        (Current = step).Begin();
    }
}

/// <summary>One step of a battle's lesson. It says, marks and allows what the components beside it name.</summary>
public sealed class LessonStep : Component
{
    /// <summary>The label of the alien that stays selected during the step; empty leaves the selection to the player.</summary>
    public string alien = "";

    /// <summary>The step is only to be read: the prompt takes all clicks.</summary>
    public bool isRead;

    /// <summary>Told when the step has begun.</summary>
    public readonly EventList onBegin = new();

    static BattleTutorial Lesson => BattleTutorial.Instance!;

    public void Begin()
    {
        Log.Info($"Lesson step: {Name}");
        Object.SetActive(true);
        Get<TutorialPrompt>().OrNone()?.ShowPrompt();
        Lesson.raycastBlocker.OrNone()?.SetActive(isRead);
        Get<TutorialUISelector>().OrNone()?.ActivateSelectables();
        Get<TutorialAbilitySelector>().OrNone()?.ActivateSelectable();
        Get<TutorialObjectSelector>().OrNone()?.ActivateSelectable();
        Get<TutorialObjectHighlighter>().OrNone()?.Highlight();
        Get<FocusPoint>().OrNone()?.DoAction();
        onBegin.Raise();
    }

    /// <summary>Ends the step, for the trigger that waits for its result.</summary>
    public void Done()
    {
        if (Above<LessonSteps>(inactive: true).OrNone() is { } steps && steps.Current == this)
            steps.Next();
    }

    /// <summary>
    /// Selects the step's alien. Only the step's own thing can be tapped, so a player who lost the alien could never get it back.
    /// </summary>
    public void SelectAlien()
    {
        if (alien != "" && TurnManager.Instance.waitsForPlayer
            && FindInteractableObjects.SelectedUnit.OrNone()?.HasLabel(alien) != true
            && LifeformManager.Instance.AlienCharacterEntities.Find(unit => unit.HasLabel(alien)).OrNone() is { } wanted)
            FindInteractableObjects.Instance.Select(wanted.Object);
    }

    protected override void OnStep()
    {
        SelectAlien();
        // A second press on an ability's button would call its pick off, and while the swarm acts there is nothing to press.
        var rests = AbilityUse.IsPicking || TurnManager.IsSomeoneDoingSomething;
        if (Lesson.uiPrompter.OrNone() is not { } hand || hand.Object.ActiveSelf != rests)
            return;
        if (rests)
            hand.HidePrompter();
        else if (Lesson.activeSelectableAbility is not null)
            Lesson.PromptInteractActivatedAbility();
        else
            Get<TutorialUISelector>().OrNone()?.Point();
    }
}
