using System.Runtime.CompilerServices;

/// <summary>
/// The sounds that a figure's clips call for. Each operation plays the event of its own name, unless it names another; clips
/// and the mix know them by these spellings, so a slip in one stays.
/// </summary>
public sealed partial class Audio_AnimationEvents : Component
{
    /// <summary>Another event for one operation.</summary>
    public sealed class Replacement
    {
        /// <summary>The operation that the clip calls.</summary>
        public string operation = "";

        /// <summary>The event that is played in its place.</summary>
        public SoundEvent soundEvent;
    }

    /// <summary>The mech's sounds of each kind are also told in the log.</summary>
    public bool Ability_Debug_Enabled, Combat_Debug_Enabled, Loco_Debug_Enabled, Vox_Debug_Enabled;

    /// <summary>What follows the event's name in the log.</summary>
    public string debugString = "is Working";

    /// <summary>Events in place of the usual ones, where this figure sounds otherwise than the clips that it shares.</summary>
    public List<Replacement> replacements = [];

    bool wasThere;

    // Who stands there when a battle or the hive opens makes no entrance.
    protected override void OnFirstStep() => wasThere = InitialisationManager.initialising;

    void Post(string? usualEvent = null, bool isTold = false, [CallerMemberName] string operation = "")
    {
        if (wasThere && Get<Animator>().OrNone()?.StateOf().Is("Spawn") == true)
            return;
        var sound = new SoundEvent(usualEvent ?? operation);
        foreach (var replacement in replacements)
            if (replacement.operation == operation)
                sound = replacement.soundEvent;
        if (isTold)
            Log.Info(sound + debugString);
        sound.Post(Object);
    }
}
