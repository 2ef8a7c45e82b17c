using Game.Abilities;
using Game.Actions;

/// <summary>Lets the player give all aliens their orders first and carry them out at once.</summary>
public sealed class GroupAttack : Component
{
    /// <summary>Units that have set off and are not yet ready to strike.</summary>
    List<Entity> gathering = [];

    /// <summary>Doors that stood open when the group set off. Blows were promised through them.</summary>
    List<Door> openDoors = [];
    readonly Listening listening = new();
    bool hasHiddenSwitch;

    /// <summary>Over somebody stands what the orders take from him.</summary>
    bool hasTotals;

    /// <summary>Given to a unit to take its order back.</summary>
    public Ability? cancelGAAbility;

    /// <summary>Given to a unit that has an order.</summary>
    public Ability? GAState;

    /// <summary>Seen while an order waits.</summary>
    public SceneObject? executionButton;

    /// <summary>Hidden while an order waits.</summary>
    public EndTurnButton? endTurnButton;

    /// <summary>Switches the group mode on and off.</summary>
    public Toggle? groupAttackToggle;

    /// <summary>Fades the switch while there is no group.</summary>
    public CanvasGroup? groupAttackToggleCanvasGroup;

    /// <summary>The group mode goes on or off for a unit.</summary>
    public readonly EventList<bool, Entity> onGroupAttack = new();

    /// <summary>An order has been prepared or taken back. Once all have set off, that changes nothing for them any more.</summary>
    public readonly EventList onOrdersChange = new();

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static GroupAttack Instance { get; private set; } = null!;

    /// <summary>The group mode is on.</summary>
    public bool globalGroupAttack { get; private set; }

    /// <summary>Units that an ability strengthens for the attack; that ability sees to the list.</summary>
    public List<Entity> buffedEntities { get; } = [];

    /// <summary>Units with an order, the first one first.</summary>
    public List<Entity> commandedEntities { get; } = [];

    static List<Entity> Aliens => LifeformManager.Instance.AlienCharacterEntities.FindAll(alien => alien.IsAlive);

    /// <summary>Somebody still walks, or turns to his target: strikes wait for it.</summary>
    public bool AreEntitiesMoving => commandedEntities.Exists(IsMoving) || gathering.Exists(IsOnItsWay);

    /// <summary>Somebody has yet to come out of a hiding place, or to walk on from there.</summary>
    public bool IsSomeoneComingOut => gathering.Exists(static unit => IsOnItsWay(unit) && unit.movement.StepsDone < 0);

    static bool IsOnItsWay(Entity unit) =>
        unit.OrNone() is { IsAlive: true, Object.Active: true } && unit.actions.OrNone() is { IsCarryingOutOrder: true };

    /// <summary>An order waits to be carried out.</summary>
    public bool IsSomeOneGroupAttacking => Aliens.Exists(HasOrderPrepared);

    /// <summary>Those who will set off, with their ways. Nobody strikes before the last has come.</summary>
    public static List<(Entity Unit, List<Tile> Way)> Comers(Entity? besides = null) => [.. (Instance.OrNone()?.Ordered ?? [])
        .Where(unit => unit != besides && unit.actions!.action is not Attack { IsVain: true })
        .Select(static unit => (unit, unit.actions!.action!.Way.ToList()))];

    /// <summary>Another was ordered to strike before the unit.</summary>
    public bool HasCompany(Entity unit) =>
        Ordered.Find(static one => one.actions!.action is Attack) is var first && first.Alive() && first != unit;

    /// <summary>Those whose orders wait, the first one first.</summary>
    List<Entity> Ordered => commandedEntities.Living().FindAll(HasOrderPrepared);

    /// <summary>Those who have yet to get an order.</summary>
    public List<Entity> Waiting => Aliens.FindAll(static unit => unit.isGroupAttacking && !HasOrderPrepared(unit));

    public bool NeedsOpen(Door door) => openDoors.Contains(door);

    static bool IsMoving(Entity unit) => unit.Alive() && unit.IsAlive && unit.actions.OrNone()?.action.OrNone() is MoveAction;

    static bool HasOrderPrepared(Entity unit) =>
        unit.isGroupAttacking && unit.actions.OrNone() is { IsOrderPrepared: true };

    protected override void OnCreate() => Instance = this;

