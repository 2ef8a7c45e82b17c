// What a figure's clips set off: sounds, shots, particles and accessories. Clips call the Mec_ methods by name.
public sealed partial class AnimatorController
{
    readonly Dictionary<string, ParticleSystem> particleDictionary = [];

    static bool IsQuiet => InitialisationManager.initialising;

    /// <summary>The voice of a figure that is no unit's.</summary>
    EnvironmentAudio? Emitter => Get<EnvironmentAudio>();

    /// <summary>The first of a name stays.</summary>
    public void AddParticleSystemToDict(string name, ParticleSystem particles) =>
        particleDictionary.TryAdd(name, particles);

    public void StopAllParticles()
    {
        foreach (var (name, particles) in particleDictionary)
        {
            particles.OrNone()?.Stop();
            Config.OrNone()?.activeParticleSystems.Remove(name);
        }
    }

    public void ToggleAccessoryEffect(string effectName, bool on)
    {
        foreach (var accessory in Config.OrNone()?.ActiveAccessories ?? [])
            foreach (var effect in accessory.AllBelow<AccessoryEffect>(inactive: true))
                effect.ToggleEffect(effectName, on);
    }

    public void StopAllAccessoryEffects()
    {
        foreach (var accessory in Config.OrNone()?.ActiveAccessories ?? [])
            foreach (var effect in accessory.AllBelow<AccessoryEffect>())
                effect.ToggleEffect(effect.effectName, false);
    }

    public void DoFootstep(string restriction) => entity.OrNone()?.entAudio.OrNone()?.DoFootstep(restriction);

    public void PlayAudio(AudioLibrary library, string text)
    {
        if (entity.OrNone()?.entAudio.OrNone() is { } voice)
            voice.PlayAudio(library, text);
        else if (Emitter.OrNone() is { } emitter)
        {
            emitter.audioLib = library;
            emitter.PlaySource();
        }
    }

    public void TriggerAnimationEvent(string eventName) => Config.OrNone()?.TriggerAnimationEvent(eventName);

    void Mec_DoFootstep(string restriction)
    {
        if (!IsQuiet)
            DoFootstep(restriction);
    }

    void Mec_IncreaseIdleCount() => idleLoops++;

    void Mec_PlayAudio_OBJ(ClipEvent call)
    {
        if (!IsQuiet && (Grid.Instance.Alive() || call.Int > 0)
            && call.Object.OrNone()?.Get<AudioLibrary>().OrNone() is { } library)
            PlayAudio(library, call.Text);
    }

    void Mec_StopAudio_OBJ(SceneObject? sounds)
    {
        if (IsQuiet || sounds.OrNone()?.Get<AudioLibrary>().OrNone() is not { } library || Emitter.OrNone() is not { } emitter)
            return;
        foreach (var source in emitter.AllBelow<AudioSource>())
            if (source.Clip is { } clip && library.clips.Contains(clip))
                source.Stop();
    }

    void Mec_PlayMumbletalkAudio(string emotion) => entity.OrNone()?.entAudio.OrNone()?.PlayMumbletalk(emotion);

    void Mec_FireWeapon(ClipEvent call) => GetWeapon(call).OrNone()?.FireWeapon(call.Int);
    void Mec_ReadyWeapon(ClipEvent call) => GetWeapon(call).OrNone()?.ReadyWeapon();

    void Mec_PlayInterestPointAudio() =>
        entity.OrNone()?.unit.OrNone()?.CivInterestPoint.OrNone()?.PlayInterestPointAudio();

    void Mec_LifeformEvent(string name) => onAniEvent.Raise(name);

    public void Mec_StartParticle(string name)
    {
        if (Switch(particleDictionary.GetValueOrDefault(name), on: true))
            Config.OrNone()?.activeParticleSystems.Add(name);
    }

    public void Mec_StopParticle(string name)
    {
        if (Switch(particleDictionary.GetValueOrDefault(name), on: false))
            Config.OrNone()?.activeParticleSystems.Remove(name);
    }

    /// <summary>Particles follow their figure only while they run. False when there are none.</summary>
    internal static bool Switch(ParticleSystem? particles, bool on)
    {
        if (!particles.Alive())
            return false;
        if (particles.Above<FollowTargetCustom>().OrNone() is { } follower)
            follower.followTransform = on;
        if (on)
            particles.Play();
        else
            particles.Stop();
        return true;
    }

    void Mec_ActivateAccessory(string name) => Config.OrNone()?.ToggleAccessory(name, true);
    void Mec_DisableAccessory(string name) => Config.OrNone()?.ToggleAccessory(name, false);
    void Mec_ToggleAccessoryEffectOn(string name) => ToggleAccessoryEffect(name, true);
    void Mec_ToggleAccessoryEffectOff(string name) => ToggleAccessoryEffect(name, false);
    void Mec_PlayAccessoryAnimation(string accessoryAndClip) => Config.OrNone()?.PlayAccessoryAnimation(accessoryAndClip);
    void Mec_DeparentAccessory(string name) => Config.OrNone()?.DeparentAccessory(name);

    /// <summary>Takes the weapon in hand that the clip speaks of: the main one, unless it names another kind.</summary>
    Weapon? GetWeapon(ClipEvent call)
    {
        var kind = call.Text switch
        {
            var text when Names(text, "main") => Weapon.WeaponType.Main,
            var text when Names(text, "secondary") => Weapon.WeaponType.Secondary,
            var text when Names(text, "thrown") => Weapon.WeaponType.Thrown,
            _ => Weapon.WeaponType.Main,
        };
        if (entity.OrNone()?.unit.OrNone() is not { } unit
            || !unit.equippedWeapons.TryGetValue(kind, out var weapon) || !weapon.Alive())
            return null;
        unit.EquipWeapon(weapon);
        return weapon;

        static bool Names(string text, string kind) => text.Contains(kind, StringComparison.OrdinalIgnoreCase);
    }
}
