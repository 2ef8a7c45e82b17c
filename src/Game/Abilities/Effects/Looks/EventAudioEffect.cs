namespace Game.Abilities.Effects;

/// <summary>Plays a sound of the mix on every target of its area.</summary>
public sealed class EventAudioEffect : AbilityEffect
{
    /// <summary>Seconds for which a sound without an end may hold up the ability.</summary>
    const float patience = 10;

    /// <summary>The sound's name in content/mix.</summary>
    public SoundEvent audioEvent;

    public override IEnumerator OnActivate(Target target)
    {
        if (!audioEvent.IsValid)
            yield break;
        var playing = new List<uint>();
        foreach (var place in TargetsAround(target))
            playing.Add(audioEvent.Post(place, id => playing.Remove(id)));
        if (waitForFinish && playing.Count > 0)
            yield return Wait.Until(() => playing.Count == 0, audioEvent.Loops ? patience : float.PositiveInfinity,
                $"the end of the sound '{audioEvent}'");
    }
}
