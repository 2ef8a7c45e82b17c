namespace Game;

/// <summary>Openings of the same system are joined.</summary>
public enum VentSystemIndex { One = 1, Two, Three, Four, Five, Six, Seven }

/// <summary>
/// Joins a hiding spot to the other openings of its system: the unit inside can crawl to any free one.
/// </summary>
public sealed class Vent : GameBehaviour, ISelectable, IInteractable
{
    public VentSystemIndex systemIndex = VentSystemIndex.One;

    /// <summary>One to each opening of the system, this one included.</summary>
    [GameSave] public List<VentConnection> connections = [];

    public static List<Vent> allVents { get; } = [];

    public HidingSpot hidingSpot { get; private set; } = null!;
    public VentUI ventUI { get; private set; } = null!;
    public bool isSelected { get; private set; }

    /// <summary>Action points for a move through the system, however far.</summary>
    public static int CalculateVentAPCost() => 2;

    public bool IsValidTransferTarget(Vent target) => throw new NotImplementedException();

    /// <summary>Moves the unit inside to the other end, if it can pay and that is free.</summary>
    public bool EnterTransferSystem(VentConnection connection) => throw new NotImplementedException();

    public void OnGACommand(SceneObject _interactable) => throw new NotSupportedException();
    public void OnCommand(SceneObject _target) => throw new NotImplementedException();
    public void OnSelect() => throw new NotImplementedException();
    public void OnDeselect() => throw new NotImplementedException();

    public void OnHoverEnter() => throw new NotImplementedException();
    public void OnHoverExit() => throw new NotImplementedException();
    public void OnClick() { }
}

/// <summary>The way from one opening to another.</summary>
[GameSave]
public sealed class VentConnection
{
    [GameSave] public HidingSpot? otherHidingSpot;

    public Vent? OtherVent => otherHidingSpot.OrNone()?.Get<Vent>();
}
