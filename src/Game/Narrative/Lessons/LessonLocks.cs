using UI.Battle;

/// <summary>How lessons lock a control, draw the eye to it, and keep clicks away.</summary>
public static class LessonLocks
{
    /// <summary>Locks a control, which then hears nothing; or lets it be used, and shimmer.</summary>
    public static void SwitchForLesson(this Control control, bool on)
    {
        control.enabled = on;
        control.Get<EntityAbilityButton>().OrNone()?.enabled = on;
        control.Get<ActiveAbilityButton>().OrNone()?.enabled = on;
        control.OfferForLesson(on);
    }

    /// <summary>Locks a control, or lets it be used and shimmer. One that was switched off stays deaf.</summary>
    public static void OfferForLesson(this Control control, bool on)
    {
        control.Interactable = on;
        control.Highlight(on);
    }

    public static void Highlight(this Control control, bool on)
    {
        if (control.Get<TutButton>().OrNone()?.highlightObject.OrNone() is not { } highlight)
            return;
        highlight.SetActive(on);
        if (on)
            FirstChoice.LeadTo(control.Object);
    }

    /// <summary>The controls of these names that the registry knows.</summary>
    public static List<Control> Controls(this List<TutButtonNames> keys) =>
        keys.ConvertAll(TutorialUIElementsManager.Instance.GetUIElement).Living();

    public static void BlockWhileTyping(this TypeWriterEffect typewriter, SceneObject? blocker)
    {
        if (typewriter.textComplete || !blocker.Alive())
            return;
        blocker.SetActive(true);
        typewriter.onTextComplete.Add(Unblock);

        void Unblock()
        {
            typewriter.onTextComplete.Remove(Unblock);
            blocker.OrNone()?.SetActive(false);
        }
    }
}
