/// <summary>
/// Drives a unit's state machine and answers the events of its clips: their names beginning with Mec_ are what the clips
/// call. What a figure's machine lacks is left out.
/// </summary>
public sealed class AnimatorController : Component
{
    /// <summary>A clip calls out a name; <see cref="WaitForAniEvent"/> listens.</summary>
    public Action<string>? onAniEvent;

    public Entity? entity { get; private set; }

    /// <summary>How often its idle clips have gone round.</summary>
    public int idleLoops { get; private set; }

    public Animator? AnimatorComponent => throw new NotImplementedException();

    public void SetFloat(string name, float value) => throw new NotImplementedException();

    /// <summary>Moves toward the value by so much a second.</summary>
    public void SetDampedFloat(string name, float value, float dampSpeed) => throw new NotImplementedException();
    public float GetFloat(string name) => throw new NotImplementedException();
    public void SetInt(string name, int value) => throw new NotImplementedException();
    public int GetInteger(string name) => throw new NotImplementedException();
    public bool HasBool(string name) => throw new NotImplementedException();
    public void SetBool(string name, bool value) => throw new NotImplementedException();
    public bool GetBool(string name) => throw new NotImplementedException();

    /// <param name="resetTime">Seconds until it is taken back; -1 for never.</param>
    public void SetTrigger(string name, float resetTime = -1) => throw new NotImplementedException();
    public void ResetTrigger(string name) => throw new NotImplementedException();

    public void PlayInFixedTime(string state, int layer, float seconds) => throw new NotImplementedException();
    public void CancelCutsceneAnimation() => throw new NotImplementedException();

    /// <summary>
    /// Gets to know the machine's parameters. A walk asks for it again, since a figure may have changed.
    /// </summary>
    public void SetParams() => throw new NotImplementedException();

    public void AddParticleSystemToDict(string name, ParticleSystem particles) => throw new NotImplementedException();
    public void AddAccessoryToDict(string name, ModelOption option) => throw new NotImplementedException();
    public void ToggleAccessoryEffect(string effectName, bool on) => throw new NotImplementedException();

    /// <summary>Until a clip calls out the name, or so many seconds have passed.</summary>
    public IEnumerator WaitForAniEvent(string eventName, float timeout) => throw new NotImplementedException();

    /// <summary>Until a state has begun and ended, or so many seconds have passed.</summary>
    public IEnumerator WaitForAniEnd(string stateName, float timeout) => throw new NotImplementedException();
}
