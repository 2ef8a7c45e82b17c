/*
 * Yields timed figures for a level played in turns, building in the game's own managers the world
 * that each figure needs just before yielding it. Each figure must therefore be measured before
 * the next is asked for, since going on replaces or changes that world. The steps share the
 * captured locals reach and next. OpenOutpost loads a whole level for the pointer and the taps,
 * PlanPast adds guards and orders to it, and StartBattle builds a bare grid by hand on which
 * PlayRound lets each Sentry walk.
 */
using Game.Abilities;
using Game.Mutagen;
using Tarnwick;

/// <summary>What follows the pointer, and a round in which every guard of a large level walks.</summary>
static class TurnFigures
{
    const float frameTime = 1 / 60f;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            OpenOutpost();
            var matriarch = LifeformManager.Instance.Matriarch!;
            var reach = Select(matriarch);
            // Shared by the steps and never set back: with 40 tiles in reach, run 41 takes index
            // 41 % 40 = 1. An empty reach would divide by zero.
            var next = 0;
            yield return new("a frame in which the pointer moves, a unit selected", TimeSpan.FromMilliseconds(2), MovePointer);
            yield return new("a tap: the alien turns to its new path, with a sound", TimeSpan.FromMilliseconds(2),
                () => ShowAnew(matriarch, reach[next++ % reach.Count]));

            // A guard's path comes without the turn and the sound.
            var guard = LifeformManager.Instance.HumanEntities.Find(human => human.MainAttack.Alive())!;
            (guard.commands!.isControllable, guard.turn) = (true, TurnManager.currentTurn);
            FogOfWarManager.Instance!.Recalculate(revealAll: true);
            // The steps capture the variable and not the list, so from here MovePointer would
            // point at the guard's tiles too.
            reach = Select(guard);
            // MayAllocate = false makes a single allocated byte count as a miss, however short the
            // time.
            yield return new("a frame with a new path, area and outline", TimeSpan.FromMilliseconds(2),
                () => ShowAnew(guard, reach[next++ % reach.Count])) { MayAllocate = false };

            OpenOutpost();
            matriarch = LifeformManager.Instance.Matriarch!;
            PlanPast(Select(matriarch), shots: 8);
            // PlanPast has selected the other aliens meanwhile, so the matriarch must be selected
            // again, and her tiles asked for anew now that guards stand on the level.
            reach = Select(matriarch);
            yield return new("a frame in which it moves past 8 saved shots, with a plan", TimeSpan.FromMilliseconds(2), MovePointer);
            StartBattle(guards: 30);
            yield return new("a turn of 30 units that all walk 6 tiles", TimeSpan.FromSeconds(1), PlayRound);

