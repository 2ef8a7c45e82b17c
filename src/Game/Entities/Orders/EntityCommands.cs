using Game;
using Game.Abilities;
using Game.Actions;

/// <summary>Makes a player's tap into a command for its unit, if the unit may do that now.</summary>
public sealed class EntityCommands : Component, ISelectable
{
    public enum ActionType { None, Move, Attack, GroupAttack, EnterHidingSpot, ExitHidingSpot, OpenDoor }

    /// <summary>Part of the name of the ability that marks a target for the group attack.</summary>
    const string GroupAttackAbility = "abl_active_groupAttack";

    static readonly Colour areaColour = new(193 / 255f, 193 / 255f, 193 / 255f);
    static readonly Colour groupAttackColour = new(46 / 255f, 46 / 255f, 169 / 255f);

    /// <summary>The player may command it.</summary>
    public bool isControllable;

    /// <summary>It can be told to walk and to hide.</summary>
    public bool allowMoveCommands = true;

    /// <summary>It can be told to attack, alone or with the group.</summary>
    public bool allowAttackCommands = true;

    /// <summary>It can be told to hide.</summary>
    public bool allowInHidingSpots = true;

    /// <summary>The kinds into which it fits.</summary>
    public HidingSpotType validHidingSpots = HidingSpotType.Vent | HidingSpotType.Locker;

    // Saves know these by their own names.
    [GameSave] bool AllowMoveCommands { get => allowMoveCommands; set => allowMoveCommands = value; }
    [GameSave] bool AllowAttackCommands { get => allowAttackCommands; set => allowAttackCommands = value; }
    [GameSave] bool AllowInHidingSpots { get => allowInHidingSpots; set => allowInHidingSpots = value; }
    [GameSave] HidingSpotType ValidHidingSpots { get => validHidingSpots; set => validHidingSpots = value; }

    readonly Listening listening = new();
    Entity user = null!;
    Routine? command;

    /// <summary>Its abilities end after it, and tell of that while the tiles are going.</summary>
    bool isGone;

    /// <summary>The command under way: until it is over there is no other.</summary>
    public Routine? currentAction { get => command is { IsDone: false } ? command : null; set => command = value; }

    bool IsSelected => FindInteractableObjects.Instance.OrNone()?.Selectable.OrNone() is { } selected
        && (selected == Object || user.hidingSpot.Alive() && selected == user.hidingSpot.Object);

    protected override void OnCreate()
    {
        user = Get<Entity>()!;
        user.ap.data.onValueChanged.Add((_, _) => UpdateMoveArea());
        user.events.onAbilityActivate.Add((_, _, _) => UpdateMoveArea());
        user.events.onAbilityBegin.Add((_, _, _) => UpdateMoveArea());
        user.events.onAbilityFinish.Add((_, _, _) => UpdateMoveArea());
        user.events.onAbilityEffectBegin.Add((_, _, _) => UpdateMoveArea());
        user.events.onAbilityEffectEnd.Add((_, _, _) => UpdateMoveArea());
        user.events.onActionBegin.Add((_, _) => UpdateMoveArea());
        user.events.onActionFinish.Add((_, _) => UpdateMoveArea());
        user.events.onReachTile.Add((_, _) => UpdateMoveArea());
        user.events.onDeath.Add(UpdateMoveArea);
        user.events.onRevive.Add(UpdateMoveArea);
        user.events.onSelected.Add(UpdateMoveArea);
        user.events.onDeselected.Add(UpdateMoveArea);
        var news = GlobalEventsManager.Instance;
        listening.Add(news.onHidingSpotEntered, _ => UpdateMoveArea());
        listening.Add(news.onEntityReachedTile, (_, _, _) => UpdateMoveArea());
        listening.Add(news.onTileVisibilityChange, OnFogChanged);
    }

    protected override void OnDestroy()
    {
        isGone = true;
        listening.End();
    }

    /// <summary>A door that opens shows new ground without anybody taking a step.</summary>
    void OnFogChanged()
    {
        if (DisplayMoveArea)
            UpdateMoveArea();
    }

