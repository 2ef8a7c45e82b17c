namespace Game;

/// <summary>Openings of the same system are joined.</summary>
public enum VentSystemIndex { One = 1, Two, Three, Four, Five, Six, Seven }

/// <summary>
/// Joins a hiding spot to the other openings of its system: the unit inside can crawl to any free one.
/// </summary>
public sealed class Vent : GameBehaviour, ISelectable, IInteractable
{
    /// <summary>Which openings it is joined to.</summary>
    public VentSystemIndex systemIndex = VentSystemIndex.One;

    /// <summary>One to each opening of the system, this one included.</summary>
    [GameSave] public List<VentConnection> connections = [];

    public static List<Vent> allVents { get; } = [];

    /// <summary>The ducts through which its ways are shown.</summary>
    public HashSet<PathNode> allConnectionNodes { get; } = [];

    public HidingSpot hidingSpot { get; private set; } = null!;
    public VentUI ventUI { get; private set; } = null!;
    public bool isSelected { get; private set; }

    Entity? Occupier => hidingSpot.occupier.OrNone();

    /// <summary>Action points for a move through the system, however far. No file in content/ changes this price.</summary>
    public static int CalculateVentAPCost() => 2;

    protected override void OnCreate()
    {
        base.OnCreate();
        ventUI = Get<VentUI>()!;
        hidingSpot = Get<HidingSpot>()!;
        allVents.Add(this);
        GlobalEventsManager.Instance.onStartTurn.Add(OnStartTurn);
    }

    protected override void OnDestroy()
    {
        allVents.Remove(this);
        GlobalEventsManager.Instance.onStartTurn.Remove(OnStartTurn);
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!enabled)
            return;
        if (connections.Count == 0)
            connections = Grid.Instance.GetAllGridObjectsWithComponent<Vent>(vent => vent.systemIndex == systemIndex)
                .ConvertAll(vent => new VentConnection { otherHidingSpot = vent.hidingSpot });
        foreach (var passing in new[] { hidingSpot.onEnter, hidingSpot.onExit })
            passing.Add(_ =>
            {
                FogOfWarManager.Instance.OrNone()?.DelayedRecalculate();
                ventUI.DisplayUI();
            });
        ventUI.InitUI();
    }

    void OnStartTurn(TurnManager.TurnType turn)
    {
        if (!enabled)
            return;
        if (Occupier.OrNone() is { } unit)
        {
            if (unit.vision.Alive())
                unit.vision.ForceUpdateVision();
            Run(ShowMoveArea());
        }
        FogOfWarManager.Instance.OrNone()?.DelayedRecalculate();
    }

    IEnumerator ShowMoveArea()
    {
        yield return null;
        Occupier.OrNone()?.commands.OrNone()?.UpdateMoveArea();
    }

    public bool IsValidTransferTarget(Vent target) => Occupier.OrNone() is { } unit && target != this
        && !target.hidingSpot.occupier.Alive() && !target.hidingSpot.IsPurged && unit.ap.data.Value >= CalculateVentAPCost();

    /// <summary>Moves the unit inside to the other end, if it can pay and that is free.</summary>
    public bool EnterTransferSystem(VentConnection? connection)
    {
        if (connection?.OtherVent.OrNone() is not { } end || !IsValidTransferTarget(end))
            return false;
        var (unit, other) = (Occupier!, end.hidingSpot);
        unit.ap.data.Subtract(CalculateVentAPCost());
        other.Occupier = unit;
        unit.hidingSpot = other;
        hidingSpot.Occupier = null;
        unit.Transform.Position = other.internalPoint!.Position;
        unit.UpdateGridObjects();
        if (unit.vision.Alive())
            unit.vision.ForceUpdateVision();
        FogOfWarManager.Instance.OrNone()?.Recalculate();
        GlobalEventsManager.Instance.onEntityMoveEnd.Raise(unit);
        return true;
    }

    /// <summary>Never asked: an order for a group attack goes to the unit inside.</summary>
    public void OnGACommand(SceneObject _interactable) => throw new NotSupportedException("A hiding spot takes no group order.");

    /// <summary>The player taps another opening while this one is selected.</summary>
    public void OnCommand(SceneObject _target)
    {
        if (!enabled || Occupier.OrNone() is not { } unit || unit.actions.OrNone()?.ActionInUse.Alive() == true
            || unit.turn != TurnManager.currentTurn || _target.Get<HidingSpot>().OrNone() is not { } other)
            return;
        if (EnterTransferSystem(connections.Find(connection => connection.otherHidingSpot == other)))
            FindInteractableObjects.Instance.Select(other.Object);
        else if (other.IsCrawledTo(unit))
            InfoNotificationManager.Explain(other.Hindrance);
    }

    public void OnSelect()
    {
        if (!enabled || TurnManager.currentTurn == TurnManager.TurnType.Human
            || !FogOfWarManager.SwarmerSeeTile(hidingSpot.ExternalTile))
            return;
        isSelected = true;
        ventUI.DisplayUI();
    }

    public void OnDeselect()
    {
        if (!enabled)
            return;
        isSelected = false;
        ventUI.HideUI();
    }

    public void OnHoverEnter() => ventUI.HoverEnterUI();
    public void OnHoverExit() => ventUI.HoverExitUI();
    public void OnClick() { }
}

/// <summary>The way from one opening to another.</summary>
[GameSave]
public sealed class VentConnection
{
    [GameSave] public HidingSpot? otherHidingSpot;

    public Vent? OtherVent => otherHidingSpot.OrNone()?.Get<Vent>();

    /// <summary>What shows the way; made when it is first shown.</summary>
    public List<SceneObject> pathUIElements { get; } = [];

    /// <summary>All pieces of the way wear it.</summary>
    public Material? look { get; set; }

    /// <summary>How much higher it lies than the first way, lest the two flicker.</summary>
    public float separation { get; set; }

    /// <summary>How far its stripes have run.</summary>
    public float pathFlowTime { get; set; }
}
