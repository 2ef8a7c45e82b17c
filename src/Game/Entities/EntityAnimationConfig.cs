using Game;
using QUON.Utils;
using Tarnwick.Saving;
using ZORV_HORDE.Environment;

/// <summary>A unit's looks: its model with skin and accessories, who may see it, and how it is hurt and dies.</summary>
public sealed class EntityAnimationConfig : GameBehaviour
{
    /// <summary>Seconds into a death that show its last pose.</summary>
    const float longDead = 1000000;

    /// <summary>Copied below the unit when it is created.</summary>
    public SceneObject? modelPrefab;
    public StateMachine? animatorController;

    /// <summary>
    /// The skin: options of the model's template, all of one name. Without one the figure can't be seen.
    /// </summary>
    public List<ModelOption> activeSkins = [];

    /// <summary>What every unit of this kind wears.</summary>
    public List<ModelOption> prefabAccessories = [];

    /// <summary>What this one wears besides, and what it doesn't wear.</summary>
    public List<ModelOption> instanceAddAccessories = [];
    public List<ModelOption> instanceRemoveAccessories = [];

    /// <summary>How fast its steps quicken when it sets off, and slow down when it stops.</summary>
    public float aniAcceleration = 4.5f;
    public float aniDecceleration = 4.5f;

    /// <summary>It appears in a way of its own.</summary>
    public bool specialSpawn;
    public float specialIdle;

    /// <summary>Parameters of its state machine at the start.</summary>
    public List<AnimationParameters> startingFloatValues = [];
    public List<AnimationParameters> startingIntValues = [];
    public List<AnimationParameters> startingBoolValues = [];
    public List<AnimationParameters> initialTriggers = [];

    /// <summary>What its clips may set off by name.</summary>
    public List<EntityAnimationEvent> entityAnimationEvents = [];

    /// <summary>Copied onto it for each hit, and for its death.</summary>
    public SceneObject? bloodOnHit;
    public SceneObject? bloodOnDeath;

    /// <summary>Nobody sees it, whatever the fog says.</summary>
    [GameSave] public bool IsInvisible { get; set; }

    /// <summary>Empty when the figure has no such skin.</summary>
    [GameSave]
    public string Skin
    {
        get => activeSkins.FirstOrDefault().OrNone()?.optionName ?? "";
        set
        {
            activeSkins = PrefabModelOptions.FindAll(option => option.optionName == value);
            UpdateVisiblity();
        }
    }

    /// <summary>Accessories put on and taken off during the battle.</summary>
    [GameSave] public List<string> runtimeAddAccessories = [];
    [GameSave] public List<string> runtimeRemoveAccessories = [];
    [GameSave] public List<string> activeParticleSystems = [];

    /// <summary>The marked state that its machine is in; empty in all others.</summary>
    [GameSave] public string currentAnimation = "";

    /// <summary>Effects that are seen when the unit is.</summary>
    [GameSave] public List<SceneObject> runtimeEffects = [];

    Entity user = null!;
    List<ModelOption> instanceModelOptions = [];
    List<ModelOption> activeAccessories = [];
    int previousIdleState;
    bool isSetUp;
    Routine? dying;
    Vector3 sizeBeforeDeath;

    /// <summary>None for a unit whose model has no state machine.</summary>
    public AnimatorController? aniController { get; private set; }
    public SceneObject? modelGO { get; private set; }

    /// <summary>All skins and accessories that the figure could have.</summary>
    public List<ModelOption> PrefabModelOptions => modelPrefab.OrNone()?.AllBelow<ModelOption>(inactive: true) ?? [];

    /// <summary>What the figure wears now.</summary>
    public List<ModelOption> ActiveAccessories => instanceModelOptions.Living()
        .FindAll(option => option.IsActiveAndEnabled && HasAccessory(option));

    public Sprite? ProfilePicture => PrefabSkins.FirstOrDefault().OrNone()?.profilePicture;

    /// <summary>What the present skin is made of, on the template.</summary>
    public List<Renderer> GetSkins() => [.. PrefabSkins.SelectMany(skin => skin.AllBelow<Renderer>(inactive: true))];

