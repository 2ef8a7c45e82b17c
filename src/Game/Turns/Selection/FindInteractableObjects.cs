using Game;
using ZORV_HORDE.Environment;
using ZORV_HORDE.Waves;

namespace Tarnwick;

/// <summary>
/// Makes taps on the world into hovering, selecting and commands: the first tap on something points at it, the second
/// confirms. It sits on a camera.
/// </summary>
public sealed class FindInteractableObjects : Component
{
    const float reach = 100;

    /// <summary>Game seconds from one tap that hit something to the next.</summary>
    const float pause = 0.25f;

    /// <summary>Real seconds from aiming to the end of a click, for a quick player.</summary>
    const float aimTime = 0.4f;

    /// <summary>How far a resting hand lets the pointer stray, as a share of the screen's height.</summary>
    const float tremor = 0.006f;

    /// <summary>Up to this height, in metres, a wall is taken for the floor before it, and not for what it hides.</summary>
    const float wallFoot = 0.5f;

    /// <summary>The names of the layers that a tap can hit.</summary>
    public List<string> mask = ["UI", "Units"];

    /// <summary>The names of the layers on which it looks for something to tap.</summary>
    public List<string> uiMask = ["UI", "Units"];

    /// <summary>Taps count; off while a screen or a lesson wants none.</summary>
    public bool allowInteract = true;

    /// <summary>Something was clicked; abilities find their targets by it.</summary>
    public readonly EventList<SceneObject> onObjectClick = new();

    /// <summary>Told after every click, also on nothing.</summary>
    public readonly EventList onClick = new();

    Camera? cam;
    double tapNext = double.NegativeInfinity;
    bool isTapped, isRefused;

    /// <summary>What the player aims at, since when, and until when he means it even if the view glides on under his pointer.</summary>
    Ray aim;
    Vector2 aimedPixel;
    double aimStart, aimEnd = double.NegativeInfinity;

    /// <summary>What he saw there when he last pressed. He still means it when it has swayed away a little.</summary>
    SceneObject? aimed;

    /// <summary>What the latest tap found. One on mere scenery leaves it as it was.</summary>
    SceneObject? newInteractable;

    /// <summary>None where the world can't be tapped.</summary>
    public static FindInteractableObjects Instance { get; private set; } = null!;

    /// <summary>The two masks as they hold now: aiming at tiles swaps them for a while.</summary>
    public (int Hit, int Tap) ActiveLayers
    {
        get;
        set => (field, aimed) = (value, null);
    }

    /// <summary>What is selected.</summary>
    public SceneObject? Selectable { get; private set; }

    /// <summary>What the pointer rests on.</summary>
    public SceneObject? Interactable { get; private set; }

    /// <summary>A tap has shown an order, and the next one would give it.</summary>
    public bool IsOrderShown => SelectedUnit.OrNone() is { } unit && unit.commands.OrNone() is { } commands && Interactable.OrNone() is { } pointed
        && (commands.CanUseActionType(commands.GetAttemptedActionType(pointed), pointed)
            || pointed.Get<HidingSpot>().OrNone() is { Hindrance: null } opening && opening.IsCrawledTo(unit));

    /// <summary>The pointer is still on what it was rested on: a tap would mean that.</summary>
    public bool IsOnInteractable => Interactable.Alive() && !Interface.IsPointerOver && IsPointedAt(Aimed);

    /// <summary>Where the pointer's ray meets the floor; the origin when it doesn't.</summary>
    public Vector3 MouseFloorPosition =>
        Camera.Main.OrNone()?.RayAt(Input.Pointer) is { } ray
        && Physics.Ray(ray.From, ray.Direction, out var hit, reach, Layers.Mask("Floor")) ? hit.Point : Vector3.Zero;

    protected override void OnCreate()
    {
        Instance = this;
        cam = Get<Camera>();
        ActiveLayers = (Layers.Mask([.. mask]), Layers.Mask([.. uiMask]));
    }

    protected override void OnEnable()
    {
        Input.WhenTapped.Add(Remember);
        GlobalEventsManager.Instance.onStartTurn.Add(PointAtNothing);
        GlobalEventsManager.Instance.onCanvasMoveClick.Add(MoveOnSelectionCanvas);
    }

