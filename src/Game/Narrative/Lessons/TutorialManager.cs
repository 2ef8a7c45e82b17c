using QUON.Utils;

/// <summary>Knows how far the lessons have come in this run.</summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    public int stepCount { get; private set; }
    public TutorialStep? currentStep { get; private set; }

    public void incrementStepCount() => stepCount++;

    public void updateCurrentStep(TutorialStep step)
    {
        currentStep = step;
        stepCount++;
    }

    public bool IsStepAbout(SceneObject? thing) => thing.Alive() && thing == currentStep.OrNone()?.selectable.OrNone()?.go;
}

/// <summary>What one step of a lesson is about, and what it locks.</summary>
public sealed class TutorialStep : Component
{
    /// <summary>The name of the step.</summary>
    public string StepKey = "";

    /// <summary>The thing that the player is to deal with.</summary>
    public TutObject? selectable;

    /// <summary>Controls that stay usable.</summary>
    public List<TutButtonNames> selectablesToIgnore = [];

    /// <summary>Controls that are locked.</summary>
    public List<TutButtonNames> selectablesToDeactivate = [];

    /// <summary>It plays in a level, not in the menus.</summary>
    public bool levelStep;
}

/// <summary>Marks the thing that a step is about.</summary>
public class TutObject : Component
{
    /// <summary>The thing that the step is about; the marker's own object, when left empty.</summary>
    public SceneObject? go;

    protected override void OnFirstStep() => go = go.OrNone() ?? Object;

    public virtual void GetObject() { }
}
