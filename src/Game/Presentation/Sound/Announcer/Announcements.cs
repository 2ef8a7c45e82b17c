/// <summary>The building's loudspeakers: a panel slides in, types their lines one after another, and leaves.</summary>
public sealed class Announcements : Component
{
    const float usualPace = 50, leastPace = 0.01f;

    static readonly Wait rest = Wait.Seconds(0.5f);

    /// <summary>The panel, which waits off the screen.</summary>
    public SceneObject parentObject = null!;

    /// <summary>Where the panel stands while it speaks; this has the same parent.</summary>
    public Transform endTextTransform = null!;

    /// <summary>Seconds in which the panel slides in or out.</summary>
    public float speed = 1.5f;

    /// <summary>How fast a line is typed, unless it says otherwise.</summary>
    public float charactersPerSecond = usualPace;

    /// <summary>Heard as the panel comes and goes, unless the speaker has his own.</summary>
    public AudioLibrary? jingleInLib, jingleOutLib;

    Label text = null!;
    PAPersonality? speaker;
    DialoguePool? poolStarted;
    Vector2 originalParentPos;
    float pace;
    bool interrupted;

    /// <summary>None in a level without loudspeakers.</summary>
    public static Announcements? Instance { get; private set; }

    /// <summary>The lines that are still to be said; the first stays here while it is typed.</summary>
    public List<MessageCommand> PAMessageList { get; } = [];

    public bool IsAnnouncementShowing => PAMessageList.Count > 0;
    public bool IsPAOnScreen { get; private set; }

    /// <summary>The next line belongs to the other side's turn: nothing moves until that comes.</summary>
    public bool IsHeld => PAMessageList is [{ pool: { } pool }, ..] && pool != poolStarted
        && pool.turnType != TurnManager.TurnType.None && pool.turnType != TurnManager.currentTurn;

    RectTransform Panel => (RectTransform)parentObject.Transform;

    protected override void OnCreate() => Instance = this;

    protected override void OnFirstStep()
    {
        (text, originalParentPos) = (Get<Label>().OrNone() ?? Object.Add<Label>(), Panel.Place);
        Run(Announce());
    }

    public void AddPAMessage(MessageCommand message)
    {
        // What has ended the battle doesn't wait behind lesser news of it.
        if (GameStateManager.IsOver)
            PAMessageList.RemoveAll(line => line.pool != poolStarted && line.pool?.PriorityValue > message.pool?.PriorityValue);
        PAMessageList.Add(message);
    }

    public bool HoldsLineOf(DialoguePool pool) => PAMessageList.Exists(line => line.pool == pool);

    /// <summary>Drops all lines, and ends when the panel has left.</summary>
    public IEnumerator CancelAnnouncements()
    {
        while (interrupted = IsPAOnScreen || IsAnnouncementShowing)
            yield return null;
    }

    IEnumerator Announce()
    {
        while (true)
        {
            while (!interrupted && !IsHeld && PAMessageList is [var line, ..])
            {
                yield return IsStale(line) ? null : Talk(line);
                PAMessageList.Remove(line);
            }
            if (interrupted)
                PAMessageList.Clear();
            yield return rest;
            yield return IsPAOnScreen && !IsAnnouncementShowing ? SlideOut() : null;
        }
    }

    bool IsStale(MessageCommand line) =>
        line.pool != poolStarted && (TurnManager.Instance.OrNone()?.turnCount ?? 0) - line.turnStarted > 1;

    IEnumerator Talk(MessageCommand line)
    {
        speaker = PASystem.Instance.OrNone()?.SetPersonalityTo(line.actorName).OrNone() ?? speaker;
        text.Text = "";
        if (!IsPAOnScreen)
        {
            IsPAOnScreen = true;
            var shift = endTextTransform.LocalPosition - Panel.LocalPosition;
            yield return Slide(Panel.Place + new Vector2(shift.X, shift.Y), speaker.OrNone()?.jingleIn.OrNone() ?? jingleInLib);
        }
        poolStarted = line.pool;
        var voice = Speak(line.pool?.dialogueAudio ?? "");
        yield return Type(TypedLine.Parse(LocaliseUtil.TextOrTerm(line.data)));
        while (!interrupted && voice.OrNone() is { Playing: true })
            yield return null;
        voice.OrNone()?.Stop();
    }

    static AudioSource? Speak(string key)
    {
        if (DialogueSystem.Instance.OrNone()?.dialogueDictionary.GetValueOrDefault(key).OrNone() is not { } voice)
            return null;
        Log.Info("Audio Retieved From Pool");
        return voice.PlayClip(Vector3.Zero);
    }

    IEnumerator Type(TypedLine line)
    {
        pace = charactersPerSecond;
        var due = Time.Now;
        for (var at = 0; at <= line.Text.Length && !interrupted; at++)
        {
            var before = Time.Now;
            foreach (var command in line.Commands[at])
                if (Obey(command) is { } pause)
                    yield return pause;
            due += Time.Now - before;
            if (at < line.Text.Length)
                text.Text = line.UpTo(at + 1);
            while (due >= Time.Now)
                yield return null;
            due += 1 / (pace > leastPace ? pace : charactersPerSecond > leastPace ? charactersPerSecond : usualPace);
        }
    }

    Wait? Obey(TypedLine.Command command)
    {
        if (!float.TryParse(command.Value, out var value))
            Log.Info($"Could not parse wait {(command.IsPause ? "time" : "speed")} for PA message: {command.Value}");
        else if (!command.IsPause)
            pace = value;
        else if (!CutsceneManager.IsCutsceneSkipping)
            return Wait.Seconds(value);
        return null;
    }

    IEnumerator SlideOut()
    {
        yield return Slide(originalParentPos, speaker.OrNone()?.jingleOut.OrNone() ?? jingleOutLib);
        (text.Text, IsPAOnScreen) = ("", false);
    }

    IEnumerator Slide(Vector2 goal, AudioLibrary? jingle)
    {
        jingle.OrNone()?.PlayClip(Vector3.Zero);
        var from = Panel.Place;
        for (var time = 0f; (time += Time.Step) < speed;)
        {
            Panel.Place = Vector2.Lerp(from, goal, time / speed);
            yield return null;
        }
        Panel.Place = goal;
    }
}
