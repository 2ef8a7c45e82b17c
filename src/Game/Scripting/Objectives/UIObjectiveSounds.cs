/// <summary>The sounds of an objective's row. When several rows answer the same moment, the main objective's is heard.</summary>
public sealed class UIObjectiveSounds : Component
{
    public enum ObjectiveSoundReason { Revealed, Completed, Failed, Update }

    // The tick is heard first, then the verdict.
    const float verdictDelay = 1.2f;

    static readonly List<(ObjectiveSoundReason Reason, AudioSource Source, int Frame)> playingSounds = [];

    /// <summary>The sounds of the row; each may be left out.</summary>
    public AudioLibrary? completeSound, failSound, revealSound, updateSound;

    Objective objective = null!;

    /// <param name="listening">The row's, which ends it.</param>
    public void Init(Listening listening)
    {
        var row = Get<ObjectiveUI>()!;
        objective = row.connectedObjective!;
        listening.Add(objective.onReveal, () => TryPlaySound(revealSound, ObjectiveSoundReason.Revealed));
        listening.Add(objective.onComplete, () => Conclude(completeSound, ObjectiveSoundReason.Completed));
        listening.Add(objective.onFail, () => Conclude(failSound, ObjectiveSoundReason.Failed));
        listening.Add(row.onCounterUp, _ => Tick());
        listening.Add(row.onCounterDown, _ => Tick());
    }

    public void TryPlaySound(AudioLibrary? library, ObjectiveSoundReason reason)
    {
        // Who is revealed together with its parent leaves the word to that.
        if (!library.Alive()
            || reason == ObjectiveSoundReason.Revealed && objective.ParentObjective.OrNone() is { displayedOnce: false })
            return;
        playingSounds.RemoveAll(sound => sound.Frame != Time.Frame || !sound.Source.Alive());
        var rivals = playingSounds.FindAll(sound => sound.Reason == reason);
        if (rivals.Count > 0 && objective.IsSubObjective)
            return;
        rivals.ForEach(rival => rival.Source.Stop());
        if (library.PlayClip(Vector3.Zero).OrNone() is { } source)
            playingSounds.Add((reason, source, Time.Frame));
    }

    void Tick() => TryPlaySound(updateSound, ObjectiveSoundReason.Update);

    void Conclude(AudioLibrary? verdict, ObjectiveSoundReason reason)
    {
        After(verdictDelay, () => TryPlaySound(verdict, reason));
        Tick();
    }
}