    protected override void OnEnable()
    {
        var events = GlobalEventsManager.Instance;
        listening.Add(events.onEntitySpawned, Join);
        listening.Add(events.onEntityTransformed, TakeOver);
        listening.Add(events.onEntityDeath, Leave);
        listening.Add(events.onStartTurn, OnStartTurn);
        listening.Add(events.onActionFinish, UpdateGroupAttackUI);
        listening.GameStart(TakeUpMode);
        if (groupAttackToggle.OrNone() is { } toggle)
            listening.Add(toggle.OnChange, ToggleGroupAttack);
        UpdateGroupAttackUI();
    }

    /// <summary>What an ability changes counts for the plan, too. The pulse is made by the screen.</summary>
    protected override void OnFirstStep() => listening.Add(BattlePulse.Instance.OnActivity, RecountPlan);

    protected override void OnDisable() => listening.End();

    /// <summary>A save knows it by the units.</summary>
    void TakeUpMode()
    {
        if (groupAttackToggle.OrNone() is { } toggle && Aliens.Exists(alien => alien.isGroupAttacking))
            toggle.IsOn = true;
        UpdateGroupAttackUI();
    }

    void Join(Entity unit)
    {
        if (!IsAlien(unit))
            return;
        unit.isGroupAttacking = globalGroupAttack;
        UpdateGroupAttackUI();
    }

    void TakeOver(Entity old, Entity heir)
    {
        Join(heir);
        if (!HasOrderPrepared(old))
            return;
        Withdraw(old);
        // The new unit got the old one's buffs, and stands ready as if the order were its own.
        CancelEntityGA(heir);
    }

    void Leave(Entity unit)
    {
        if (!IsAlien(unit))
            return;
        Withdraw(unit);
        UpdateGroupAttackUI();
    }

    static bool IsAlien(Entity unit) => unit.faction == Faction.Alien && unit.labels.Contains("Alien");

    /// <summary>Takes back an order that waits. One that is being carried out goes on.</summary>
    public static void Withdraw(Entity unit)
    {
        if (unit.actions.OrNone() is { IsOrderPrepared: true } actions)
            actions.action!.Withdraw();
    }

    void OnStartTurn(TurnManager.TurnType turn) => UpdateGroupAttackUI();

    public void AddCommandedEntity(Entity entity)
    {
        if (!commandedEntities.Contains(entity))
            commandedEntities.Add(entity);
    }

    public void RemoveCommandedEntity(Entity entity) => commandedEntities.Remove(entity);
    public void AddGAState(Entity entity) => entity.abilities.OrNone()?.AddAbility(GAState);

    /// <summary>Ends the stance that the unit took for its order. Without an order it may lie in wait, and stays as it is.</summary>
    public void CancelEntityGA(Entity entity)
    {
        if (entity.abilities.OrNone()?.HasAbility(GAState) == true)
            entity.abilities!.AddAbility(cancelGAAbility);
    }

    /// <summary>The first unit has marked the second, and can still attack it.</summary>
    public static bool ValidConnection(Entity? marker, Entity? marked) =>
        marker.OrNone() is { IsAlive: true } && marked.OrNone() is { IsAlive: true }
        && marker!.MainAttack.OrNone() is { } attack && attack.groupAttackTarget == marked
        && Attack.CanAttack(marker, attack, marked, marked!.Transform.Position);

    public void ToggleGroupAttack(bool on)
    {
        globalGroupAttack = on;
        foreach (var alien in LifeformManager.Instance.AlienCharacterEntities)
        {
            alien.isGroupAttacking = on;
            if (!on)
                Withdraw(alien);
            onGroupAttack.Raise(on, alien);
        }
        if (!on)
            commandedEntities.Clear();
        if (CursorManager.Instance.OrNone()?.mostRecentAttackPreview.OrNone() is { } preview)
            preview.OnHoverExit();
        if (FindInteractableObjects.Instance.OrNone() is { } pointer)
        {
            pointer.ResetSelections();
            pointer.Select(pointer.Selectable);
            // A unit that is chosen draws the view to itself, but the player has just looked for a target.
            if (CycleUnitsCam.Instance.OrNone() is { IsGivingBack: false } view)
                view.PanCameraToPointTime(view.lookAtPointCam.LookAtPoint, time: 0);
        }
        UpdateGroupAttackUI();
    }

