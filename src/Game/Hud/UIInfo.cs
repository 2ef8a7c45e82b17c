using Tarnwick;

/// <summary>What the player sees of a unit besides its figure.</summary>
public sealed class UIInfo : GameBehaviour, ISelectable
{
    /// <summary>Its name, as a term.</summary>
    public string displayName = "";
    public Sprite? profilePicture;

    /// <summary>How high its health floats above its feet.</summary>
    public float worldCanvasOffset = 1.35f;

    /// <summary>Its health and its action points float over it.</summary>
    public bool displayStatsBar = true;

    /// <summary>Previews show what an attack would do to it.</summary>
    public bool displayDamagePreview = true;

    /// <summary>Hits on it show their damage.</summary>
    public bool damageTextOnHit = true;
    public bool canBeSelected = true;

    [GameSave] bool CanBeSelected { get => canBeSelected; set => canBeSelected = value; }

    Entity user = null!;

    public string translatedName { get; private set; } = "";
    public bool isSelected { get; private set; }
    public HighlighterController? highlight { get; private set; }
    public LifeformUIParentWorldCanvas? uiParent { get; private set; }

    /// <summary>The one set here, or that of its skin.</summary>
    public Sprite? ProfilePicture => profilePicture ?? user.animationConfig.OrNone()?.ProfilePicture;

    /// <summary>What a tap hits: on the unit while it lives, and on its body.</summary>
    public SceneObject? uiGO { get; private set; }
    public SceneObject? corpseuiGO { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        user = Get<Entity>()!;
        translatedName = LocaliseUtil.TextOrTerm(displayName);
        highlight = Get<HighlighterController>();
    }

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        if (displayStatsBar && DefaultPrefabs.Instance.OrNone()?.unitWorldspaceCanvasNew.OrNone() is { } template)
        {
            uiParent = template.Object.Copy(Object).Get<LifeformUIParentWorldCanvas>()!;
            uiParent.Transform.LocalPosition = new(0, worldCanvasOffset, 0);
            EnableWorldCanvasInfo(true);
            user.ap.data.onValueChanged += (_, now) => ShowPoints(now);
            ShowPoints(user.ap.data.Value);
        }
        user.events.onDeathInternal.Add(OnDeath);
        user.events.onRevive.Add(() => EnableWorldCanvasInfo(true));
        user.events.onRendererVisible.Add(() => EnableWorldCanvasInfo(true));
        user.events.onRendererInvisible.Add(() => EnableWorldCanvasInfo(false));
        user.events.onEnterHidingSpot.Add(_ => EnableWorldCanvasInfo(false));
        user.events.onExitHidingSpot.Add(_ => EnableWorldCanvasInfo(true));
    }

    void ShowPoints(int points) => uiParent.OrNone()?.Below<APCounter>(inactive: true).OrNone()?.SetAPStringText($"{points}");

    void OnDeath()
    {
        EnableWorldCanvasInfo(false);
        if (FindInteractableObjects.Instance.OrNone() is { } input && input.Selectable == Object)
            input.Deselect(Object);
        if (user.hidingSpot.Alive())
            (user.hidingSpot.Occupier, user.hidingSpot) = (null, null);
    }

    /// <summary>What floats over it, as far as the player may see the unit.</summary>
    public void EnableWorldCanvasInfo(bool enable)
    {
        var isShown = enable && user.IsAlive && user.IsRendererVisible && user.hidingSpot.OrNone() is not { isExiting: false };
        uiParent.OrNone()?.EnableStatsBar(isShown);
        uiParent.OrNone()?.EnableAPCounterBar(isShown && user.commands.OrNone() is { isControllable: true });
    }

    public void OnSelect()
    {
        if (!canBeSelected || !user.IsRendererVisible && !user.hidingSpot.Alive())
            return;
        isSelected = true;
        user.events.onSelected.Raise();
        GlobalEventsManager.Instance.onEntitySelected.Raise(user);
        GlobalEventsManager.Instance.OnEntitySelected1?.Invoke(user);
        DisplayUI();
    }

    public void OnDeselect()
    {
        user.events.onDeselected.Raise();
        GlobalEventsManager.Instance.onEntityDeselected.Raise(user);
        isSelected = false;
        HUD.Instance.OrNone()?.unitCard.OrNone()?.Hide();
    }

    // Commands are for the unit itself.
    public void OnCommand(SceneObject _target) { }
    public void OnGACommand(SceneObject _interactable) { }

    /// <summary>Shows the card of the selected unit.</summary>
    public void DisplayUI()
    {
        HUD.Instance.OrNone()?.unitCard.OrNone()?.ShowUI(user);
        EnableWorldCanvasInfo(true);
    }

    public void CancelCurrentMessage() { }

    public void DisplayFloatyText(string _text, FloatyText.EffectType _effect, Vector3 _position)
    {
        if (DefaultPrefabs.Instance.OrNone() is not { } templates)
            return;
        var template = _effect == FloatyText.EffectType.Dodge ? templates.dodgeText : templates.floatyText;
        if (template.Alive())
            template.Object.Copy(_position, Quaternion.Identity).Get<FloatyText>()!.SetFloatyText(_text, _effect);
    }

    /// <summary>The unit calls something out, if it has words for it.</summary>
    public void SayMessage(string _dialogueEvent, string _restrictTags = "", int _chance = 100,
        bool _interruptible = true) { }
}
