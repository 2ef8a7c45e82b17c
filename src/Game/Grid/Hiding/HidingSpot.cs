using Game.Actions;

namespace Game;

[Flags]
public enum HidingSpotType { Vent = 1, Locker = 2 }

/// <summary>A locker or the opening of a vent, in which one alien can hide.</summary>
[GameSave]
public sealed class HidingSpot : GameBehaviour, IInteractable, ISelectable
{
    const float enteringTime = 1.5f;

    /// <summary>Where the hidden unit is. A tile lies under this point, and under the external one.</summary>
    public Transform? internalPoint;

    /// <summary>
    /// The place in front of the spot. Units enter the way its forward axis points, and come out the other way.
    /// </summary>
    public Transform? externalPoint;

    /// <summary>A unit may be allowed into one kind only.</summary>
    public HidingSpotType hidingSpotType;

    /// <summary>Where the panel hangs, seen from the spot.</summary>
    public Vector3 worldUIOffset;

    /// <summary>A unit begins to go in.</summary>
    public readonly EventList<Entity> onEnter = new();

    /// <summary>The unit begins to come out.</summary>
    public readonly EventList<Entity> onExit = new();

    [GameSave] public Entity? occupier;

    Tile? internalTile, externalTile;

    public HidingSpotUI? ui { get; private set; }
    public Vent? vent { get; private set; }
    public bool isEntering { get; private set; }
    public bool isExiting { get; private set; }

    public Tile? InternalTile => internalTile.Alive() ? internalTile : internalTile = TileUnder(internalPoint);
    public Tile? ExternalTile => externalTile.Alive() ? externalTile : externalTile = TileUnder(externalPoint);

    /// <summary>Nobody sees it again, or comes there.</summary>
    public bool IsPurged => ExternalTile.OrNone()?.tileFOW.fowState == TileVisibilityState.Purge;

    /// <summary>Setting it brings the panel up to date.</summary>
    public Entity? Occupier
    {
        get => occupier;
        set
        {
            occupier = value;
            if (ui.Alive())
                ui.UpdateUI(value);
        }
    }

    /// <summary>The value of the hidden unit's parameter "HideType".</summary>
    public float HideType => hidingSpotType == HidingSpotType.Vent ? 1 : 0;

    static Tile? TileUnder(Transform? point) =>
        point.Alive() && Grid.Instance.Alive() ? Grid.Instance.GetGridObject<Tile>(point.Position) : null;

