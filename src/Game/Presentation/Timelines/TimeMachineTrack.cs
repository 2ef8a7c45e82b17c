/// <summary>Marks moments of its timeline, and jumps to them.</summary>
public sealed class TimeMachineTrack : Track<TimeMachineClip>, IChecked
{
    readonly Dictionary<string, float> markerClips = [];
    readonly HashSet<string> missed = [];
    Timeline? director;

    public void Check(Mistakes mistakes)
    {
        FindMarkers();
        foreach (var clip in Clips)
            if (clip.action == TimeMachineAction.JumpToMarker && !markerClips.ContainsKey(clip.markerToJumpTo))
                mistakes.Add("clips", $"no marker '{clip.markerToJumpTo}' to jump to");
    }

    protected override void Begin(Timeline timeline)
    {
        director = timeline;
        FindMarkers();
    }

    protected override void Mix(List<PlayedClip<TimeMachineClip>> clips)
    {
        foreach (var (clip, _, _) in clips)
            if (clip.ConditionMet && Goal(clip) is { } time && director.Alive())
                director.Time = time;
    }

    void FindMarkers()
    {
        markerClips.Clear();
        foreach (var clip in Clips)
            if (clip.action == TimeMachineAction.Marker)
                markerClips.TryAdd(clip.markerLabel, clip.Start);
    }

    float? Goal(TimeMachineClip clip)
    {
        if (clip.action != TimeMachineAction.JumpToMarker)
            return clip.action == TimeMachineAction.JumpToTime ? clip.timeToJumpTo : null;
        if (markerClips.TryGetValue(clip.markerToJumpTo, out var time))
            return time;
        if (missed.Add(clip.markerToJumpTo))
            Log.Error($"The timeline of {Name} has no marker '{clip.markerToJumpTo}' to jump to.");
        return null;
    }
}

/// <summary>A pause only marks a place: the timeline runs on.</summary>
public enum TimeMachineAction { Marker, JumpToTime, JumpToMarker, Pause }

public sealed class TimeMachineClip : TrackClip
{
    public enum Condition { Always, Never, PlatoonIsAlive }

    /// <summary>What happens when the timeline comes here.</summary>
    public TimeMachineAction action;

    /// <summary>Whether the action is done when the timeline comes here.</summary>
    public Condition condition;

    /// <summary>The label of the marker that a jump goes to.</summary>
    public string markerToJumpTo = "";

    /// <summary>The label of this marker; of two alike the first counts.</summary>
    public string markerLabel = "";

    /// <summary>The second that a jump goes to.</summary>
    public float timeToJumpTo;

    public bool ConditionMet => condition != Condition.Never;
}
