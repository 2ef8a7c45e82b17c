using Tarnwick;

/// <summary>What the player sees of a unit besides its figure.</summary>
public sealed class UIInfo : GameBehaviour, ISelectable
{
    /// <summary>Its name, as a term.</summary>
    public string displayName = "";
    public Sprite? profilePicture;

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

    /// <summary>What a tap hits: on the unit while it lives, and on its body.</summary>
    public SceneObject? uiGO { get; private set; }
    public SceneObject? corpseuiGO { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        user = Get<Entity>()!;
        translatedName = LocaliseUtil.GetTerm(displayName);
        highlight = Get<HighlighterController>();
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
    }

    // Commands are for the unit itself.
    public void OnCommand(SceneObject _target) { }
    public void OnGACommand(SceneObject _interactable) { }

    /// <summary>Shows the card and the abilities of the selected unit.</summary>
    public void DisplayUI() { }
    public void CancelCurrentMessage() { }

    public void DisplayFloatyText(string _text, FloatyText.EffectType _effect, Vector3 _position) { }

    /// <summary>The unit calls something out, if it has words for it.</summary>
    public void SayMessage(string _dialogueEvent, string _restrictTags = "", int _chance = 100,
        bool _interruptible = true) { }
}
