/// <summary>The battle's screen: what others drive of it. A piece that this battle's mode doesn't have is none.</summary>
[StepOrder(-1)]
public sealed class HUD : Component
{
    /// <summary>The selected unit's card.</summary>
    public UnitCardTemplate? unitCard;

    /// <summary>The selected unit's abilities.</summary>
    public AbilityBar? abilityBar;

    /// <summary>Shown while one of the panel's instant abilities is pressed.</summary>
    public Button? abilityCancelButton;

    /// <summary>Shows the icon of the ability that the cancel button takes back.</summary>
    public Picture? abilityCancelButtonImage;

    /// <summary>Asks whether a locked door is to be bought.</summary>
    public DoorUnlockPanel? doorUnlockPanel;

    /// <summary>Shows the price of the next part of the map.</summary>
    public DoorUnlockCostPreview? doorUnlockCostPreview;

    /// <summary>Slides the roster in and out.</summary>
    public SliderAnimation? playerEntitySliderAnim;

    /// <summary>Arms ability buttons for a lesson.</summary>
    public TutorialInstantiatedButtonHandler? tutorialInstantiatedButtonHandler;

    /// <summary>Lies over the card while a lesson wants it left alone.</summary>
    public SceneObject? TutBlocker;

    /// <summary>Shows what an attack would do.</summary>
    public DamagePreviewUI? damagePreview;

    /// <summary>The campaign's menu.</summary>
    public PauseMenu? pauseMenu;

    /// <summary>The key that was last pressed for what lay over the battle, and how long ago.</summary>
    Key spent;
    float sinceSpent;
    bool wasCovered;

    /// <summary>None where no battle is shown.</summary>
    public static HUD? Instance { get; private set; }

    /// <summary>
    /// The action's keys mean the battle: it goes on, and no screen, remark or film lies over it, which would take them. Whoever
    /// leads on from there in a hurry presses once too often, so the same key means the battle only a moment later.
    /// </summary>
    public static bool Hears(InputAction action) =>
        Moment.Cover == Cover.None && !(Instance.OrNone() is { IsKeySpent: true, spent: var key } && action.Bindings.Exists(slot => slot.Key == key));

    public static bool HearsPress(InputAction action) => action.Pressed && Hears(action);
    public static bool HearsRelease(InputAction action) => action.Released && Hears(action);

    bool IsKeySpent => Input.Held(spent) || Input.Released(spent);

    protected override void OnCreate() => Instance = this;

    /// <summary>Before all others, who ask about this frame's key. What it has closed is gone already.</summary>
    protected override void OnStep()
    {
        sinceSpent += Time.SeenStep;
        var isCovered = Moment.Cover != Cover.None;
        if (Binding.Pressed() is { Key: var key })
            if (isCovered || wasCovered && Interface.HasSubmitted || key == spent && sinceSpent < Interface.Noticing)
                (spent, sinceSpent) = (key, 0);
            else if (key == spent)
                spent = Key.None;
        wasCovered = isCovered;
    }

    public void SetUnitCardBlockerState(bool value) => TutBlocker.OrNone()?.SetActive(value);
    public void SetPlayerEntityScrollState(bool value) => playerEntitySliderAnim.OrNone()?.SetAnimatorState(value);
    public void SetTutorialInstantiatedButton(string id) =>
        tutorialInstantiatedButtonHandler.OrNone()?.SetTutorialAbilityButton(id);
}

/// <summary>Makes the screen's controls known to the lessons, which lock them.</summary>
public sealed class HUDTutorialButtonHandler : Component
{
    /// <summary>The controls, as far as this screen has them.</summary>
    public Control? menuBtn, inventoryBtn, endTurnBtn, evolveBtn, groupAttackBtn, executeGroupAttackBtn,
        openActiveAbilityBtn, openPassiveAbilityBtn;

    protected override void OnCreate()
    {
        Control?[] controls = [menuBtn, inventoryBtn, endTurnBtn, evolveBtn, groupAttackBtn, executeGroupAttackBtn,
            openActiveAbilityBtn, openPassiveAbilityBtn];
        foreach (var control in controls.Living())
            TutorialUIElementsManager.Instance.AddElement(TutorialUIRef.HUD, control);
    }
}
