using Game;
using Tarnwick.Saving;

/// <summary>A unit's looks: its model with skin and accessories, who may see it, and how it is hurt and dies.</summary>
public sealed partial class EntityAnimationConfig : GameBehaviour
{
    /// <summary>The unit's figure, copied below it when it is created.</summary>
    public SceneObject? modelPrefab;

    /// <summary>The states in which the figure moves.</summary>
    public StateMachine? animatorController;

    /// <summary>
    /// The skin: options of the model's template, all of one name. Without one the figure can't be seen.
    /// </summary>
    public List<ModelOption> activeSkins = [];

    /// <summary>What every unit of this kind wears.</summary>
    public List<ModelOption> prefabAccessories = [];

    /// <summary>What this very unit wears besides what all of its kind wear.</summary>
    public List<ModelOption> instanceAddAccessories = [];

    /// <summary>What this very unit lacks of what all of its kind wear.</summary>
    public List<ModelOption> instanceRemoveAccessories = [];

    /// <summary>How fast the unit's steps quicken when it sets off.</summary>
    public float aniAcceleration = 4.5f;

    /// <summary>How fast the unit's steps slow down when it stops.</summary>
    public float aniDecceleration = 4.5f;

    /// <summary>It appears in a way of its own.</summary>
    public bool specialSpawn;

    /// <summary>It dies on its face; all others fall back.</summary>
    public bool fallsForward;

    /// <summary>Which of its state machine's own ways to stand about it has.</summary>
    public float specialIdle;

    /// <summary>Parameters of its state machine at the start.</summary>
    public List<AnimationParameters> startingFloatValues = [];
    public List<AnimationParameters> startingIntValues = [];
    public List<AnimationParameters> startingBoolValues = [];
    public List<AnimationParameters> initialTriggers = [];

    /// <summary>What its clips may set off by name.</summary>
    public List<EntityAnimationEvent> entityAnimationEvents = [];

    /// <summary>Copied onto the unit for each hit.</summary>
    public SceneObject? bloodOnHit;

    /// <summary>Copied onto the unit for its death.</summary>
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

    /// <summary>Accessories that were put on during the battle.</summary>
    [GameSave] public List<string> runtimeAddAccessories = [];

    /// <summary>Accessories that were taken off during the battle.</summary>
    [GameSave] public List<string> runtimeRemoveAccessories = [];

    /// <summary>The options whose particles a clip has started, by name.</summary>
    [GameSave] public List<string> activeParticleSystems = [];

    /// <summary>The marked state that its machine is in; empty in all others.</summary>
    [GameSave] public string currentAnimation = "";

    /// <summary>Effects that are seen when the unit is.</summary>
    [GameSave] public List<SceneObject> runtimeEffects = [];

    readonly Listening listening = new();
    Entity user = null!;
    List<ModelOption> instanceModelOptions = [];
    List<ModelOption> activeAccessories = [];
    int previousIdleState;
    bool isSetUp;

    /// <summary>None for a unit whose model has no state machine.</summary>
    public AnimatorController? aniController { get; private set; }
    public SceneObject? modelGO { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        user = Get<Entity>()!;
        if (modelPrefab.Alive())
            MakeModel(modelPrefab);
        foreach (var option in instanceModelOptions)
            option.Object.SetActive(IsOptionAllowed(option));

        listening.GameStart(OnGameStart);
        var news = GlobalEventsManager.Instance;
        listening.Add(news.onSkinApply, OnSkinUpdate);
        listening.Add(news.onTileVisibilityChange, UpdateVisibilityNoParams);
        listening.Add(news.onEndTurnButtonPressed, OnEndTurnButtonPressed);
        listening.Add(news.onEndTurnButtonReleased, OnEndTurnButtonReleased);
    }

    void MakeModel(SceneObject template)
    {
        modelGO = template.Copy(Object);
        modelGO.Transform.Reset();
        // Not the beam of a lamp that it holds: walls would open before that as well.
        foreach (var part in modelGO.AllBelow<MeshRenderer>(inactive: true))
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
        Object.Add<AnimatorSave>();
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
        if (user.health.data.Value <= 0)
            GoOnDying();
        return Task.CompletedTask;
    }

    /// <summary>Particles that ran when the battle was saved run on.</summary>
    void OnGameStart()
    {
        foreach (var name in activeParticleSystems)
            if (FindOption(option => option.optionName == name).OrNone() is { } option)
                AnimatorController.Switch(option.Below<ParticleSystem>(inactive: true), on: true);
    }

    protected override void OnDestroy()
    {
        dying?.Stop();
        listening.End();
    }

    void OnEndTurnButtonPressed() => SetBoolTrue("IsEndTurnButtonPressed");
    void OnEndTurnButtonReleased() => SetBoolFalse("IsEndTurnButtonPressed");

    public void SetTrigger(string name) => aniController.OrNone()?.SetTrigger(name);
    public void ResetTrigger(string name) => aniController.OrNone()?.ResetTrigger(name);
    public void SetBoolTrue(string name) => aniController.OrNone()?.SetBool(name, true);
    public void SetBoolFalse(string name) => aniController.OrNone()?.SetBool(name, false);

    public void UpdatePreviousIdle() => previousIdleState = aniController.OrNone()?.GetInteger("IdleState") ?? 0;

    /// <summary>Chooses how the unit stands about; -1 for the way before.</summary>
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

    /// <summary>The object at a named place of the figure.</summary>
    public SceneObject? GetAttachPoint(AttachPointPosition position) =>
        AllBelow<AttachPoint>().Find(point => point.pointPosition == position).OrNone()?.Object;

    public void AddRuntimeEffect(SceneObject effect)
    {
        runtimeEffects.Add(effect);
        runtimeEffects.RemoveAll(other => !other.Alive());
    }

    /// <summary>The player sees its figure: it is in play, outside any hiding spot, and no cutscene leaves it out.</summary>
    public bool IsVisible()
    {
        if (user.isExiled || IsInvisible)
            return false;
        if (user.hidingSpot.OrNone() is { isEntering: false, isExiting: false })
            return false;
        return !CutsceneManager.CutscenePlaying || !Cutscene.current!.HideNonActors || Cutscene.current.HasActor(user);
    }

    void UpdateVisibilityNoParams() => UpdateVisiblity();

    /// <summary>Shows and hides the parts of the figure, as things stand.</summary>
    public void UpdateVisiblity(bool forceOn = false)
    {
        // A save sets the skin also of units that haven't come to life yet.
        if (!user.Alive())
            return;
        var isVisible = forceOn || IsVisible();
        foreach (var option in instanceModelOptions.Living())
        {
            var isShown = isVisible && IsOptionAllowed(option);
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
}

/// <summary>Something that a unit's clips set off by its name.</summary>
public sealed class EntityAnimationEvent
{
    public string eventName = "";
    public readonly EventList onAnimationEvent = new();
}
