namespace Game;

[Flags]
public enum HidingSpotType { Vent = 1, Locker = 2 }

/// <summary>A locker or the opening of a vent, in which one alien can hide.</summary>
[GameSave]
public sealed class HidingSpot : GameBehaviour, IInteractable, ISelectable
{
    /// <summary>Where the hidden unit is. A tile lies under this point and under the next.</summary>
    public Transform? internalPoint;

    /// <summary>The place in front, from which units enter; its forward axis points away.</summary>
    public Transform? externalPoint;
    public HidingSpotType hidingSpotType;

    /// <summary>Where the panel hangs, seen from the spot.</summary>
    public Vector3 worldUIOffset;

    public readonly EventList<Entity> onEnter = new();
    public readonly EventList<Entity> onExit = new();

    [GameSave] public Entity? occupier;

    public HidingSpotUI? ui { get; private set; }
    public Vent? vent { get; private set; }
    public bool isEntering { get; private set; }
    public bool isExiting { get; private set; }

    public Tile? InternalTile => throw new NotImplementedException();
    public Tile? ExternalTile => throw new NotImplementedException();

    /// <summary>Setting it brings the panel up to date.</summary>
    public Entity? Occupier { get => occupier; set => throw new NotImplementedException(); }

    /// <summary>The value of the hidden unit's parameter "HideType".</summary>
    public float HideType => hidingSpotType == HidingSpotType.Vent ? 1 : 0;

    public IEnumerator Enter(Entity _entity) => throw new NotImplementedException();
    public void Exit(Entity _entity) => throw new NotImplementedException();

    /// <summary>The unit can walk here and still pay for entering.</summary>
    public bool CanBeReachedByUnit(Entity _entity) => throw new NotImplementedException();

    public void OnHoverEnter() => throw new NotImplementedException();
    public void OnHoverExit() => throw new NotImplementedException();
    public void OnClick() { }

    public void OnGACommand(SceneObject _interactable) => throw new NotSupportedException();
    public void OnCommand(SceneObject _target) => throw new NotImplementedException();
    public void OnSelect() => throw new NotImplementedException();
    public void OnDeselect() => throw new NotImplementedException();
}
