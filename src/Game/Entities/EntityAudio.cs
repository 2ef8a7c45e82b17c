/// <summary>A unit's own sounds. What isn't set is silent.</summary>
public sealed class EntityAudio : Component
{
    public FootstepManager? footstepManager;
    public MumbletalkManager? mumbletalkManager;
    public AudioLibrary? unitSelectedLibrary;
    public AudioLibrary? unitMoveConfirmLibrary;
    public AudioLibrary? unitHurtLibrary;
    public AudioLibrary? unitDeathLibrary;
    public AudioLibrary? unitDodgeLibrary;

    /// <summary>The sound of a hit without a weapon.</summary>
    public AudioLibrary? unitImpactLibrary;
    public AudioLibrary? unitAttackConfirmLibrary;

    /// <summary>Plays a library if the player can see the unit and the library's rule allows it.</summary>
    /// <param name="additionalText">For chatter: the alert states in which it is heard.</param>
    public void PlayAudio(AudioLibrary? library, string additionalText = "") => throw new NotImplementedException();
    public void DoFootstep(string restriction) => throw new NotImplementedException();
    public void PlayMumbletalk(string emotion) => throw new NotImplementedException();
}