    protected override void OnDisable()
    {
        Input.WhenTapped.Remove(Remember);
        GlobalEventsManager.Instance.onStartTurn.Remove(PointAtNothing);
        GlobalEventsManager.Instance.onCanvasMoveClick.Remove(MoveOnSelectionCanvas);
    }

    void Remember(Vector2 at) => (isTapped, isRefused) = (true, false);
    void PointAtNothing(TurnManager.TurnType turn) => ResetSelections();

    public void Select(SceneObject? selectable)
    {
        Deselect(Selectable);
        Selectable = selectable = SpotOr(selectable);
        Tell<ISelectable>(selectable, static part => part.OnSelect());
        GlobalEventsManager.Instance.onSelect.Raise(selectable);
    }

    /// <summary>A hiding spot stands for the unit inside: only through it does a vent show its ways.</summary>
    static SceneObject? SpotOr(SceneObject? thing) =>
        thing.OrNone()?.Get<Entity>().OrNone()?.hidingSpot.OrNone() is { isExiting: false } spot ? spot.Object : thing;

    /// <summary>Ends the selection, whatever was selected.</summary>
    public void Deselect(SceneObject? selectable)
    {
        if (!selectable.Alive())
            return;
        var selected = Selectable;
        Selectable = null;
        if (selected != selectable)
            Tell<ISelectable>(selected, static part => part.OnDeselect());
        Tell<ISelectable>(selectable, static part => part.OnDeselect());
    }

    public void DeselecAll()
    {
        foreach (var alien in LifeformManager.Instance.AlienEntities.Living())
            Deselect(alien.Object);
    }

    /// <summary>Treats an object as selected beside the real selection.</summary>
    public void OnSelectManual(SceneObject selectable)
    {
        Tell<ISelectable>(selectable, static part => part.OnSelect());
        GlobalEventsManager.Instance.onSelect.Raise(selectable);
    }

    public void Command(SceneObject? commanded, SceneObject interactable)
    {
        Tell<ISelectable>(commanded, selectable => selectable.OnCommand(interactable));
    }

    public void GACommand(SceneObject? commanded, SceneObject interactable)
    {
        Tell<ISelectable>(commanded, selectable => selectable.OnGACommand(interactable));
    }

    public void Click(SceneObject? interactable)
    {
        if (interactable.Alive())
        {
            Tell<IInteractable>(interactable, static part => part.OnClick());
            onObjectClick.Raise(interactable);
        }
        onClick.Raise();
    }

    public void HoverEnter(SceneObject? interactable)
    {
        HoverExit(Interactable);
        if (!interactable.Alive())
            return;
        if (interactable.Get<Tile>().OrNone() is { } tile)
            TutorialEvents.onTileHover.Raise(tile);
        TutorialEvents.onHover.Raise(interactable);
        Interactable = interactable;
        Tell<IInteractable>(interactable, static part => part.OnHoverEnter());
    }

    public void HoverExit(SceneObject? interactable)
    {
        Interactable = null;
        Tell<IInteractable>(interactable, static part => part.OnHoverExit());
    }

    /// <summary>The pointer rests on nothing; what is selected stays so.</summary>
    public void ResetSelections()
    {
        newInteractable = null;
        HoverEnter(null);
    }

    public void ResetTaps() => isTapped = false;
    public void AllowInteractions(bool allow) => allowInteract = allow;

