/// <summary>Lays a flash over a part of the screen.</summary>
public sealed class UIFlashEffect : Component
{
    const float lifetime = 4;

    /// <summary>The flash, which fades by itself.</summary>
    public SceneObject? flashTemplate;

    /// <summary>Heard with the flash, if set.</summary>
    public AudioLibrary? flashSound;

    readonly List<SceneObject> effects = [];

    public void DoUIFlashEffect(Objective objective)
    {
        if (objective.ui.Alive())
            Flash((RectTransform)objective.ui.Transform);
    }

    public void Flash(RectTransform rectangle)
    {
        if (!flashTemplate.Alive())
            return;
        var flash = flashTemplate.Copy(rectangle.Object);
        flashSound.OrNone()?.PlayClip(Vector3.Zero);
        effects.Add(flash);
        flash.DestroyAfter(lifetime);
        After(lifetime, () => effects.Remove(flash));
    }

    /// <summary>Takes all flashes away at once; for lists to call.</summary>
    public void OnEnabled()
    {
        effects.Living().ForEach(flash => flash.Destroy());
        effects.Clear();
    }
}

/// <summary>Lets an objective's row linger, fade and go; a main objective takes its group along.</summary>
public sealed class UIFadeEffect : Component
{
    const float mainObjectiveLinger = 2;

    /// <summary>Seconds until a sub-objective's row is told "FadeOut".</summary>
    public float fadeDelay = 1;

    /// <summary>Seconds from the fading of a row until it is hidden.</summary>
    public float disappearDelay = 1.1f;

    public void FadeUIComplete(Objective objective)
    {
        if (objective.fadeUIWhenCompleted)
            FadeOut(objective);
    }

    public void FadeUIFail(Objective objective)
    {
        if (objective.fadeUIWhenFailed)
            FadeOut(objective);
    }

    public void FadeOut(Objective objective) => Run(Fade(objective));

    IEnumerator Fade(Objective objective)
    {
        var (row, group) = (objective.ui, objective.manager);
        yield return Wait.Seconds(fadeDelay + (objective.IsSubObjective ? 0 : mainObjectiveLinger));
        row.OrNone()?.Object.Broadcast(nameof(ObjectsToFadeIn.FadeOut));
        yield return Wait.Seconds(disappearDelay);
        row.OrNone()?.Object.SetActive(false);
        if (group.Alive() && group.MainObjective == objective)
            group.Object.SetActive(false);
    }
}
