using Game.Abilities;
using Tarnwick.Saving;
using UI.General;

/// <summary>
/// The battle's loop: the aliens' turn, which is the player's, then the humans', until somebody has won.
/// </summary>
public sealed partial class TurnManager : Component
{
    public enum TurnType { None, Human, Alien, Any }

    // For one look of the camera at something, in seconds.
    const float cameraPatience = 20;

    /// <summary>Rounds in a row in which the announcer kept silent.</summary>
    [GameSave] public int turnsWithoutPA;

    /// <summary>How long the button must be held to end the turn, in seconds.</summary>
    public float endtime = 1.5f;

    /// <summary>Shown while the button is held.</summary>
    public FadeInOutCanvasGroup? endTurnBanner;

    /// <summary>Fills while the button is held.</summary>
    public Picture? endTurnProgressFill;

    bool buttonPressed;
    float cameraTime;

    /// <summary>Whose turn it is.</summary>
    public static TurnType currentTurn { get; private set; }

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static TurnManager Instance { get; private set; } = null!;

    /// <summary>Turns of either side, with the one that is under way.</summary>
    public int turnCount { get; private set; } = 1;

    /// <summary>Rounds that are over. A save is made in the player's turn, so this is enough to count on from there.</summary>
    [GameSave] public int turnsPassed { get => (turnCount - 1) / 2; set => turnCount = 2 * value + 1; }

    /// <summary>Turns of the player, with the one of this round.</summary>
    public int playerTurnsTaken => turnsPassed + 1;

    /// <summary>The units whose turn it is, in the order in which they act.</summary>
    public List<Entity> levelEntities { get; private set; } = [];

    /// <summary>The unit that is being played by the computer.</summary>
    public Entity? currentEntity { get; private set; }
    [GameSave] public Entity? lastSelectedEnt { get; private set; }

    /// <summary>Something was done since the battle was opened.</summary>
    public bool isPlayed { get; private set; }

    /// <summary>The turn goes on until the player ends it.</summary>
    public bool waitsForPlayer { get; private set; }

    public static bool IsPlayersTurn => currentTurn == TurnType.Alien;

    public static bool IsValidTurn(TurnType turn) =>
        turn == currentTurn || turn == TurnType.Any && currentTurn != TurnType.None;

    /// <summary>Before the first turn, and where none are played: only in their turn can players select a unit.</summary>
    internal static void GiveTurnToPlayer() => currentTurn = TurnType.Alien;

    /// <summary>The camera shows something. One that never arrives doesn't hold up the battle for long.</summary>
    bool IsCameraBusy => FocusPointCam.Instance.OrNone() is { IsOverriding: true } && cameraTime < cameraPatience;

    protected override void OnCreate()
    {
        Instance = this;
        GiveTurnToPlayer();
        InitialisationManager.Instance.onGameStartEvery.Add(Init);
        GlobalEventsManager.Instance.onPAMessageSuccess.Add(ResetPACounter);
        GlobalEventsManager.Instance.onSelect.Add(OnSelectEntity);
        GlobalEventsManager.Instance.onStartTurn.Add(ShowCursor);
        // Upgrades and items work at once, and keep nobody busy.
        GlobalEventsManager.Instance.onAbilityGained.Add((_, _, _) => isPlayed = true);
    }

    protected override void OnStep()
    {
        if (FocusPointCam.Instance.OrNone() is not { IsOverriding: true })
            cameraTime = 0;
        else if (cameraTime < cameraPatience && (cameraTime += Time.PatientStep) >= cameraPatience)
            Log.Warning($"Gave up waiting for the camera after {cameraPatience} s.");
        isPlayed |= !InitialisationManager.initialising && (!IsPlayersTurn || IsSomeoneDoingSomething);
        HoldButton();
    }

    void Init() => Run(TurnLoop());

