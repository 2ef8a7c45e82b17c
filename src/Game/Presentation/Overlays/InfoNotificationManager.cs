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

    readonly List<Refusal> refusals = [];

    /// <summary>How far the notes have gone from their usual place, to cover nothing that they speak of.</summary>
    Vector3 away;

    static InfoNotificationManager? instance;

    /// <summary>Answers the player: what he had selected and pointed at as it was told.</summary>
    sealed record Refusal(SceneObject Note, string Words, SceneObject? Selected, SceneObject? Pointed)
    {
        /// <summary>It would seem to speak of what the player has turned to since.</summary>
        public bool IsPast => IsOther(NowPointed, Pointed) || IsOther(NowSelected, Selected);

        static bool IsOther(SceneObject? now, SceneObject? then) => now.Alive() && then.Alive() && now != then;
    }

    /// <summary>None where there is no screen for them.</summary>
    public static InfoNotificationManager? Instance => instance;

    static SceneObject? NowPointed => FindInteractableObjects.Instance.OrNone()?.Interactable;
    static SceneObject? NowSelected => FindInteractableObjects.Instance.OrNone()?.Selectable;

    /// <summary>The part of the screen that the notes fill; none while there are none.</summary>
    public static Bounds? Place
    {
        get
        {
            Bounds? all = null;
            foreach (var note in instance.OrNone()?.notificationAreaParent.OrNone()?.Children ?? [])
                if (note.Transform is RectTransform rect && FreePlace.Of(rect) is var place)
                    all = all?.With(place) ?? place;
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
            instance.OrNone()?.Refuse(LocaliseUtil.TextOrTerm(refusal));
    }

    void Refuse(string words)
    {
        // Said again, it stands anew, and not twice.
        End(other => other.Words == words);
        if (Display(words).OrNone() is { } note)
            refusals.Add(new(note, words, NowSelected, NowPointed));
    }

    protected override void OnStep()
    {
        // Most frames have none, and the search would leave something to collect in each.
        if (refusals.Count > 0)
            End(static refusal => refusal.IsPast);
    }

    /// <summary>What is read before the notes: a lesson's box, a banner that passes, and the open inventory.</summary>
    static List<Bounds> Boxes => [.. MakesWay.Boxes, .. HandleScreenOverlays.Banners,
        .. Scenes.All<InGameInventoryView>().Select(static inventory => FreePlace.Of(inventory.panel))];

    /// <summary>A box may open over them.</summary>
    protected override void OnLateStep()
    {
        if (Place is { } notes && Boxes.Exists(notes.Overlaps))
            MakeWay(isFirst: false);
    }

    void End(Predicate<Refusal> which) => refusals.RemoveAll(refusal =>
    {
        if (refusal.Note.Alive() && !which(refusal))
            return false;
        refusal.Note.OrNone()?.DestroyNow();
        return true;
    });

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

    public void DisplayNotificationToPlayer(string message) => Display(message);

    SceneObject? Display(string message)
    {
        var isFirst = Place is null;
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
        text.Text = message;
        // Its plate has its width before the area gives it a place.
        (note.Transform as RectTransform).OrNone()?.LayOut();
        MakeWay(isFirst);
        group.FadeOut(fadeOutDuration, displayDuration, false);
        note.DestroyAfter(displayDuration + fadeOutDuration);
        return note;
    }

    /// <summary>The notes cover neither a unit, nor a box, nor a banner, nor what the player points at.</summary>
    /// <param name="isFirst">They begin at their usual place.</param>
    void MakeWay(bool isFirst)
    {
        if (notificationAreaParent.OrNone()?.Transform is not RectTransform area)
            return;
        if (isFirst)
            (area.Position, away) = (area.Position - away, Vector3.Zero);
        area.LayOut();
        List<Bounds> kept = [.. SignSpacing.Units, .. Boxes];
        if (NowPointed.OrNone() is { } pointed)
            kept.AddRange(FreePlace.OnTile(pointed));
        if (Tooltips.Instance.OrNone()?.Panel.OrNone() is { } panel)
            kept.Add(FreePlace.Of(panel));
        var way = FreePlace.WayFor(Place!.Value, kept);
        (area.Position, away) = (area.Position + way, away + way);
    }
}