    protected override void OnCreate()
    {
        base.OnCreate();
        vent = Get<Vent>();
    }

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        if (Get<Tooltip>().OrNone() is { } tip)
            tip.getTooltip = () => LocaliseUtil.LabelText(Hindrance ?? tip.tooltip);
        if (DefaultPrefabs.Instance.OrNone()?.hidingUI.OrNone() is not { } template)
            return;
        var panel = template.Copy(Object);
        panel.Transform.Reset();
        panel.Transform.LocalPosition = worldUIOffset;
        ui = panel.Get<HidingSpotUI>();
        if (ui.Alive())
            ui.InitUI(this);
    }

    /// <summary>No room holds the tile inside, so nobody ever sees it: it is known as well as the one before it.</summary>
    void OnFogOfWarInit()
    {
        if (InternalTile.OrNone() is { tileFOW: var inside } && ExternalTile.OrNone() is { tileFOW: var outside })
            outside.onTileFOWUpdate.Add(() =>
            {
                inside.fowState = outside.fowState;
                inside.ApplyState();
            });
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (occupier.Alive() && ui.Alive())
            ui.UpdateUI(occupier);
        (internalTile, externalTile) = (TileUnder(internalPoint), TileUnder(externalPoint));
    }

    /// <summary>Takes the unit in, which is no longer to be seen when this ends.</summary>
    public IEnumerator Enter(Entity entity)
    {
        isEntering = true;
        Occupier = entity;
        entity.hidingSpot = this;
        // Whoever had selected the unit now has the spot.
        if (IsSelected(entity.Object))
            FindInteractableObjects.Instance.Select(Object);
        onEnter.Raise(entity);
        entity.events.onEnterHidingSpot.Raise(this);
        GlobalEventsManager.Instance.onHidingSpotEnter.Raise(this);
        try
        {
            yield return Wait.Seconds(enteringTime);
        }
        finally
        {
            isEntering = false;
        }
    }

    public void Exit(Entity entity)
    {
        isExiting = true;
        GlobalEventsManager.Instance.onHidingSpotExit.Raise(this);
        if (entity.animationConfig.Alive())
            entity.animationConfig.UpdateVisiblity();
        onExit.Raise(entity);
        entity.events.onExitHidingSpot.Raise(this);
        if (occupier.Alive() && IsSelected(Object))
            FindInteractableObjects.Instance.Select(occupier.Object);
        Occupier = null;
        entity.hidingSpot = null;
        isExiting = false;
    }

    static bool IsSelected(SceneObject thing) =>
        FindInteractableObjects.Instance.Alive() && FindInteractableObjects.Instance.Selectable == thing;

    /// <summary>The unit can come here on foot: from vent to vent leads the system, not the floor.</summary>
    public bool CanBeReachedByUnit(Entity entity) => !IsCrawledTo(entity) && IsAffordableFor(entity);

    public static int EntryCost =>
        DefaultActions.Instance.OrNone()?.enterHidingSpot.OrNone()?.Get<EnterHidingSpot>().OrNone()?.apCost ?? 0;

    /// <summary>The unit can walk here and still pay for entering.</summary>
    public bool IsAffordableFor(Entity entity) => entity.movement.FindOrderedWay(ExternalTile, EntryCost, []).Refusal is null;

    public void OnHoverEnter()
    {
        if (FindInteractableObjects.Instance.OrNone()?.Selectable.OrNone() is not { } selected)
            return;
        var unit = FindInteractableObjects.UnitOf(selected);
        if (unit.OrNone()?.commands.OrNone() is not { allowMoveCommands: true, isControllable: true })
        {
            SetCursor(false);
            return;
        }
        var order = PathPrediction.Instance.Show(unit, Object);
        if (order.Deed != EntityCommands.ActionType.None && CanBeReachedByUnit(unit!)
            && ExternalTile!.tileFOW.fowState is not (TileVisibilityState.Blackout or TileVisibilityState.Purge))
            SetCursor(order.IsPossible);
    }

    /// <summary>Why the unit can't come in here, once it stands before it: a term.</summary>
    public string? WhyClosedTo(Entity entity) =>
        occupier.Alive() ? "tips/hiding/taken"
        : entity.commands.OrNone()?.FitsInto(this) != true ? "tips/hiding/too_large"
        : entity.hidingSpot.Alive() ? "tips/hiding/come_out"
        : null;

    /// <summary>The unit is in a duct, and comes here by the ducts if at all.</summary>
    public bool IsCrawledTo(Entity entity) => vent.Alive() && entity.hidingSpot.OrNone()?.vent.Alive() == true;

    /// <summary>What keeps an alien from coming in with a further click: a term; none when nothing does.</summary>
    public string? Hindrance
    {
        get
        {
            if (FindInteractableObjects.SelectedUnit.OrNone() is not { } unit
                || unit.commands.OrNone() is not { isControllable: true })
                return occupier.Alive() ? "tips/hiding/taken" : null;
            return occupier == unit ? "tips/hiding/inside"
                : !IsCrawledTo(unit) || unit.isGroupAttacking ? Order.For(unit, Object).Refusal
                : occupier.Alive() ? "tips/hiding/taken"
                : !unit.hidingSpot!.vent!.connections.Exists(way => way.otherHidingSpot == this) ? "tips/hiding/no_duct"
                : unit.hidingSpot.vent.IsValidTransferTarget(vent!) ? null : "tips/hiding/too_far";
        }
    }

    static void SetCursor(bool canHide) => CursorManager.Instance.OrNone()?.SetToHideIcon(canHide);

    /// <summary>It is an opening, and the unit can come in.</summary>
    public bool DisplayVentCursor(Entity entity) => vent.Alive() && Order.For(entity, Object).IsPossible;

    public void OnHoverExit()
    {
        PathPrediction.HidePath();
        CursorManager.Instance.OrNone()?.SetBackToDefaultCursor();
    }

    public void OnClick() { }

    /// <summary>Never asked: an order for a group attack goes to the unit inside.</summary>
    public void OnGACommand(SceneObject _interactable) => throw new NotSupportedException("A hiding spot takes no group order.");

    /// <summary>What the player tells or does to the spot reaches the unit inside.</summary>
    public void OnCommand(SceneObject _target) => HandOn(nameof(OnCommand), _target);

    public void OnSelect()
    {
        // All that it has shown was meant for whoever was selected before.
        Get<Tooltip>().OrNone()?.HideTooltip();
        if (FindInteractableObjects.Instance.Interactable == Object)
            FindInteractableObjects.Instance.HoverEnter(Object);
        if (FogOfWarManager.SwarmerSeeTile(ExternalTile))
            HandOn(nameof(OnSelect));
    }

    public void OnDeselect() => HandOn(nameof(OnDeselect));

    void HandOn(string message, SceneObject? argument = null)
    {
        if (enabled && occupier.Alive())
            occupier.Object.Send(message, argument);
    }
}