    IEnumerator TurnLoop()
    {
        while (!GameStateManager.IsOver)
        {
            // A saved battle goes on in the middle of the player's turn.
            if (LoadLevelManager.loadingFromSlot)
                levelEntities = UnitsOf(TurnType.Alien);
            else
                yield return Run(StartTurn(TurnType.Alien));
            yield return WaitForPlayer();
            yield return Run(EndTurn(TurnType.Alien));
            Log.Info("[TurnManager] Alien Turn Ended");
            if (GameStateManager.IsOver)
                break;

            turnCount++;
            Log.Info("[TurnManager] Human Start Turn");
            yield return Run(StartTurn(TurnType.Human));
            if (Reactions.Instance.ShouldHandleReactions)
                yield return Reactions.Instance.HandleReactions();
            yield return Run(EndTurn(TurnType.Human));

            turnCount++;
            PACheck();
            buttonPressed = false;
            yield return null;
        }
    }

    IEnumerator WaitForPlayer()
    {
        waitsForPlayer = true;
        if (!FindInteractableObjects.Instance.Selectable.Alive() && !Lesson.IsToCome)
            SelectSomebody();
        // What comes up while somebody reacts is his to wait for: begun here, it would go on beside him.
        while (!buttonPressed)
            yield return Reactions.Instance.active.Count == 0 && Reactions.Instance.ShouldHandleReactions ? LetReact() : null;
        waitsForPlayer = buttonPressed = false;
        FindInteractableObjects.Instance.Deselect(FindInteractableObjects.Instance.Selectable);
    }

    /// <summary>Whatever is due reacts, and at least a frame passes.</summary>
    static IEnumerator LetReact()
    {
        var frame = Time.Frame;
        if (Reactions.Instance.ShouldHandleReactions)
            yield return Reactions.Instance.HandleReactions();
        if (Time.Frame == frame)
            yield return null;
    }

    IEnumerator StartTurn(TurnType turnType)
    {
        currentTurn = turnType;
        levelEntities = UnitsOf(turnType);
        yield return Run(EffectInstanceManager.Instance.OnTurnStart(turnType));
        GlobalEventsManager.Instance.onStartTurn.Raise(turnType);
        // Who comes with the turn is there before anybody reacts, also where the camera has nothing to show.
        while (IsCameraBusy || LifeformManager.Instance.AllEntities.Exists(static unit => unit.Alive() && unit.IsArriving))
            yield return null;
        foreach (var entity in levelEntities)
            if (entity.Alive())
                entity.OnTurnStart();
        if (PauseMenuButton.pmb.OrNone() is { } pauseButton)
            pauseButton.UpdateVisibility();
        else
            Log.Warning("Pause Menu is Currently Disabled So Chilax");

        if (IsPlayersTurn && !CutsceneManager.IsAnyDue)
            Reselect(LastSelected);
        while (IsCameraBusy)
            yield return null;
        if (Reactions.Instance.ShouldHandleReactions)
            yield return Reactions.Instance.HandleReactions();
        if (turnType == TurnType.Alien && LifeformManager.Instance.Matriarch.OrNone() is { IsAlive: true })
            yield return SaveAtRest();
        yield return DoEntityTurns();
    }

    SceneObject? LastSelected => TakesOrders(lastSelectedEnt) ? lastSelectedEnt!.Object : null;

    static bool TakesOrders(Entity? unit) => unit.OrNone() is { IsAlive: true, commands.isControllable: true };

    static List<Entity> UnitsOf(TurnType side) => [.. LifeformManager.Instance.AllEntities
        .Where(entity => entity.Alive() && entity.Object.Active && !entity.isExiled && entity.turn == side)
        .OrderBy(entity => entity.turnPriority)];

    /// <summary>Nobody waits for the save itself.</summary>
    static IEnumerator SaveAtRest()
    {
        yield return null;
        while (IsSomeoneDoingSomething)
            yield return LetReact();
        yield return null;
        SaveManager.SaveGame().Forget();
        yield return null;
    }

