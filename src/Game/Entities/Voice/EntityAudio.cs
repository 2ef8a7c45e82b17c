/// <summary>A unit's own sounds. What isn't set is silent.</summary>
public sealed class EntityAudio : Component
{
    /// <summary>Two of a kind are up to a semitone above and below their kind's voice.</summary>
    const float ownShare = 0.06f;

    /// <summary>The unit's steps on each floor, for which its clips ask.</summary>
    public FootstepManager? footstepManager;

    /// <summary>The unit's talk without words, for which its clips ask.</summary>
    public MumbletalkManager? mumbletalkManager;

    /// <summary>The unit's answer when it is selected.</summary>
    public AudioLibrary? unitSelectedLibrary;

    /// <summary>The unit's answer when it is sent somewhere.</summary>
    public AudioLibrary? unitMoveConfirmLibrary;

    /// <summary>The unit's answer when it is sent to attack.</summary>
    public AudioLibrary? unitAttackConfirmLibrary;

    /// <summary>The unit's voice when it is hurt.</summary>
    public AudioLibrary? unitHurtLibrary;

    /// <summary>The unit's voice when it dies.</summary>
    public AudioLibrary? unitDeathLibrary;

    /// <summary>The unit's voice when it dodges.</summary>
    public AudioLibrary? unitDodgeLibrary;

    /// <summary>The sound of a hit without a weapon.</summary>
    public AudioLibrary? unitImpactLibrary;

    /// <summary>How high its kind speaks. 1 is as the sounds were made, 2 an octave above.</summary>
    public float voicePitch = 1;

    Entity entity = null!;

    /// <summary>How high it speaks itself. A placed unit has the same voice at every start.</summary>
    public float OwnPitch { get; private set; } = 1;

    protected override void OnCreate()
    {
        entity = Get<Entity>()!;
        FindVoice();
        entity.events.onSelected.Add(() => PlayIfAlive(unitSelectedLibrary));
        entity.events.onStartMove.Add(() => PlayIfAlive(unitMoveConfirmLibrary));
        entity.events.onAttackConfirm.Add(() => PlayIfAlive(unitAttackConfirmLibrary));
        entity.events.onUnitDodge.Add(OnDodge);
        entity.events.onImpact.Add(hit => PlayAudio(ImpactOf(hit)));
        entity.events.onTakeDamage.Add(EntityHurt);
        entity.events.onDeathInternal.Add(EntityDeath);
    }

    void FindVoice()
    {
        var own = Object.StableId is { } name ? (uint)StateMachine.Hash(name) % 2001 / 1000f - 1 : Whim.Between(-1, 1);
        OwnPitch = voicePitch * (1 + ownShare * own);
        AudioLibrary?[] cries =
            [unitSelectedLibrary, unitMoveConfirmLibrary, unitAttackConfirmLibrary, unitHurtLibrary, unitDeathLibrary];
        foreach (var cry in cries.Concat(mumbletalkManager.OrNone()?.emotions.Select(mood => mood.library) ?? []).Distinct())
            cry.OrNone()?.pitch *= OwnPitch;
    }

    void EntityHurt()
    {
        if (entity.IsAlive)
            Interrupt(unitHurtLibrary);
    }

    void EntityDeath()
    {
        Log.Info("Entity Death Sound Play");
        Interrupt(unitDeathLibrary);
    }

    void OnDodge()
    {
        Log.Info("InDodge Sound");
        if (!unitDodgeLibrary.Alive())
            return;
        Log.Info("Dodge Sound Playing");
        PlayAudio(unitDodgeLibrary);
    }

    void PlayIfAlive(AudioLibrary? library)
    {
        if (entity.IsAlive)
            PlayAudio(library);
    }

    void Interrupt(AudioLibrary? library)
    {
        SFXAudioManager.Instance.OrNone()?.StopSFX(entity);
        PlayAudio(library);
    }

    /// <summary>A weapon brings its own sounds.</summary>
    AudioLibrary? ImpactOf(DamageInfo hit) => hit.attackingWeapon.OrNone() is not { } weapon ? unitImpactLibrary
        : hit.IgnoreArmour || entity.armour.data.Value <= 0 ? weapon.fleshImpact
        : weapon.armourImpact;

    /// <summary>Plays a library if the player can see the unit and the library's rule allows it.</summary>
    /// <param name="additionalText">For chatter: the alert states in which it is heard.</param>
    public void PlayAudio(AudioLibrary? library, string additionalText = "")
    {
        if (!library.Alive() || !entity.IsRendererVisible || !IsItsTime(library.playDelay, additionalText))
            return;
        SetUpAudiosource(library, Transform.Position);
    }

    /// <summary>The sound goes along with the unit.</summary>
    public void SetUpAudiosource(AudioLibrary library, Vector3 position)
    {
        if (library.PlayWithEffects(position).OrNone() is not { } source)
            return;
        source.Object.SetParent(Object);
        SFXAudioManager.Instance.OrNone()?.AddNewSFX(entity, source);
    }

    bool IsItsTime(AudioLibrary.PlayDelay rule, string states)
    {
        if (rule == AudioLibrary.PlayDelay.Immediate)
            return true;
        if (Cutscene.current.Alive())
            return false;
        var isSelected = entity.uiInfo.OrNone() is { isSelected: true };
        var rounds = entity.AniController.OrNone()?.idleLoops;
        return rule switch
        {
            AudioLibrary.PlayDelay.SelectedConstant => isSelected,
            AudioLibrary.PlayDelay.SelectedDelayed => isSelected && rounds % 5 == 0,
            _ => rounds % 8 == 0 && LifeformManager.Instance.talkingEntity == entity
                && (states == "" || entity.faction == Faction.Human
                    && entity.unit.OrNone() is { } unit && states.Contains($"{unit.alertState}", StringComparison.Ordinal)),
        };
    }

    public void DoFootstep(string restriction)
    {
        if (entity.CurrentRoom.OrNone() is not { } room)
            return;
        if (footstepManager.Alive())
            footstepManager.DoFootstep(room, Transform.Position, restriction);
        else
            Log.Warning($"No footstep manager set up for {Name}");
    }

    public void PlayMumbletalk(string emotion) => PlayAudio(mumbletalkManager.OrNone()?.GetLibraryFromEmotion(emotion));
}
