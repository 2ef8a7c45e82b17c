using Game;

/// <summary>Makes a player's tap into a command for its unit, if the unit may do that now.</summary>
public sealed class EntityCommands : Component, ISelectable
{
    public enum ActionType { None, Move, Attack, GroupAttack, EnterHidingSpot, ExitHidingSpot, OpenDoor }

    /// <summary>The player may command it.</summary>
    public bool isControllable;

    /// <summary>Walking and hiding.</summary>
    public bool allowMoveCommands = true;
    public bool allowAttackCommands = true;
    public bool allowInHidingSpots = true;
    public HidingSpotType validHidingSpots = HidingSpotType.Vent | HidingSpotType.Locker;

    // Saves know these by their own names.
    [GameSave] bool AllowMoveCommands { get => allowMoveCommands; set => allowMoveCommands = value; }
    [GameSave] bool AllowAttackCommands { get => allowAttackCommands; set => allowAttackCommands = value; }
    [GameSave] bool AllowInHidingSpots { get => allowInHidingSpots; set => allowInHidingSpots = value; }
    [GameSave] HidingSpotType ValidHidingSpots { get => validHidingSpots; set => validHidingSpots = value; }

    /// <summary>The command under way: until it is over there is no other.</summary>
    public Routine? currentAction { get; set; }

    public ActionType GetAttemptedActionType(SceneObject? _target) => throw new NotImplementedException();
    public bool CanUseActionType(ActionType _actionType, SceneObject? _target) => throw new NotImplementedException();
    public bool CanReachHidingSpot(HidingSpot _spot) => throw new NotImplementedException();
    public void DoActionType(ActionType _actionType, SceneObject _target) => throw new NotImplementedException();

    /// <summary>Prepares an order for the group attack, as if the player had tapped the target.</summary>
    public void QueueActions(SceneObject _target) => throw new NotImplementedException();

    /// <summary>The player sees where the unit can go.</summary>
    public bool DisplayMoveArea => throw new NotImplementedException();

    /// <summary>Shows or hides where the unit can go, as things stand.</summary>
    public void UpdateMoveArea() => throw new NotImplementedException();

    public void OnCommand(SceneObject _target) => throw new NotImplementedException();
    public void OnGACommand(SceneObject _interactable) => throw new NotImplementedException();

    // The move area follows the unit's own events.
    public void OnSelect() { }
    public void OnDeselect() { }
}