    public ActionType GetAttemptedActionType(SceneObject? _target)
    {
        if (!_target.Alive())
            return ActionType.None;
        var isHiding = user.hidingSpot.Alive();
        return _target.Get<Tile>().Alive() ? isHiding ? ActionType.ExitHidingSpot : ActionType.Move
            : _target.Get<HidingSpot>().Alive() ? ActionType.EnterHidingSpot
            : _target.Get<Door>().Alive() ? ActionType.OpenDoor
            : !_target.Above<Entity>().Alive() ? ActionType.None
            // The key that has just switched the mode off marks nobody: the unit would be alone in it.
            : !isHiding && user.isGroupAttacking && PlayerBindings.GroupAttackSetupReleased && Lesson.AllowsGroupAttack
                ? ActionType.GroupAttack
            : ActionType.Attack;
    }

    public bool CanUseActionType(ActionType _actionType, SceneObject? _target) =>
        _target.Alive() && IsFree && Order.For(user, _actionType, _target).IsPossible;

    /// <summary>Neither the unit nor anybody else is busy.</summary>
    bool IsFree => IsIdle && !TurnManager.IsSomeoneDoingSomething && user.abilities.OrNone() is not { HasAbilityInUse: true };

    bool IsIdle => currentAction == null
        && !(user.actions.OrNone() is { } actions
            && (actions.IsActionActive(DefaultActions.Instance.enterHidingSpot)
                || actions.IsActionActive(DefaultActions.Instance.exitHidingSpot)));

    Ability? MarkingAbility => user.abilities.OrNone()?.GetFirstAbilityInstance(GroupAttackAbility);

    public bool FitsInto(HidingSpot spot) => allowInHidingSpots && validHidingSpots.HasFlag(spot.hidingSpotType);

    /// <summary>Why the unit may do no such thing, whatever it is about: a term.</summary>
    internal string? WhyForbidden(ActionType deed)
    {
        var actions = DefaultActions.Instance;
        var (allows, action) = deed switch
        {
            ActionType.Move => (allowMoveCommands && !CutsceneManager.IsCutsceneActive, actions.move),
            ActionType.EnterHidingSpot => (allowMoveCommands, actions.enterHidingSpot),
            ActionType.ExitHidingSpot => (true, actions.exitHidingSpot),
            ActionType.GroupAttack => (allowAttackCommands && MarkingAbility.Alive(), actions.attack),
            ActionType.Attack => (allowAttackCommands, actions.attack),
            _ => (true, null),
        };
        return !allows || action.Alive() && DisableUnitActionPassiveEffect.IsActionDisabled(user, action) ? "ui/battle/forbidden" : null;
    }

    /// <summary>The player sees somebody there whom the unit would strike.</summary>
    internal bool IsPrey(SceneObject target) =>
        target.Above<Entity>().OrNone() is { IsAlive: true, IsRendererVisible: true } enemy && enemy != user
        && !Attack.Spares(user, enemy);

    public bool AttackChecks(SceneObject _target) =>
        IsPrey(_target) && WhyForbidden(ActionType.Attack) is null && !user.movement.IsHidingSpotExitObstructed;

    public bool CanReachHidingSpot(HidingSpot _spot) => !_spot.occupier.Alive() && _spot.IsAffordableFor(user);

    public void OnCommand(SceneObject _target)
    {
        var type = GetAttemptedActionType(_target);
        if (type == ActionType.Attack)
            TutorialEvents.onKill.Raise(_target);
        Log.Info($"{user} *** {TurnManager.IsSomeoneDoingSomething}");
        if (Accept(type, _target) is { } order)
        {
            CarryOut(order);
            UpdateMoveArea();
        }
        // With a controller one can't tap elsewhere first.
        else if (PlayerBindings.IsController && _target.Get<Entity>().Alive())
        {
            FindInteractableObjects.Instance.Select(_target);
        }
    }

    /// <summary>None when the unit can't do it, and then the player knows why.</summary>
    Order? Accept(ActionType type, SceneObject target)
    {
        var order = Order.For(user, type, target);
        if (order.IsPossible && IsFree)
            return order;
        order.Explain();
        return null;
    }

    public void DoActionType(ActionType _actionType, SceneObject _target) =>
        CarryOut(Order.For(user, _actionType, _target) with { Deed = _actionType });

    void CarryOut(Order order)
    {
        var actions = DefaultActions.Instance;
        switch (order.Deed)
        {
            case ActionType.Move when order.Way.Count > 0:
                Start(actions.move, order.Way);
                break;
            case ActionType.Attack:
                Start(actions.attack, order.Target);
                break;
            case ActionType.GroupAttack:
                MarkForGroupAttack(order.Target);
                break;
            case ActionType.EnterHidingSpot:
                Start(actions.enterHidingSpot, order.Target);
                break;
            case ActionType.ExitHidingSpot:
                Start(actions.exitHidingSpot, order.Way);
                break;
            case ActionType.OpenDoor when user.unit.Alive() && order.Target.Get<Door>().OrNone() is { } door:
                user.unit.OpenDoor(door);
                break;
        }
    }

