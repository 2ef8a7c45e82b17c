/// <summary>
/// What the player sees of a unit besides its figure: its name, its face, what floats over it and lies under it.
/// </summary>
public sealed partial class UIInfo : GameBehaviour, ISelectable
{
    /// <summary>Its name, as a term.</summary>
    [Term] public string displayName = "";

    /// <summary>Its portrait, if not that of its skin.</summary>
    public Sprite? profilePicture;

    /// <summary>The term that is shown when the pointer rests on it; none if empty.</summary>
    [Term] public string tooltip = "";

    /// <summary>The colours of its outline, for a unit that brings no outline of its own.</summary>
    public Colour hoverGlowColor = new(1, 1, 1, 0.4f), selectionGlowColor = new(1, 1, 1, 0.8f);

    /// <summary>How high its health floats above its feet.</summary>
    public float worldCanvasOffset = 1.35f;

    /// <summary>Its action points float over it.</summary>
    public bool displayAPCounter = true;

    /// <summary>Its health, its armour and its attacks float over it, each as far as its own switch says so.</summary>
    public bool displayStatsBar = true;

    /// <summary>Whether the unit's bar shows its health, its armour and its attacks.</summary>
    public bool displayHealth = true, displayArmour = true, displayAttackActions = true;

    /// <summary>Previews show what an attack would do to it.</summary>
    public bool displayDamagePreview = true;

    /// <summary>Hits on it show their damage.</summary>
    public bool damageTextOnHit = true;

    /// <summary>The player may select it.</summary>
    public bool canBeSelected = true;

    /// <summary>Its outline; left empty, the one on its object or a new one.</summary>
    public HighlighterController? highlight;

    [GameSave] SceneObject? overwatchTile;

    readonly Listening on = new();
    Entity user = null!;

    [GameSave] public bool CanBeSelected { get => canBeSelected; set => canBeSelected = value; }

    public Entity User => user;
    public string translatedName { get; private set; } = "";
    public bool isSelected { get; private set; }
    public LifeformUIParentWorldCanvas? uiParent { get; private set; }
    public GroupAttackUIMarker? groupAttackMarker { get; private set; }

    /// <summary>Lies under a unit that has an order for the group attack, unseen until somebody activates it.</summary>
    public SceneObject? GroupAttackTile { get; private set; }
    public SceneObject? OverwatchTile => overwatchTile;

    public Sprite? ProfilePicture => profilePicture ?? user.animationConfig.OrNone()?.ProfilePicture;

    public bool DisplayAnyUI => user.Alive() && IsInView && FogOfWarManager.SwarmerSeeTile(user.CurrentTile);
    public bool DisplayStatsBar => (DisplayHealth || DisplayArmour || DisplayAttackActions) && DisplayAnyUI;
    public bool DisplayAttackActions => displayStatsBar && displayAttackActions && DisplayAnyUI;
    public bool DisplayHealth => displayStatsBar && displayHealth;
    public bool DisplayArmour => displayStatsBar && displayArmour;

    bool IsHidden => user.hidingSpot.OrNone() is { isExiting: false };
    bool IsInView => user.IsAlive && !IsHidden && user.IsRendererVisible;

    static UnitCardTemplate? Card => HUD.Instance.OrNone()?.unitCard.OrNone();

    protected override void OnCreate()
    {
        base.OnCreate();
        user = Get<Entity>()!;
        TranslateName();
        highlight = highlight.OrNone() ?? Get<HighlighterController>().OrNone() ?? AddOutline();
    }

    HighlighterController AddOutline()
    {
        var outline = Object.Add<HighlighterController>();
        var isSeen = hoverGlowColor.A > 0 || canBeSelected && selectionGlowColor.A > 0;
        (outline.hoverColor, outline.selectionColor) = isSeen
            ? (hoverGlowColor, selectionGlowColor) : (Colour.Clear, Colour.Clear);
        return outline;
    }

    protected override void OnEnable() => LocaliseUtil.AddOnLocaliseEvent(TranslateName);
    protected override void OnDisable() => LocaliseUtil.RemoveOnLocaliseEvent(TranslateName);

    protected override void OnDestroy()
    {
        on.End();
        HideCurrentBubble();
    }

    /// <summary>
    /// Gives the unit its name in the player's language. It keeps the one that it got first, whatever the language becomes.
    /// </summary>
    public void TranslateName()
    {
        if (translatedName == "")
            translatedName = LocaliseUtil.TextOrTerm(displayName);
        if (isSelected)
            DisplayUI();
    }

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        if (DefaultPrefabs.Instance.OrNone() is { } templates)
            AddSigns(templates);
        if (tooltip != "")
            AddTooltip();
        if (user.faction == Faction.Human && !Get<AttackPreview>().Alive())
            Object.Add<AttackPreview>();
        SetUpColliders();

        var events = user.events;
        events.onDeathInternal.Add(OnDeath);
        events.onRevive.Add(OnRevive);
        events.onExile.Add(RemoveOverwatchTile);
        events.onActionFinish.Add((_, _) => OnSurroundingsChange());
        events.onFactionChange.Add((_, _) => ChangeAPCounterState(isSelected));
        events.onRendererVisible.Add(OnSightChange);
        events.onRendererInvisible.Add(OnSightChange);
        events.onEnterHidingSpot.Add(_ => EnableWorldCanvasInfo(false));
        events.onExitHidingSpot.Add(_ => OnSightChange());
        on.Change(user.ap.data, (_, _) => ShowPoints());
        on.FogChange(OnSurroundingsChange);
    }

    void AddTooltip()
    {
        var panel = Object.Add<Tooltip>();
        panel.getTooltip = () => $"{LocaliseUtil.LabelText(tooltip)}{Luck}".ParseFields(Object);
        // Above the damage that an attack promises.
        panel.offset = new(40, 70);
    }

    /// <summary>What no preview counts on: the end of a human's tip.</summary>
    string Luck => user.OrNone()?.HasLabel("Human") != true ? ""
        : Odds("units/crits", user.MainAttack.OrNone()?.Crit) + Odds("units/dodges", user.dodge);

    static string Odds(string term, int? percent) => percent > 0 ? $" {LocaliseUtil.GetTerm(term)}" : "";

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        EnableWorldCanvasInfo(!user.hidingSpot.Alive());
    }

    void OnDeath()
    {
        uiGO.OrNone()?.SetActive(false);
        EnableWorldCanvasInfo(false);
        if (FindInteractableObjects.Instance.OrNone() is { } taps && taps.Selectable == Object)
            taps.Deselect(Object);
        RemoveOverwatchTile();
        if (user.hidingSpot.Alive())
            (user.hidingSpot.Occupier, user.hidingSpot) = (null, null);
    }

    void OnRevive()
    {
        uiGO.OrNone()?.SetActive(true);
        EnableWorldCanvasInfo(true);
    }
}
