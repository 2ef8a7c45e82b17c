using Game;
using Tarnwick;

/// <summary>Watches the impatient player: whatever he does, the battle comes to rest in a state that makes sense.</summary>
sealed class Referee
{
    const int deedsInABurst = 6;

    /// <summary>Seconds for the longest thing that can be under way, and so many more for each unit.</summary>
    const float patience = 70, patienceForEach = 5;

    /// <summary>More than pools, remains and the marks of all tiles add to a battle.</summary>
    const int mostNewObjects = 800;

    readonly List<string> faults = [];

    static SceneObject? Selected => FindInteractableObjects.Instance.Selectable.OrNone();

    static IEnumerable<string> Usable =>
        Scenes.All<Control>().Where(control => control.IsUsable).Select(control => control.Object.Path());

    static bool IsAtRest => TurnManager.Instance.OrNone() is { waitsForPlayer: true } && !TimeManager.Instance.paused
        && GameStateManager.Instance.currentGameState == GameState.InProgress && !TurnManager.IsSomeoneDoingSomething;

    public void Watch(TestRun run, int seed, string level, int bursts)
    {
        // How long that took is up to the machine.
        Chance.Seed(seed);
        var player = new ImpatientPlayer(seed, level);
        int? firstObjects = null;
        for (var burst = 0; burst < bursts; burst++)
        {
            for (var deed = 0; deed < deedsInABurst; deed++)
                player.Act();
            // Figures and the camera need a while longer, which he seldom gives them.
            var isLong = burst % 4 == 0;
            if (ComeToRest(player, seconds: isLong ? 3 : 0.4f))
                Check(isLong, firstObjects ??= CountObjects());
            else
                faults.Add($"The battle doesn't come to rest; the pointer is over {Interface.At(Input.Pointer).Path()}. "
                    + $"On the screen: {string.Join(", ", Usable)}. Busy in the {TurnManager.currentTurn}s' turn: "
                    + string.Join(", ", LifeformManager.Instance.AllEntities.Where(TurnManager.IsEntityDoingSomething)));
            faults.AddRange(run.TakeErrors());
            Assert.True(faults.Count == 0, string.Join('\n', [.. faults, .. player.Diary.TakeLast(60)]));
        }
    }

    static bool ComeToRest(ImpatientPlayer player, float seconds)
    {
        var (start, lastBusy) = (Time.RealNow, Time.RealNow);
        while (Time.RealNow < lastBusy + seconds && HasTime())
        {
            var wasAtRest = IsAtRest;
            player.Return();
            if (!wasAtRest || !IsAtRest)
                lastBusy = Time.RealNow;
        }
        return HasTime();

        // Who asks for units between two levels makes a list of them that the next level would lose.
        bool HasTime() => lastBusy < start + patience
            + (TurnManager.Instance.Alive() ? patienceForEach * ImpatientPlayer.Units.Count : 0);
    }

    /// <summary>Without the waves' units, who are meant to grow in number.</summary>
    static int CountObjects() => Scenes.All<Transform>(inactive: true).Count
        - (ZORV_HORDE.Waves.WaveManager.Instance.OrNone()?.AllBelow<Transform>(inactive: true).Count ?? 0);

    void Check(bool isSettled, int firstObjects)
    {
        foreach (var unit in ImpatientPlayer.Units)
        {
            CheckPlace(unit);
            CheckCommands(unit);
            if (isSettled)
                CheckFigure(unit);
        }
        foreach (var spot in Scenes.All<HidingSpot>())
        {
            Expect(!spot.occupier.Alive() || spot.occupier.hidingSpot == spot, $"{spot} is taken by one who isn't in it.");
            Expect(spot.vent.OrNone() is not { isSelected: true } || Selected == spot.Object, $"{spot} looks selected.");
        }
        CheckScreen();
        Expect(!Door.doors.Exists(door => door.state == Door.DoorState.Opening), "A door is stuck.");
        Expect(!isSettled || !TrackingCam.Instance.IsOverriding, "The camera doesn't let go.");
        Expect(CountObjects() < firstObjects + mostNewObjects, "Objects pile up.");
    }