    void MarkForGroupAttack(SceneObject target)
    {
        if (MarkingAbility.OrNone() is not { } ability || user.MainAttack.OrNone() is not { } attack)
            return;
        // A second tap takes the mark away.
        if (attack.groupAttackTarget.Alive() && attack.groupAttackTarget == target.Above<Entity>())
            ability.Cancel();
        else
            ability.OnActivate([new(target, TargetType.PickTarget), new(user.Object, TargetType.User)]);
    }

    void Start(SceneObject? action, object target)
    {
        if (!user.actions.Alive())
            return;
        Log.Info($"Command Target: {target}");
        currentAction = Run(user.actions.DoAction(action, target, overrideGA: false));
    }

    public void OnGACommand(SceneObject _interactable)
    {
        Log.Info($"GA command {_interactable}");
        DoGAActions(GetAttemptedActionType(_interactable), _interactable);
    }

    /// <summary>Gives the unit an order for the group attack: only a walk or an attack can be ordered ahead.</summary>
    public void DoGAActions(ActionType _actionType, SceneObject _target)
    {
        if (Accept(_actionType, _target) is not { } order)
            return;
        if (_actionType == ActionType.Attack)
            TutorialEvents.onGAKillCommand.Raise();
        CarryOut(order);
    }

    /// <summary>Prepares an order for the group attack on behalf of an ability, which is still in use as it asks.</summary>
    public void QueueActions(SceneObject _target)
    {
        var type = GetAttemptedActionType(_target);
        // The key by which the target was marked still counts as let go.
        if (type == ActionType.GroupAttack)
            type = ActionType.Attack;
        if (IsIdle && type is ActionType.Move or ActionType.Attack
            && Order.For(user, type, _target) is { IsPossible: true } order)
            CarryOut(order);
    }

    // The move area follows the unit's own events.
    public void OnSelect() { }
    public void OnDeselect() { }

    /// <summary>Shows or hides where the unit can go, as things stand.</summary>
    public void UpdateMoveArea() => DisplayMoveArea = !isGone && IsSelected && isControllable && allowMoveCommands
        && !user.movement.exitingHiding && !user.movement.IsMoving && !user.movement.IsImmobilized
        && !user.movement.IsHidingSpotExitObstructed && user.abilities.OrNone() is not { HasAbilityInUse: true };

    /// <summary>The player sees where the unit can go.</summary>
    public bool DisplayMoveArea
    {
        get => TileHighlightPlayer.Instance.OrNone() is { isMoveAreaActive: true } highlight
            && highlight.moveAreaOrigin == user.Transform;
        set
        {
            if (!TileHighlightPlayer.Instance.Alive())
                return;
            if (!value)
                TileHighlightPlayer.Instance.SetMoveArea(user.Transform, null, Colour.White);
            else if (user.MovementTile.OrNone() is { } tile)
                TileHighlightPlayer.Instance.SetMoveArea(user.Transform, FindMoveArea(tile.pathNode),
                    user.isGroupAttacking ? groupAttackColour : areaColour);
            UpdatePredictionPath();
        }
    }

    List<PathNode> FindMoveArea(PathNode from)
    {
        var area = user.movement.GetMoveAreaNodes(from, StepRule.Ordered(user.ap.data.Value));
        // Its own tile alone is nowhere to go; the tile before its hiding spot is.
        if (area.Count == 1 && !user.hidingSpot.Alive())
            area.Clear();
        return area;
    }

    /// <summary>Shows what the unit would do about what the pointer rests on, while it could go.</summary>
    public void UpdatePredictionPath()
    {
        if (FindInteractableObjects.Instance.OrNone() is not { } pointer || !PathPrediction.Instance.Alive())
            return;
        if (!pointer.Selectable.Alive() || pointer.Interactable.Alive() && IsSelected && !DisplayMoveArea)
            PathPrediction.HidePath();
        else if (pointer.Interactable.OrNone() is { } pointed && IsSelected)
            PathPrediction.Instance.Show(user, pointed);
    }
}
