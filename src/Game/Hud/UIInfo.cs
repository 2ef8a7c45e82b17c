/// <summary>What the player sees of a unit besides its figure.</summary>
public sealed class UIInfo : GameBehaviour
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

    public string translatedName { get; private set; } = "";
    public bool isSelected { get; set; }
    public HighlighterController? highlight { get; private set; }

    /// <summary>What a tap hits: on the unit while it lives, and on its body.</summary>
    public SceneObject? uiGO { get; private set; }
    public SceneObject? corpseuiGO { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        translatedName = LocaliseUtil.GetTerm(displayName);
        highlight = Get<HighlighterController>();
    }

    /// <summary>Shows the card and the abilities of the selected unit.</summary>
    public void DisplayUI() { }
    public void CancelCurrentMessage() { }

    public void DisplayFloatyText(string _text, FloatyText.EffectType _effect, Vector3 _position) { }

    /// <summary>The unit calls something out, if it has words for it.</summary>
    public void SayMessage(string _dialogueEvent, string _restrictTags = "", int _chance = 100,
        bool _interruptible = true) { }
}
