using UI.General;

/// <summary>Short notes for the player: each stands for a while and fades.</summary>
public sealed class InfoNotificationManager : Component
{
    /// <summary>Holds a text and a group that fades.</summary>
    public SceneObject? notificationPrefab;

    /// <summary>Where the notes stand, one below the other.</summary>
    public SceneObject? notificationAreaParent;

    /// <summary>In seconds.</summary>
    public float displayDuration = 3;
    public float fadeOutDuration = 0.5f;

    static InfoNotificationManager? instance;

    /// <summary>None where there is no screen for them.</summary>
    public static InfoNotificationManager? Instance => instance;

    protected override void OnCreate() => TheOne.FirstWins(ref instance, this);

    public void DisplayNotificationToPlayer(string _message)
    {
        if (!notificationPrefab.Alive() || !notificationAreaParent.Alive())
            return;
        var note = notificationPrefab.Copy(notificationAreaParent);
        note.Below<Label>()!.Text = _message;
        note.Below<FadeInOutCanvasGroup>()!.FadeOut(fadeOutDuration, displayDuration);
        note.DestroyAfter(displayDuration + fadeOutDuration);
    }
}
