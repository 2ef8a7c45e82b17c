using UI.General;

/// <summary>Short notes for the player: each stands for a while and fades.</summary>
public sealed class InfoNotificationManager : Component
{
    /// <summary>Holds a text and a group that fades.</summary>
    public SceneObject? notificationPrefab;

    /// <summary>Where the notes stand, one below the other.</summary>
    public SceneObject? notificationAreaParent;

    /// <summary>Seconds that a note stands, and that it takes to fade.</summary>
    public float displayDuration = 3, fadeOutDuration = 0.5f;

    /// <summary>For each kind of gain the latest note, and how much it tells of.</summary>
    readonly Dictionary<string, (SceneObject? Note, int Sum)> gains = [];

    static InfoNotificationManager? instance;

    /// <summary>None where there is no screen for them.</summary>
    public static InfoNotificationManager? Instance => instance;

    /// <summary>The part of the screen that the notes fill; none while there are none.</summary>
    public static Bounds? Place
    {
        get
        {
            Bounds? all = null;
            foreach (var note in instance.OrNone()?.notificationAreaParent.OrNone()?.Children ?? [])
                if (note.Transform is RectTransform rect)
                {
                    var low = rect.ToWorld(new(rect.Corner, 0));
                    var place = new Bounds(low, rect.ToWorld(new(rect.Corner + rect.Size, 0)));
                    all = all?.With(place) ?? place;
                }
            return all;
        }
    }

    protected override void OnCreate() => TheOne.FirstWins(ref instance, this);

    /// <summary>Notes a term with its figures, where there is a screen for it.</summary>
    public static void Tell(string term, params object?[] figures) =>
        instance.OrNone()?.DisplayNotificationToPlayer(LocaliseUtil.Format(term, figures));

    /// <summary>Tells why something that the player wants can't be done. In the humans' turn he wants nothing.</summary>
    /// <param name="refusal">A term, or the words themselves.</param>
    public static void Explain(string? refusal)
    {
        if (refusal is not null && TurnManager.IsPlayersTurn)
            instance.OrNone()?.DisplayNotificationToPlayer(LocaliseUtil.TextOrTerm(refusal));
    }

    /// <summary>Notes a gain. It is added to one that still stands: many deaths at once would else fill the screen.</summary>
    public static void TellGain(string term, int gain) => instance.OrNone()?.AddGain(term, gain);

    void AddGain(string term, int gain)
    {
        var (last, sum) = gains.GetValueOrDefault(term);
        if (last.Alive())
        {
            last.Destroy();
            gain += sum;
        }
        gains[term] = (Display(LocaliseUtil.Format(term, gain)), gain);
    }

    public void DisplayNotificationToPlayer(string _message) => Display(_message);

    SceneObject? Display(string _message)
    {
        if (notificationPrefab.OrNone()?.Copy(notificationAreaParent).OrNone() is not { } note)
        {
            Log.Error("Failed to instantiate message prefab");
            return null;
        }
        if (note.Below<Label>(inactive: true).OrNone() is not { } text
            || note.Below<FadeInOutCanvasGroup>(inactive: true).OrNone() is not { } group)
        {
            Log.Error("Text or fade in out canvas group component not found in notification message prefab.");
            note.Destroy();
            return null;
        }
        text.Text = _message;
        // Its plate has its width before the area gives it a place.
        (note.Transform as RectTransform).OrNone()?.LayOut();
        group.FadeOut(fadeOutDuration, displayDuration, false);
        note.DestroyAfter(displayDuration + fadeOutDuration);
        return note;
    }
}
