namespace Game;

// What becomes of a unit when it dies or leaves play, and what is seen of it.
public sealed partial class Unit
{
    readonly List<ParticleSystem> knownParticleSystems = [];

    void DeathEffects()
    {
        ForgetEverything();
        Log.Info($"******** Death Effect {user} * *******");
        foreach (var watcher in canBeSeenBy.Living())
            watcher.unit.OrNone()?.EntityLeftVision(user);
    }

    void ExileEffects()
    {
        user.uiInfo.OrNone()?.uiGO.OrNone()?.SetActive(false);
        ForgetEverything();
    }

    void ForgetEverything()
    {
        InterruptDialogue();
        ClearAllMarkedTiles();
    }

    void ReviveEffects()
    {
        if (user.uiInfo.OrNone() is { } info)
            info.uiGO.OrNone()?.SetActive(info.canBeSelected);
    }

    /// <summary>Leaves its remains in its place.</summary>
    public void ConvertToRemains()
    {
        // Not below the unit, which soon takes all that it carries out of the level.
        if (remainsPrefab.Alive())
            InstantiateWrapper.Instantiate(remainsPrefab, Transform.Position, Transform.Rotation)
                .SetParent(Object.Parent);
        user.Exile();
    }

    /// <summary>A body can be tapped while an ability looks for one.</summary>
    public void OnBecomeValidTarget(TargetConfig.EffectTargetTypes _targetTypes)
    {
        if (_targetTypes.HasFlag(TargetConfig.EffectTargetTypes.IsDead) && !user.IsAlive && !user.isExiled)
            EnableCorpseCollision();
    }

    public void OnEndValidTarget() => DisableCorpseCollision();

    public void EnableCorpseCollision()
    {
        if (user.uiInfo.OrNone() is { } info)
            info.corpseuiGO.OrNone()?.SetActive(info.canBeSelected);
    }

    public void DisableCorpseCollision() => user.uiInfo.OrNone()?.corpseuiGO.OrNone()?.SetActive(false);

    /// <summary>Shows or hides all that belongs to its figure.</summary>
    public void AlterRenderersState(bool state)
    {
        foreach (var renderer in AllBelow<Renderer>(inactive: true))
            if (renderer.Get<ModelOption>().OrNone() is not { } option)
                renderer.Object.SetActive(state);
            else if (!user.Alive())
                Log.Error($"No Entity on {Object}");
            else if (option.optionName == user.animationConfig.OrNone()?.Skin)
                renderer.Object.SetActive(state);
    }

    /// <summary>Finds new particles on its figure, and shows or hides all as the fog on its tile says.</summary>
    public void RefreshParticles()
    {
        knownParticleSystems.RemoveAll(particles => !particles.Alive());
        foreach (var particles in AllBelow<ParticleSystem>(inactive: true))
            if (!knownParticleSystems.Contains(particles))
                knownParticleSystems.Add(particles);
        UpdateParticles();
    }

    public void UpdateParticles()
    {
        // A save brings back the fog also where somebody stands who hasn't come to life yet.
        if (user.OrNone()?.CurrentTile.OrNone()?.tileFOW.OrNone() is not { } fog)
            return;
        if (fog.fowState == TileVisibilityState.Visible)
            RevealParticles();
        else
            FogParticles();
    }

    public void RevealParticles() => PutParticlesOn(Layers.Find("Default"));
    public void FogParticles() => PutParticlesOn(FogOfWarManager.foggedLayer);

    void PutParticlesOn(int layer)
    {
        foreach (var particles in knownParticleSystems.Living())
        {
            particles.Object.Layer = layer;
            foreach (var part in particles.Object.Children)
                part.Layer = layer;
        }
    }
}
