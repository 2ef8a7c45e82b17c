using Game;

/// <summary>A unit's looks: its model with skin and accessories, who may see it, and how it is hurt and dies.</summary>
public sealed class EntityAnimationConfig : GameBehaviour
{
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
    [GameSave] public string Skin
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    /// <summary>Accessories put on and taken off during the battle.</summary>
    [GameSave] public List<string> runtimeAddAccessories = [];
    [GameSave] public List<string> runtimeRemoveAccessories = [];
    [GameSave] public List<string> activeParticleSystems = [];

    /// <summary>The marked state that its machine is in; empty in all others.</summary>
    [GameSave] public string currentAnimation = "";

    /// <summary>Effects that are seen when the unit is.</summary>
    [GameSave] public List<SceneObject> runtimeEffects = [];

    /// <summary>None for a unit whose model has no state machine.</summary>
    public AnimatorController? aniController { get; private set; }
    public SceneObject? modelGO { get; private set; }

    /// <summary>What the figure wears now.</summary>
    public List<ModelOption> ActiveAccessories => throw new NotImplementedException();
    public Sprite? ProfilePicture => throw new NotImplementedException();

    public bool HasSkin(string name) => throw new NotImplementedException();
    public bool HasAccessory(string name) => throw new NotImplementedException();
    public void ToggleAccessory(string name, bool on) => throw new NotImplementedException();
    public void ToggleAllAccessories(string name, bool on) => throw new NotImplementedException();

    /// <summary>Shows one in a menu, without the unit wearing it.</summary>
    public void EnableAccessoryPreview(string name) => throw new NotImplementedException();
    public void DisableAllAccessory() => throw new NotImplementedException();
    public void PlayAccessoryAnimation(string accessoryAndClip) => throw new NotImplementedException();
    public void DeparentAccessory(string name) => throw new NotImplementedException();

    public void SetTrigger(string name) => throw new NotImplementedException();
    public void SetBoolTrue(string name) => throw new NotImplementedException();
    public void SetBoolFalse(string name) => throw new NotImplementedException();

    /// <summary>-1 for the one before.</summary>
    public void SetIdleState(int state) => throw new NotImplementedException();
    public void ReturnToPreviousIdle() => throw new NotImplementedException();
    public void SetIdleVariation(float variation) => throw new NotImplementedException();
    public void TriggerAnimationEvent(string name) => throw new NotImplementedException();

    /// <summary>The object at a named place of the figure.</summary>
    public SceneObject? GetAttachPoint(AttachPointPosition position) => throw new NotImplementedException();
    public void AddRuntimeEffect(SceneObject effect) => throw new NotImplementedException();

    /// <summary>Shows and hides the parts of the figure, as things stand.</summary>
    public void UpdateVisiblity(bool forceOn = false) => throw new NotImplementedException();
}

/// <summary>Something that a unit's clips set off by its name.</summary>
public sealed class EntityAnimationEvent
{
    public string eventName = "";
    public readonly EventList onAnimationEvent = new();
}