    IEnumerable<ModelOption> PrefabSkins =>
        PrefabModelOptions.Where(option => option.SkinSelected && activeSkins.Contains(option));

    protected override void OnCreate()
    {
        base.OnCreate();
        user = Get<Entity>()!;
        if (modelPrefab.Alive())
            MakeModel(modelPrefab);
        foreach (var option in instanceModelOptions)
            option.Object.SetActive(IsOptionAllowed(option));

        if (InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onGameStartEvery += OnGameStart;
        var news = GlobalEventsManager.Instance;
        news.onSkinApply += OnSkinUpdate;
        news.onTileVisibilityChange += UpdateVisibilityNoParams;
        news.onEndTurnButtonPressed.Add(OnEndTurnButtonPressed);
        news.onEndTurnButtonReleased.Add(OnEndTurnButtonReleased);
    }

    void MakeModel(SceneObject template)
    {
        modelGO = template.Copy(Object);
        modelGO.Transform.Reset();
        foreach (var part in modelGO.AllBelow<Renderer>(inactive: true))
            part.StaysInView = true;
        instanceModelOptions = AllBelow<ModelOption>(inactive: true);
        activeAccessories = instanceModelOptions.FindAll(option => option.AccessorySelected);
        if (modelGO.Below<Animator>(inactive: true).OrNone() is not { } animator || animatorController is null)
            return;
        aniController = animator.Object.Add<AnimatorController>();
        aniController.RuntimeController = animatorController;
        aniController.SetParams();
        if (!LoadLevelManager.loadingFromSlot)
            SetFirstParameters(aniController);
        UpdatePreviousIdle();
    }

    void SetFirstParameters(AnimatorController figure)
    {
        figure.SetBool("SpecialSpawn", specialSpawn);
        figure.SetFloat("PreSpawnType", specialSpawn ? 1 : 0);
        figure.SetFloat("SpecialIdle", specialIdle);
        foreach (var start in startingFloatValues)
            figure.SetFloat(start.animationName, start.floatParam);
        foreach (var start in startingIntValues)
            figure.SetInt(start.animationName, start.intParam);
        foreach (var start in startingBoolValues)
            figure.SetBool(start.animationName, start.boolParam);
        foreach (var start in initialTriggers)
            figure.SetTrigger(start.triggerName);
    }

    public override Task OnPostLoad()
    {
        if (isSetUp)
            return Task.CompletedTask;
        isSetUp = true;
        user.events.onDeathInternal.Add(OnDeath);
        user.events.onRevive.Add(OnRevive);
        user.events.onBeenHit.Add(OnTakeDamage);
        user.events.onUnitDodge.Add(OnAttackDodge);
        UpdateVisiblity();
        if (user.health.data.Value > 0)
            return Task.CompletedTask;
        ShowDead();
        // Saved while it died: it has to leave play, or the battle waits for it for ever.
        if (!user.isExiled && !user.HasLabel("Pile"))
            Die(isLoaded: true);
        return Task.CompletedTask;
    }

    void ShowDead()
    {
        if (!aniController.Alive())
            return;
        if (user.lastDamage.IsCinematicDamage)
        {
            aniController.PlayInFixedTime("CinematicDeath", aniController.GetLayerIndex("Cutscene"), longDead);
            return;
        }
        aniController.CancelCutsceneAnimation();
        aniController.SetBool("Die", true);
        aniController.PlayInFixedTime("Die", 0, longDead);
    }

    /// <summary>Particles that ran when the battle was saved run on.</summary>
    void OnGameStart()
    {
        foreach (var name in activeParticleSystems)
            if (FindOption(option => option.optionName == name).OrNone()?.Below<ParticleSystem>(inactive: true).OrNone()
                is { } particles)
            {
                AnimatorController.Follow(particles, true);
                particles.Play();
            }
    }

    protected override void OnDestroy()
    {
        if (InitialisationManager.Instance.Alive())
            InitialisationManager.Instance.onGameStartEvery -= OnGameStart;
        var news = GlobalEventsManager.Instance;
        news.onSkinApply -= OnSkinUpdate;
        news.onTileVisibilityChange -= UpdateVisibilityNoParams;
        news.onEndTurnButtonPressed.Remove(OnEndTurnButtonPressed);
        news.onEndTurnButtonReleased.Remove(OnEndTurnButtonReleased);
    }

    void OnEndTurnButtonPressed() => SetBoolTrue("IsEndTurnButtonPressed");
    void OnEndTurnButtonReleased() => SetBoolFalse("IsEndTurnButtonPressed");

    // ---- Skins and accessories ----

    void OnSkinUpdate(string unitName, string skinName)
    {
        if (user.faction == Faction.Alien && user.DisplayName.Contains(unitName, StringComparison.Ordinal))
            Skin = skinName;
    }

    public bool HasSkin(string name) => PrefabModelOptions.Exists(option => option.optionName == name);

    public bool HasAccessory(ModelOption option) => option.AccessorySelected && HasAccessory(option.optionName);

    /// <summary>Somebody gives it to the unit, and nobody takes it away.</summary>
    public bool HasAccessory(string name)
    {
        return (IsIn(prefabAccessories) || IsIn(instanceAddAccessories) || runtimeAddAccessories.Contains(name))
            && !IsIn(instanceRemoveAccessories) && !runtimeRemoveAccessories.Contains(name);

        bool IsIn(List<ModelOption> options) => options.Living().Exists(option => option.optionName == name);
    }

    /// <summary>It belongs to the skin, or the unit wears it.</summary>
    public bool IsOptionAllowed(ModelOption option) => option.optionName == Skin || HasAccessory(option);

    public void ToggleAccessory(ModelOption? option, bool on)
    {
        if (!option.Alive() || !option.AccessorySelected || !instanceModelOptions.Contains(option))
            return;
        var (gains, loses) = on
            ? (runtimeAddAccessories, runtimeRemoveAccessories)
            : (runtimeRemoveAccessories, runtimeAddAccessories);
        loses.RemoveAll(name => name == option.optionName);
        gains.Add(option.optionName);
        if (on)
            activeAccessories.Add(option);
        GlobalEventsManager.Instance.onAccessoryChange.Raise(this);
        UpdateVisiblity();
    }

    public void ToggleAccessory(string name, bool on) =>
        ToggleAccessory(FindOption(option => option.AccessorySelected && option.optionName == name), on);
    public void EnableAccessory(string name) => ToggleAccessory(name, true);
    public void DisableAccessory(string name) => ToggleAccessory(name, false);

    public void ToggleAllAccessories(string name, bool on)
    {
        foreach (var option in instanceModelOptions.Living())
            if (option.optionName == name)
                ToggleAccessory(option, on);
    }

    /// <summary>Shows one in a menu, without the unit wearing it.</summary>
    public void EnableAccessoryPreview(string name)
    {
        foreach (var option in instanceModelOptions.Living())
            if (option.optionName == name)
                option.Object.SetActive(true);
    }

    public void DisableAllAccessory()
    {
        foreach (var option in instanceModelOptions.Living())
            if (option.AccessorySelected)
                option.Object.SetActive(false);
    }

    public void DisableHeldAccessories()
    {
        foreach (var option in ActiveAccessories)
            if (option.accessoryType == ModelOption.AccessoryType.Handheld)
                ToggleAccessory(option, false);
    }

    /// <param name="accessoryAndClip">"Drone|Land"</param>
    public void PlayAccessoryAnimation(string accessoryAndClip)
    {
        if (accessoryAndClip.Split('|') is [var name, var clip, ..])
            FindWorn(name).OrNone()?.Below<ClipPlayer>().OrNone()?.Play(clip);
    }

    /// <summary>Leaves an accessory where it is now.</summary>
    public void DeparentAccessory(string name)
    {
        if (FindWorn(name).OrNone() is not { } option)
            return;
        option.Object.SetParent(Grid.Instance.OrNone()?.Object);
        DisableAccessoryHighlight(option);
    }

    void DisableAccessoryHighlight(ModelOption option)
    {
        foreach (var renderer in option.AllBelow<Renderer>(inactive: true))
            renderer.Object.Tag = "IgnoreHighlight";
        // Switching it on makes it look for the figure's parts again.
        if (Get<HighlighterController>().OrNone() is { } highlight)
            (highlight.enabled, highlight.enabled) = (false, true);
    }

    ModelOption? FindOption(Predicate<ModelOption> test) => instanceModelOptions.Living().Find(test);
    ModelOption? FindWorn(string name) => ActiveAccessories.Find(option => option.optionName == name);

    // ---- Movements ----

    public void SetTrigger(string name) => aniController.OrNone()?.SetTrigger(name);
    public void ResetTrigger(string name) => aniController.OrNone()?.ResetTrigger(name);
    public void SetBoolTrue(string name) => aniController.OrNone()?.SetBool(name, true);
    public void SetBoolFalse(string name) => aniController.OrNone()?.SetBool(name, false);

    public void UpdatePreviousIdle() => previousIdleState = aniController.OrNone()?.GetInteger("IdleState") ?? 0;

    /// <summary>-1 for the one before.</summary>
    public void SetIdleState(int state)
    {
        if (state == -1)
            state = previousIdleState;
        if (!aniController.Alive())
            return;
        UpdatePreviousIdle();
        aniController.SetInt("IdleState", state);
    }

    public void ReturnToPreviousIdle() => SetIdleState(previousIdleState);
    public void SetIdleVariation(float variation) => aniController.OrNone()?.SetFloat("IdleVariation", variation);

    public void TriggerAnimationEvent(string name)
    {
        foreach (var animationEvent in entityAnimationEvents.FindAll(other => other.eventName == name))
            animationEvent.onAnimationEvent.Raise();
    }

    // ---- Effects and visibility ----

    /// <summary>The object at a named place of the figure.</summary>
    public SceneObject? GetAttachPoint(AttachPointPosition position) =>
        AllBelow<AttachPoint>().Find(point => point.pointPosition == position).OrNone()?.Object;

    public void AddRuntimeEffect(SceneObject effect)
    {
        runtimeEffects.Add(effect);
        runtimeEffects.RemoveAll(other => !other.Alive());
    }

    bool IsVisible()
    {
        if (user.isExiled || IsInvisible)
            return false;
        if (!FogOfWarManager.SwarmerSeeEntity(user))
            return user.hidingSpot.OrNone() is { isExiting: true } exit
                && FogOfWarManager.SwarmerSeeTile(exit.ExternalTile);
        if (user.hidingSpot.OrNone() is { isEntering: false, isExiting: false })
            return false;
        return !CutsceneManager.CutscenePlaying || !Cutscene.current!.HideNonActors || Cutscene.current.HasActor(user);
    }

    void UpdateVisibilityNoParams() => UpdateVisiblity();

    /// <summary>Shows and hides the parts of the figure, as things stand.</summary>
    public void UpdateVisiblity(bool forceOn = false)
    {
        foreach (var option in instanceModelOptions.Living())
        {
            var isShown = IsOptionAllowed(option) && (forceOn || IsVisible());
            if (isShown == option.Object.ActiveSelf)
                continue;
            // A body lies there as it fell until it leaves play.
            if (user.health.data.Value > 0 || user.isExiled)
                option.Object.SetActive(isShown);
            (isShown ? user.events.onRendererVisible : user.events.onRendererInvisible).Raise();
        }
        foreach (var effect in runtimeEffects.Living())
            foreach (var part in effect.AllBelow<Transform>(inactive: true))
                part.Object.Layer = Layers.Find(user.IsRendererVisible ? "Default" : "Fogged");
    }

    // ---- Wounds and death ----

    void OnTakeDamage()
    {
        if (!user.IsAlive || !aniController.Alive())
            return;
        aniController.SetTrigger("GetHurt");
        Bleed(bloodOnHit);
    }

    void OnAttackDodge()
    {
        if (!user.IsAlive || !aniController.Alive())
            return;
        // A figure that can do so gets out of the way; any other flinches.
        aniController.SetTrigger("Dodge");
        aniController.SetTrigger("GetHurt");
    }

    void OnRevive()
    {
        SetBoolFalse("Die");
        if (dying is not { IsDone: false })
            return;
        dying.Stop();
        Transform.LocalScale = sizeBeforeDeath;
    }

    void OnDeath()
    {
        if (aniController.Alive())
        {
            aniController.CancelCutsceneAnimation();
            aniController.ResetTrigger("GetHurt");
            aniController.ResetTrigger("Alerted");
            var death = user.lastDamage.IsCinematicDamage ? "CinematicDie" : "Die";
            if (aniController.HasBool(death))
                aniController.SetBool(death, true);
            else
                aniController.SetTrigger(death);
        }
        DisableHeldAccessories();
        Bleed(bloodOnDeath);
        if (!LoadLevelManager.loadingFromSlot)
            Die();
    }

    void Bleed(SceneObject? blood) => blood.OrNone()?.Copy(Transform.Position, Quaternion.Identity, Object);

    void Die(bool isLoaded = false)
    {
        sizeBeforeDeath = Transform.LocalScale;
        dying = Run(PostDeath(isLoaded));
    }

    IEnumerator PostDeath(bool isLoaded)
    {
        yield return FlyOffAccessories();
        if (!isLoaded || !HasLeftPile())
            _ = SpawnPile();
        if (user.HasLabel("Boss"))
            yield return aniController.OrNone()?.WaitForAniEnd("Death", timeout: 5);
        else
            while (Transform.LocalScale.X > 0)
            {
                Transform.LocalScale = Vector3.Max(Vector3.Zero, Transform.LocalScale - new Vector3(Time.Step));
                yield return null;
            }
        GlobalEventsManager.Instance.onSkinApply -= OnSkinUpdate;
        user.Exile();
    }

    IEnumerator FlyOffAccessories()
    {
        activeAccessories.RemoveAll(option => !option.Alive() || !option.Object.Active);
        foreach (var option in activeAccessories)
        {
            Log.Info($"Option Name: {option.Name}");
            if (option.Below<MeshRenderer>().OrNone()?.Object.OrNone() is not { } mesh)
                continue;
            mesh.SetParent(Grid.Instance.OrNone()?.Object);
            mesh.Layer = Layers.Find("Accessory");
            mesh.Add<Body>();
            mesh.Add<BoxCollider>().Size = new(0.2f, 0, 0.2f);
            mesh.DestroyAfter(3);
        }
        yield return Wait.Seconds(3);
    }

    /// <summary>The biomass that the unit is worth, as something to eat.</summary>
    public async Task<Entity?> SpawnPile()
    {
        Log.Info("Spawn pile called");
        // The unit may be gone when the template has loaded.
        var (worth, place, turn) = (user.biomassWorth, Transform.Position with { Y = 0.15f }, Transform.Rotation);
        if (worth <= 0)
            return null;
        var size = worth < 5 ? 1 : worth < 9 ? 2 : 3;
        var template = await ResourceHelper.LoadCachedPrefab<Entity>($"PlayerUnits/BiomassPileLvl{size}");
        if (!template.Alive())
            return null;
        var pile = InstantiateWrapper.Instantiate(template, place, turn);
        if (EnvironmentManager.Instance.Alive())
            pile.Object.SetParent(EnvironmentManager.Instance.Object);
        pile.biomassWorth = worth;
        return pile;
    }

    bool HasLeftPile() => LifeformManager.Instance.AllEntities.Living().Exists(other => other.HasLabel("Pile")
        && other.biomassWorth == user.biomassWorth
        && Vector3.Distance(other.Transform.Position, Transform.Position) < 0.5f);
}

/// <summary>Something that a unit's clips set off by its name.</summary>
public sealed class EntityAnimationEvent
{
    public string eventName = "";
    public readonly EventList onAnimationEvent = new();
}