    /// <summary>All who have an order carry it out side by side.</summary>
    public void StartGroupAttack()
    {
        executionButton.OrNone()?.SetActive(false);
        HideSwitch(true);
        // Units leave the list of the commanded while they act.
        var ordered = Ordered;
        gathering = [.. ordered];
        openDoors = Door.doors.Living().FindAll(static door => !door.IsShut);
        foreach (var unit in ordered)
        {
            unit.movement.StepsDone = unit.hidingSpot.Alive() ? -1 : 0;
            unit.actions!.Run(unit.actions.OnActionExecute());
        }
        CancelGroupAttack();
    }

    /// <summary>The unit faces its target, and only waits for the others.</summary>
    public void ReportReady(Entity entity) => gathering.Remove(entity);

    /// <summary>Takes back all orders that wait; the mode stays on.</summary>
    public void CancelGroupAttack()
    {
        foreach (var alien in LifeformManager.Instance.AlienCharacterEntities)
            if (alien.isGroupAttacking)
            {
                Withdraw(alien);
                CancelEntityGA(alien);
            }
        commandedEntities.Clear();
        UpdateGroupAttackUI();
        // The places that the orders had taken are free again.
        FindInteractableObjects.SelectedUnit.OrNone()?.commands.OrNone()?.UpdateMoveArea();
    }

    public void UpdateGroupAttackUI()
    {
        var aliens = Aliens;
        if (hasHiddenSwitch && !aliens.Exists(alien => alien.actions.OrNone() is { HasOrder: true }))
        {
            HideSwitch(false);
            var doors = openDoors;
            openDoors = [];
            doors.Living().FindAll(static door => !door.IsHeldOpen(null)).ForEach(static door => door.Close());
        }
        if (!hasHiddenSwitch)
            onOrdersChange.Raise();
        RecountPlan();
        var isPrepared = IsSomeOneGroupAttacking;
        executionButton.OrNone()?.SetActive(isPrepared);
        if (endTurnButton.Alive())
            endTurnButton.InGroupAttack(isPrepared);
        if (!groupAttackToggle.Alive())
            return;
        // With a single alien left, the player must still be able to switch the mode off.
        var canSwitch = globalGroupAttack || aliens.Count > 1;
        if (Lesson.AllowsGroupAttack)
            groupAttackToggle.Interactable = canSwitch && TurnManager.currentTurn != TurnManager.TurnType.Human;
        if (groupAttackToggleCanvasGroup.Alive())
            groupAttackToggleCanvasGroup.Alpha = canSwitch ? 1 : 0.1f;
    }

    static void RecountPlan() => PathPrediction.Instance.OrNone()?.RecountPlan();

    /// <summary>
    /// Writes over each victim what all orders take from it. Each new order changes that for all, already while it is only pointed at: a
    /// victim that will see one unit come loses less to every other. So does an ability that turns or alarms him.
    /// </summary>
    /// <param name="comer">Whose way is pointed at, if any is. Its own order would be replaced, and doesn't count.</param>
    public void ShowTotals(Entity? comer, List<Tile>? way)
    {
        // The pointer asks in nearly each frame, and mostly nobody has an order.
        if (commandedEntities.Count == 0 && !hasTotals)
            return;
        var comers = Comers(besides: comer);
        var orders = comers.ConvertAll(static one => one.Unit.actions!.action).OfType<Attack>().ToLookup(static order => order.Marked);
        hasTotals = orders.Count > 0;
        if (comer.Alive() && way is not null)
            comers.Add((comer, way));
        foreach (var unit in LifeformManager.Instance.AllEntities.Living())
            if (unit.uiInfo.OrNone()?.groupAttackMarker.OrNone() is { } marker)
            {
                marker.EnableMarkerUI(orders.Contains(unit));
                if (!orders.Contains(unit))
                    continue;
                var (isNoticed, gaze) = Onlooker.Expect(unit, comers);
                var total = Total(unit, isNoticed, gaze);
                marker.SetDamageText($"{total}");
                marker.surpriseSign.SetActive(total > Total(unit, isNoticed: true, gaze));
            }

        int Total(Entity unit, bool isNoticed, Vector3? gaze) =>
            orders[unit].Sum(order => AttackPreview.Damage(order.user!, unit, order.EndTile!.Transform.Position, isNoticed, gaze));
    }

    void HideSwitch(bool hide)
    {
        hasHiddenSwitch = hide;
        groupAttackToggle.OrNone()?.Object.SetActive(!hide);
    }
}
