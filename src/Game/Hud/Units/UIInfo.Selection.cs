// How taps find the unit, and what the screen shows while it is selected.
public sealed partial class UIInfo
{
    /// <summary>Taps hit a copy of this in place of the usual capsule.</summary>
    public Collider? preSetUICollider;

    /// <summary>A unit without a collider of its own gets the usual capsule; otherwise taps pass through it.</summary>
    public bool generateCollider = true;

    /// <summary>What a tap hits on the unit while it lives.</summary>
    public SceneObject? uiGO { get; private set; }

    /// <summary>What a tap hits on the unit's body.</summary>
    public SceneObject? corpseuiGO { get; private set; }
    public Collider? UICollider { get; set; }
    public BoxCollider? CorpseCollider { get; private set; }

    void SetUpColliders()
    {
        corpseuiGO = AddPart("CorpsePick", "Units");
        CorpseCollider = corpseuiGO.Add<BoxCollider>();
        (CorpseCollider.Centre, CorpseCollider.Size) = (new(0, 0.1f, 0), new(1, 0.2f, 1));
        corpseuiGO.SetActive(false);
        uiGO = AddPart("UIPick", "Units");
        var body = AddPart("Default GO", "Accessory");
        if (preSetUICollider.Alive())
        {
            UICollider = CopyBelow(uiGO, preSetUICollider).Get<Collider>();
            CopyBelow(body, preSetUICollider).Add<CapsuleCollider>();
        }
        else if (generateCollider)
        {
            UICollider = AddCapsule(uiGO);
            AddCapsule(body);
        }
    }

    SceneObject AddPart(string name, string layer) => new(name, Object) { Layer = Layers.Find(layer) };

    static SceneObject CopyBelow(SceneObject parent, Collider shape)
    {
        var copy = shape.Object.Copy(parent);
        copy.Layer = parent.Layer;
        return copy;
    }

    static CapsuleCollider AddCapsule(SceneObject part)
    {
        var capsule = part.Add<CapsuleCollider>();
        (capsule.Centre, capsule.Radius, capsule.Height) = (new(0, 0.75f, 0), 0.4f, 1.5f);
        return capsule;
    }

    /// <summary>Who isn't seen can't be tapped.</summary>
    public void OnUIColliderUpdate()
    {
        var isSeen = user.IsRendererVisible && !IsHidden;
        if (UICollider.Alive())
            UICollider.enabled = isSeen;
        if (CorpseCollider.Alive())
            CorpseCollider.enabled = isSeen;
    }

    public void Select() => FindInteractableObjects.Instance.OrNone()?.Select(Object);

    public void OnSelect()
    {
        if (canBeSelected && (user.IsRendererVisible || user.hidingSpot.Alive()))
            SelectUnit();
    }

    public void SelectUnit()
    {
        isSelected = true;
        user.events.onSelected.Raise();
        GlobalEventsManager.Instance.onEntitySelected.Raise(user);
        GlobalEventsManager.Instance.OnEntitySelected1.Raise(user);
        DisplayUI();
    }

    public void OnDeselect()
    {
        user.events.onDeselected.Raise();
        GlobalEventsManager.Instance.onEntityDeselected.Raise(user);
        isSelected = false;
        Card.OrNone()?.Hide();
    }

    // Commands are for the unit itself.
    public void OnCommand(SceneObject _target) { }
    public void OnGACommand(SceneObject _interactable) { }

    /// <summary>Shows its card, its upgrades and its abilities, or brings them up to date.</summary>
    public void DisplayUI()
    {
        if (Card.OrNone() is { } card)
            card.ShowWithTree(user);
        else
            HUD.Instance.OrNone()?.abilityBar.OrNone()?.ShowEntityBar(user);
        EnableWorldCanvasInfo(true);
    }
}