    IEnumerator DoEntityTurns()
    {
        yield return null;
        while (CutsceneManager.IsAnyDue || IsCameraBusy)
            yield return LetReact();
        foreach (var entity in levelEntities)
        {
            currentEntity = entity;
            if (entity.Alive() && entity.Object.ActiveSelf)
                yield return DoEntityTurn(entity);
            if (Reactions.Instance.ShouldHandleReactions)
                yield return Reactions.Instance.HandleReactions();
            if (GameStateManager.IsOver)
                break;
        }
        currentEntity = null;
    }

    IEnumerator DoEntityTurn(Entity entity)
    {
        var ai = entity.Below<EntityAI>();
        while (entity.Alive() && entity.tutorialPause)
            yield return null;
        if (!ai.Alive())
            yield break;
        // The turn runs on this component: a unit that is switched off in its turn must still come to the end of it.
        var turn = Run(ai.DoTurn(entity));
        while (ai.Alive() && !turn.IsDone)
            yield return null;
        turn.Stop();
        if (ai.Alive())
            entity.OnTurnEnd();
    }

    IEnumerator EndTurn(TurnType turnType)
    {
        while (Reactions.Instance.active.Count > 0)
            yield return null;
        GlobalEventsManager.Instance.onEndTurn.Raise(turnType);
        TutorialEvents.onEndTurn.Raise(turnType);
        // Units that the computer plays have ended theirs already.
        if (turnType == TurnType.Alien)
            foreach (var entity in levelEntities)
                if (entity.Alive())
                    entity.OnTurnEnd();
        while (turnType == TurnType.Human && InGameMenu.IsMenuActive)
            yield return null;
    }

    /// <summary>Selects the object, and brings the camera there, unless it is well in view.</summary>
    public void Reselect(SceneObject? selectable)
    {
        FindInteractableObjects.Instance.Select(selectable);
        if (selectable.Alive() && CycleUnitsCam.Instance.OrNone() is { } camera && !CameraControlBase.KeepsStillFor(selectable.Transform))
            camera.PanCameraToPointTime(selectable.Transform.Position, camera.startTurnCycleTime);
    }

    /// <summary>
    /// A turn, and a loaded battle, begins with somebody to give orders to: whoever had the last, or the Matriarch. A view that
    /// isn't on its way to him stays as the battle opens.
    /// </summary>
    void SelectSomebody()
    {
        var chosen = LastSelected.OrNone()
            ?? (LifeformManager.Instance.Matriarch.OrNone() is { IsAlive: true } matriarch ? matriarch.Object : null);
        if (!chosen.Alive())
            return;
        var isAtRest = CycleUnitsCam.Instance.OrNone() is { IsOverriding: false };
        FindInteractableObjects.Instance.Select(chosen);
        if (isAtRest)
            CycleUnitsCam.Instance.PanCameraToPointTime(LookAtPointCam.Instance.LookAtPoint, time: 0);
    }

    void OnSelectEntity(SceneObject? selected)
    {
        // The player may have a look at a guard, and still wants his alien back.
        if (FindInteractableObjects.UnitOf(selected) is var unit && TakesOrders(unit))
            lastSelectedEnt = unit;
    }

    static void ShowCursor(TurnType turn)
    {
        if (PlayerBindings.IsController)
            TarnwickCursor.DisplayControllerCursor(IsPlayersTurn);
    }

    /// <summary>The announcer greets after the first round, and speaks up when it was quiet for long.</summary>
    void PACheck()
    {
        var bus = GlobalEventsManager.Instance;
        if (turnsPassed == 1)
            bus.onPAEventTrigger.Raise(DialogueSystem.TriggerEvents.OpeningMessage2, 100);
        if (turnsWithoutPA > 7)
            bus.onPAEventTrigger.Raise(DialogueSystem.TriggerEvents.MiscMessage, 50);
        if (DialogueSystem.Instance.OrNone() is not { } dialogue)
            return;
        if (dialogue.noPAThisRound)
            turnsWithoutPA++;
        dialogue.noPAThisRound = true;
    }

    void ResetPACounter()
    {
        turnsWithoutPA = 0;
        if (DialogueSystem.Instance.Alive())
            DialogueSystem.Instance.noPAThisRound = false;
    }
}
