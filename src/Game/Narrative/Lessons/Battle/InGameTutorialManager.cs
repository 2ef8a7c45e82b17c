/// <summary>Starts a level's lessons by their keys, and shows a panel of theirs past the queue of prompts.</summary>
public sealed class InGameTutorialManager : Component
{
    /// <summary>Panels are shown on it: a canvas, or a part of one.</summary>
    public RectTransform? parentCanvas;

    /// <summary>Takes all clicks while a panel's text is typed.</summary>
    public SceneObject? raycastBlocker;

    /// <summary>The lessons.</summary>
    public List<TriggerKey> triggers = [];

    RectTransform? currentPrompt;
    SceneObject? promptParent;

    /// <summary>None in a level without such lessons.</summary>
    public static InGameTutorialManager? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    public void RunInGameTutorial(string key)
    {
        if (triggers.Living().Find(lesson => lesson.key == key).OrNone() is not { } found)
        {
            Log.Error($"No lesson on {Name} has the key \"{key}\".");
            return;
        }
        found.Object.SetActive(true);
        if (found.Get<Trigger>().OrNone() is not { } trigger)
            return;
        trigger.overrideTrigger = true;
        trigger.SetOffTrigger();
    }

    public void ShowPrompt(RectTransform prompt)
    {
        (currentPrompt, promptParent) = (prompt, prompt.Object.Parent);
        prompt.ResetRectTransform(parentCanvas.OrNone()?.Object);
        prompt.Object.SetActive(true);
        prompt.Below<TypeWriterEffect>().OrNone()?.BlockWhileTyping(raycastBlocker);
    }

    public void HidePrompt()
    {
        if (!currentPrompt.Alive())
            return;
        currentPrompt.Object.SetActive(false);
        currentPrompt.Object.SetParent(promptParent.OrNone(), keepWorld: false);
        currentPrompt = null;
    }
}

/// <summary>Names the lesson that the trigger beside it begins.</summary>
public sealed class TriggerKey : Component
{
    /// <summary>The key by which the lesson is started.</summary>
    public string key = "";
}