    void CheckPlace(Entity unit)
    {
        var (place, tile) = (unit.Transform.Position, unit.CurrentTile!);
        Expect(Vector3.Distance(place, tile.Transform.Position) < 0.01f, $"{unit} stands between tiles, at {place}.");
        Expect(!tile.pathNode.IsObstructedByEntity(unit), $"{unit} shares its tile, at {place}.");
        Expect(unit.hidingSpot.OrNone() is { } spot ? spot.occupier == unit && spot.InternalTile == tile : tile.InRoom,
            $"{unit} is neither hidden nor in a room, at {place}.");
    }

    void CheckCommands(Entity unit)
    {
        var hasOrder = unit.actions!.HasOrder;
        Expect(hasOrder == GroupAttack.Instance.commandedEntities.Contains(unit), $"The group has lost track of {unit}.");
        Expect(!hasOrder || unit.isGroupAttacking && unit.turn == TurnManager.currentTurn, $"{unit} has a stray order.");
        Expect(hasOrder || !unit.actions.action.Alive() && unit.commands!.currentAction == null
            && !unit.movement.exitingHiding, $"{unit} still holds on to what it did.");
        Expect(Selected.Alive() && (Selected == unit.Object || Selected == unit.hidingSpot.OrNone()?.Object)
            || !unit.uiInfo!.isSelected && !unit.commands!.DisplayMoveArea, $"{unit} looks selected.");
    }

    void CheckFigure(Entity unit)
    {
        var figure = unit.AniController!;
        var pose = figure.AnimatorComponent!.StateOf().Name;
        var fitting = unit.hidingSpot.Alive() ? "Hidden" : unit.actions!.HasOrder ? "Crouch" : "Idle";
        Expect(pose == fitting || pose is "OnGuard" or "Work" or "Pastime" || pose == "Crouch" && IsLyingInWait(unit),
            $"{unit} stays in {pose}, for {fitting}.");
        Expect(figure.Transform.LocalPosition.Length() < 0.01f, $"{unit} has left its figure behind.");
    }

    static bool IsLyingInWait(Entity unit) => unit.abilities!.HasAbilityInstance("Waiting");

    void CheckScreen()
    {
        var (group, hud) = (GroupAttack.Instance, HUD.Instance!);
        var hasOrders = group.IsSomeOneGroupAttacking;
        Expect(group.executionButton!.Active == hasOrders && group.endTurnButton!.Object.Active != hasOrders
            && group.groupAttackToggle!.Object.Active, "The buttons don't fit the orders.");
        var isPointing = FindInteractableObjects.Instance.Interactable.Alive();
        Expect(isPointing || TarnwickCursor.Instance!.Look == CursorManager.Instance!.defaultCursor,
            "The pointer still promises something.");
        if (Selected.Alive())
            return;
        Expect(!hud.unitCard!.Object.Active, "A card is left.");
        Expect(!Scenes.All<MeshRenderer>().Exists(piece => piece.Material.Pattern == Pattern.Flow), "Ducts are left.");
        // An order keeps its marks, and the last one its preview.
        if (hasOrders)
            return;
        Expect(Scenes.All<TileEffects>().TrueForAll(mark => mark.Get<Tile>().Alive()), "Pieces of a path are left.");
        Expect(isPointing || !hud.damagePreview!.uiParent!.Active && Scenes.All<WorldCrosshair>().Count == 0, "An attack is previewed.");
        Expect(isPointing || Scenes.All<HighlightUnitsPreview>().Count == 0, "A noise is previewed.");
    }

    void Expect(bool isSo, string fault)
    {
        if (!isSo)
            faults.Add(fault);
    }
}