    static void Tell<T>(SceneObject? thing, Action<T> news) where T : class
    {
        if (!thing.Alive())
            return;
        using var listeners = new Borrowed<T>();
        for (var i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i] is T listener)
                listeners.Items.Add(listener);
        listeners.Items.ForEach(news);
    }

    protected override void OnStep()
    {
        TakeAim();
        if (Input.PointerPressed)
            aimed = Aimed;
        ProcessInteractionInput();
    }

    /// <summary>From the press on, a click means what the player saw under the pointer, though the view glides on.</summary>
    void TakeAim()
    {
        if (!Input.PointerPressed && (Input.PointerHeld || isTapped))
            return;
        var hasMoved = Vector2.Distance(Input.Pointer, aimedPixel) > (AwaitsSecondTap ? Screen.Height * tremor : 0);
        if (!cam.Alive() || !hasMoved && !HasMovedView && (AwaitsSecondTap || Time.RealNow < aimEnd))
            return;
        (aimedPixel, aimed) = (Input.Pointer, null);
        // A pointer that keys steer goes with the view.
        aim = Input.LastDevice is Device.Mouse or Device.Touch ? cam.RayAtSeen(aimedPixel) : cam.RayAt(aimedPixel);
        if (hasMoved)
            (aimStart, aimEnd) = (Time.RealNow, Time.RealNow + aimTime);
    }

    SceneObject? Aimed => aimed.OrNone() is { Active: true } seen ? seen : Under(aim);

    /// <summary>The player has moved the view himself since he took aim: now he means what he sees.</summary>
    bool HasMovedView => LookAtPointInputCam.Instance.OrNone()?.LastMove > aimStart;

    /// <summary>Something is pointed at: a further tap means it, however long the player reads what it shows.</summary>
    bool AwaitsSecondTap => Interactable.Alive() && Interactable != Selectable;

    void ProcessInteractionInput()
    {
        if (!isTapped)
            return;
        // What a lesson refused may become right while the pointer stays; elsewhere it was never meant.
        if (!AreTapsHeard || isRefused && Input.PointerMove != Vector2.Zero)
            ResetTaps();
        else if (FindCandidate())
        {
            isRefused = !Lesson.AllowsTapOn(newInteractable);
            if (!isRefused)
                Tap();
        }
    }

    bool AreTapsHeard => allowInteract && Moment.Cover >= Cover.Screen && !Interface.IsPointerOver && !Interface.Selected.Alive();

    /// <summary>False while the tap still has to wait its turn.</summary>
    bool FindCandidate()
    {
        if (Aimed.OrNone() is not { } hit)
        {
            newInteractable = null;
            return true;
        }
        if (Time.Now <= tapNext)
            return false;
        tapNext = Time.Now + pause;
        if (!Layers.Holds(ActiveLayers.Tap, hit.Layer))
            return true;
        if (Tappable(hit).OrNone() is { } found)
            newInteractable = found.Get<HidingSpot>().OrNone() is { IsPurged: true } ? null : SpotOr(found.Object);
        if (!isRefused)
            hit.Parent.OrNone()?.Get<OnClickTutTrigger>().OrNone()?.TriggerEvent(Selectable);
        return true;
    }

    static Component? Tappable(SceneObject? part) =>
        (part.OrNone()?.Above<IInteractable>() ?? (object?)part.OrNone()?.Above<ISelectable>()) as Component;

    /// <summary>
    /// What takes a tap: the unit that is drawn there, or just beside; else another thing that is drawn there, however far the boxes of
    /// others reach, or the place that a sign there tells of. Where none is, the floor; but a unit still takes the taps on its own tile.
    /// What the selected unit is pointed at already keeps the second one, which gives the order.
    /// </summary>
    public SceneObject? Under(Ray aim)
    {
        var thing = StepBefore(ThingUnder(aim)).OrNone() ?? FloorSign.PlaceUnder(aim).OrNone();
        if (thing.OrNone()?.Above<Entity>().Alive() == true)
            return thing;
        var boxes = Physics.RayAll(aim.From, aim.Direction, reach, ActiveLayers.Hit).ConvertAll(static hit => hit.Object);
        var found = thing.OrNone() ?? FloorUnder(aim, boxes);
        return Selectable.Alive() && IsPointedAt(found) || !boxes.Exists(IsOther) ? found : UnitBeside(aim).OrNone() ?? found;
    }

    /// <summary>A door is opened from the tile before it, and stands for that until the selected unit has gone there.</summary>
    static SceneObject? StepBefore(SceneObject? thing) =>
        thing.OrNone()?.Above<Door>().OrNone() is { } door && SelectedUnit.OrNone() is { commands: { DisplayMoveArea: true } } unit
        && door.NextStepFor(unit).OrNone() is { } step ? step.Object : thing;

    static SceneObject? FloorUnder(Ray aim, List<SceneObject> boxes)
    {
        if ((FloorBeforeWall(aim).OrNone() ?? boxes.ConvertAll(static box => box.Get<Tile>()).Living().FirstOrDefault()).OrNone() is not { } floor)
            return boxes.FirstOrDefault();
        return boxes.Find(box => box.Above<Entity>().OrNone()?.CurrentTiles.Contains(floor) == true).OrNone() ?? floor.Object;
    }

    /// <summary>Whose figure a hand has missed by a hair: some are thin, and all have gaps. The nearer unit is found first.</summary>
    SceneObject? UnitBeside(Ray aim)
    {
        var (eye, farthest) = (cam!.Transform, tremor * cam.HeightSeen(1));
        for (var i = 0; i < 16; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 8);
            var aside = (i < 8 ? farthest / 2 : farthest) * (cosine * eye.Right + sine * eye.Up);
            if (ThingUnder(aim with { Direction = Maths.Normalise(aim.Direction + aside) }).OrNone() is { } thing && IsOther(thing))
                return thing;
        }
        return null;
    }

    /// <summary>Who is selected leaves the taps beside him to where he is to go.</summary>
    bool IsOther(SceneObject box) => box.Above<Entity>().OrNone() is { } unit && SpotOr(unit.Object) != Selectable;

    bool IsPointedAt(SceneObject? part) => Interactable.Alive() && SpotOr(Tappable(part).OrNone()?.Object) == Interactable;

    static Tile? FloorBeforeWall(Ray aim) =>
        Physics.Ray(aim.From, aim.Direction, out var wall, reach, Layers.Mask("Vision", "LowVision")) && wall.Point.Y is > 0 and < wallFoot
            ? Grid.Instance.OrNone()?.GetGridObject<Tile>(wall.Point - 0.1f * aim.Direction)
            : null;

    SceneObject? ThingUnder(Ray aim)
    {
        // Open doors have sunk into the floor, but a locker's plate lies level with it.
        var toFloor = aim.AtHeight(-0.02f) is { } floor ? Vector3.Distance(aim.From, floor) : reach;
        SceneObject? door = null;
        foreach (var drawn in Renderer.Under(aim, toFloor, drawn => BoxOf(drawn).Alive()))
        {
            var box = BoxOf(drawn)!;
            // Whoever is seen through a door is meant, but not the one that is to open it.
            if (drawn.Above<Entity>().OrNone() is { } unit)
                return door.Alive() && unit.Object == Selectable ? door : box;
            if (!drawn.Above<Door>().Alive())
                return door.OrNone() ?? box;
            door = door.OrNone() ?? box;
        }
        return door;
    }

    /// <summary>What takes the taps on something drawn. Piles leave them to their tile, and a machine to a marked one before it.</summary>
    SceneObject? BoxOf(Renderer drawn)
    {
        if (drawn.Above<PathRemoveConnections>().OrNone()?.Get<GridObject>().OrNone()?.GetGridObjectWithComponentInFront<Tile>(1).OrNone() is { } front
            && FloorSign.TakesTapsFor(front))
            return front.Object;
        if (drawn is not MeshRenderer && drawn.Object.Layer != Layers.Find("UIWorld")
            || Tappable(drawn.Object).OrNone() is not { } thing || thing is Tile)
            return null;
        return thing.Get<Entity>().OrNone() is { } unit && unit.HasLabel("Pile") ? unit.CurrentTile.OrNone()?.Object
            : thing.AllBelow<Collider>().Find(box => box.IsActiveAndEnabled && Layers.Holds(ActiveLayers.Hit, box.Object.Layer)).OrNone()?.Object;
    }

    void Tap()
    {
        TutorialEvents.onTutObjectSelected.Raise(newInteractable);
        ResetTaps();
        var isSecond = newInteractable.Alive() && newInteractable == Interactable;
        // A click often makes the view glide, and a quick second click is still meant for what the first was on.
        (aimStart, aimEnd) = (Time.RealNow, Time.RealNow + aimTime);
        if (newInteractable != Interactable)
            HoverEnter(newInteractable);
        if (!Interactable.Alive())
            return;
        if (Interactable.Get<ISelectable>().Alive())
        {
            // Whoever taps once on a unit that the game has selected for him wants to have it, and so does who aims with it.
            if (Interactable == Selectable && isSecond && !AbilityUse.IsPicking)
                Deselect(Selectable);
            else if (Interactable != Selectable && AllowSelection(Interactable) && IsOwnOrAlone(Interactable)
                && Interactable.GetAll<ISelectableCondition>().TrueForAll(condition => condition.AllowSelection()))
                Select(Interactable);
        }
        if (Interactable.Alive() && !AbilityUse.IsPicking)
            ShowUnlockCost(Interactable);
        if (isSecond && Interactable.Alive())
            Confirm(Interactable);
    }

    void Confirm(SceneObject hovered)
    {
        if (hovered.Get<Tile>().OrNone() is { } tile)
            TutorialEvents.onTileSelect.Raise(tile);
        if (TurnManager.IsSomeoneDoingSomething)
        {
            if (SelectedUnit.OrNone() is { commands.isControllable: true })
                InfoNotificationManager.Explain(TurnManager.WhyNotYet);
            Click(hovered);
        }
        else if (Selectable.Alive())
        {
            var unit = SelectedUnit;
            if (!unit.Alive())
                Click(hovered);
            else if (!unit.isGroupAttacking)
                Command(Selectable, hovered);
            else
            {
                // A hiding spot takes no such orders itself.
                GACommand(unit.Object, hovered);
                return;
            }
        }
        ResetSelections();
    }

    /// <summary>The thing itself if it is a unit; for a hiding spot the unit inside, which is commanded through the spot.</summary>
    public static Entity? UnitOf(SceneObject? thing) =>
        thing.OrNone()?.Get<Entity>().OrNone() ?? thing.OrNone()?.Get<HidingSpot>().OrNone()?.occupier.OrNone();

    /// <summary>The unit that is selected, itself or by the hiding spot that it is in.</summary>
    public static Entity? SelectedUnit => UnitOf(Instance.OrNone()?.Selectable);

    static bool AllowSelection(SceneObject thing) =>
        !AbilityUse.IsPicking
        && (UnitOf(thing).OrNone() is not { } unit
            || TurnManager.IsPlayersTurn && unit.uiInfo.OrNone() is not { canBeSelected: false });

    /// <summary>
    /// The player selects his own units by a tap, and others only while nothing is selected: else the tap is an order about them.
    /// </summary>
    bool IsOwnOrAlone(SceneObject thing)
    {
        var own = TurnManager.currentTurn == TurnManager.TurnType.Human ? Faction.Human : Faction.Alien;
        return UnitOf(thing).OrNone() is { faction: Faction.Alien or Faction.Human } unit
            && (unit.faction == own || !Selectable.Alive());
    }

    /// <summary>Tells the price of the map's next part, at a tile where waves still come in, or at the locked door behind it.</summary>
    static void ShowUnlockCost(SceneObject pointed)
    {
        if (pointed.Get<Tile>().OrNone() is { IsUnlockMapTile: true } tile)
            ShowAt(tile.Transform.Position, [tile]);
        else if (pointed.Get<Door>().OrNone() is { isLocked: true } door)
            ShowAt(door.DoorMiddle, door.sideA.Concat(door.sideB).Living());

        static void ShowAt(Vector3 place, IEnumerable<Component> doorsteps)
        {
            if (WaveManager.Instance.OrNone()?.spawns.Living().Exists(spawn => doorsteps.Any(step =>
                    Vector3.DistanceSquared(spawn.Transform.Position, step.Transform.Position) < 0.1f)) == true)
                HUD.Instance.OrNone()?.doorUnlockCostPreview.OrNone()?.ShowUnlockCost(
                    EnvironmentManager.Instance!.GetUnlockSectionCost(), place);
        }
    }

    /// <summary>The player said yes to a move that the game asked about.</summary>
    void MoveOnSelectionCanvas()
    {
        if (TurnManager.IsSomeoneDoingSomething)
            return;
        if (Selectable.Alive() && Interactable.Alive())
        {
            if (SelectedUnit.OrNone() is not { } unit
                || UnitOf(Interactable).OrNone() is { } friend && unit.IsMyFriend(friend)
                    && unit.abilities.OrNone() is { HasAbilityInUse: false })
                return;
            Command(Selectable, Interactable);
        }
        ResetSelections();
    }
}