            void MovePointer()
            {
                // Taking the next tile each time gives the frame a new place to answer for,
                // instead of a pointer at rest.
                var seen = Camera.Main!.ToScreen(reach[next++ % reach.Count].Position);
                Signals.Point(new(seen.X, seen.Y));
                Loop.Frame(frameTime);
            }
        }
    }

    static void OpenOutpost()
    {
        // The seed makes runs alike, and a new empty folder keeps saves of earlier runs out. Both
        // must be in place before the level opens.
        Loop.Start(seed: 1);
        UserFolder.Use(Directory.CreateTempSubdirectory("battle").FullName);
        LoadLevel.Open("Level_Outpost");
        while (!TurnManager.Instance.waitsForPlayer)
            Loop.Frame(frameTime);
    }

    /// <summary>Guards who haven't fired stand all over an area, and the others of the swarm have their orders to cross it.</summary>
    static void PlanPast(List<PathNode> area, int shots)
    {
        // Multiplying before dividing spreads the guards over the whole list: 44 nodes and 8 shots
        // give the indexes 0, 5, 11, 16, 22, 27, 33 and 38. Each guard is turned a quarter further
        // than the last.
        for (var i = 0; i < shots; i++)
            Templates.Get("units/HighGuard")!.Copy(area[i * area.Count / shots].Position, Maths.Yaw(90 * i), Grid.Instance.Object)
                .Get<Entity>()!.OnSpawn();
        do
            Loop.Frame(frameTime);
        while (TurnManager.IsSomeoneDoingSomething);
        // Group attack must be on before the moves are ordered, as the check below counts its
        // comers.
        GroupAttack.Instance.ToggleGroupAttack(true);
        // Select also makes the alien the selected unit. The list pattern takes its last reachable
        // tile and passes over an alien that can go nowhere.
        foreach (var alien in LifeformManager.Instance.AlienCharacterEntities)
            if (!alien.HasLabel("Matriarch") && Select(alien) is [.., var end])
                alien.Run(alien.actions!.DoAction(DefaultActions.Instance.move, end.tile.Object, overrideGA: false));
        if (GroupAttack.Comers().Count < 2)
            throw new InvalidOperationException("There is no plan.");
    }

    /// <summary>Answers where the unit could go.</summary>
    static List<PathNode> Select(Entity unit)
    {
        FindInteractableObjects.Instance.Select(unit.Object);
        return Grid.Instance.GetAllGridObjectsWithComponent<PathNode>()
            .FindAll(node => node.tile != unit.CurrentTile && PathPrediction.Instance.isValidMove(unit, node));
    }

    static void ShowAnew(Entity unit, PathNode end)
    {
        // Dropping the hover and the move area first makes the frame build path, area and outline
        // again, even if the end is the same as before.
        FindInteractableObjects.Instance.HoverEnter(null);
        unit.commands!.DisplayMoveArea = false;
        unit.commands.UpdateMoveArea();
        FindInteractableObjects.Instance.HoverEnter(end.Object);
        Loop.Frame(frameTime);
        if (PathPrediction.Instance.predictionPath.Count == 0)
            throw new InvalidOperationException("No path is shown.");
    }

    static void StartBattle(int guards)
    {
        Loop.Start(seed: 1);
        var managers = new SceneObject("Managers");
        // Disabled, and its flag cleared by hand, because this battle is put together here; the
        // start event is raised further down.
        managers.Add<InitialisationManager>().enabled = false;
        InitialisationManager.initialising = false;
        managers.Add<GlobalEventsManager>();
        managers.Add<GameStateManager>();
        managers.Add<EffectInstanceManager>();
        managers.Add<FindInteractableObjects>();
        managers.Add<TimeManager>();
        managers.Add<Reactions>();
        managers.Add<TurnManager>();
        managers.Add<DefaultActions>().move = Templates.Get("actions/Move");
        var mutagen = new SceneObject("Mutagen");
        // Inactive while it is put together, so that Singleton has its singletonType before the
        // object becomes active.
        mutagen.SetActive(false);
        mutagen.Add<Singleton>().singletonType = mutagen.Add<MutagenManager>();
        mutagen.SetActive(true);

        var grid = Templates.Get("grid/Grid")!.Copy();
        var (marker, room) = (Templates.Get("grid/TileMarker")!, Templates.Get("grid/Room")!.Copy(grid));
        for (var x = 0; x < guards; x++)
            for (var y = 0; y < guards; y++)
                marker.Copy(new Vector3(x, 0, y), Quaternion.Identity, room);
        // Sent only when all tiles stand, guards × guards of them: 900 for 30.
        grid.Send("OnTileInitialise");
        // Each guard has a column to itself, so none blocks another. Rows run from 0 to 16, and
        // six steps on is 22, still within a grid of 30.
        for (var x = 0; x < guards; x++)
            Templates.Get("units/LowGuard")!.Copy(new Vector3(x, 0, x % 9 * 2), Quaternion.Identity, grid).Add<Sentry>();
        Loop.Frame(frameTime);
        InitialisationManager.Instance.onGameStartEvery.Raise();
        for (var i = 0; i < 10; i++)
            Loop.Frame(frameTime);
    }

    static void PlayRound()
    {
        // Read before the button is pressed, since the loop ends when the count differs from it.
        // The limit of 36,000 frames is ten minutes of game time.
        var round = TurnManager.Instance.turnsPassed;
        TurnManager.Instance.OnButtonPress();
        for (var frames = 0; TurnManager.Instance.turnsPassed == round; frames++)
        {
            if (frames > 60 * 600)
                throw new InvalidOperationException("The turn doesn't end.");
            Loop.Frame(frameTime);
        }
    }

    /// <summary>Walks up and down.</summary>
    sealed class Sentry : EntityAI
    {
        int steps = 6;

        public override IEnumerator DoTurn(Entity entity)
        {
            var goal = Grid.Instance.GetGridObject<Tile>(entity.centerGridObject!.position + new IntVector2(0, steps))!;
            // Turned round for the next turn: 6, then -6, so after two rounds the guard is back
            // where it began and the figure can be repeated without end.
            steps = -steps;
            yield return entity.actions!.DoAction(DefaultActions.Instance.move, goal.Object);
            // A walk cut short would make the round look faster than it is, so it fails instead.
            if (entity.CurrentTile != goal)
                throw new InvalidOperationException($"{entity} stopped at {entity.CurrentTile}.");
        }
    }
}
