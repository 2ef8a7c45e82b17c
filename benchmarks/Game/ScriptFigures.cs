/*
 * Times a level's script in bare halls that are built in code, without loading a scene. OpenHall
 * restarts the loop and makes the managers, the grid and the guards; the other helpers then add
 * waiting components, objectives or place triggers to it. The figures share that running world,
 * and a later OpenHall replaces it, so they must be run in the order they are yielded. Components
 * go through Add, which sets their data before they become active.
 */
using Game.Mutagen;
using Tarnwick;

/// <summary>A level's script at its largest: while it waits, at a unit's step, and in a purge.</summary>
static class ScriptFigures
{
    const float frameTime = 1 / 60f;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            UserFolder.Use(Directory.CreateTempSubdirectory("script").FullName);
            OpenHall(width: 4, units: 0);
            AddWaiting(500);
            var goals = AddObjectives(10);
            yield return new("script: a frame with 500 waiting triggers and actions, 10 objectives",
                TimeSpan.FromMicroseconds(20),
                () => Loop.Frame(frameTime)) { MayAllocate = false };

            var count = 0;
            yield return new("script: a counter changes in a panel of 10 rows", TimeSpan.FromMilliseconds(0.5), () =>
            {
                // Adds one and takes it away again, so the text changes in each run while the
                // count stays clear of its target of 5.
                goals[0].Get<CountTrigger>()!.Add(count++ % 2 == 0 ? 1 : -1);
                goals[0].OnUpdate();
                Loop.Frame(frameTime);
            });

            var walker = OpenHall(width: 4, units: 1)[0];
            AddPlaceTriggers(200, walker);
            var (bus, here) = (GlobalEventsManager.Instance, walker.CurrentTile!);
            // With fewer listeners the step below would look cheaper than it is, so the figure
            // fails instead.
            if (bus.onEntityReachedTile.Handlers.Length < 200)
                throw new InvalidOperationException("Not all triggers listen.");
            // The walker stays where it is and the same tile is passed twice, so the runs are
            // alike.
            yield return new("script: a step heard by 200 place and unit triggers", TimeSpan.FromMicroseconds(30),
                () => bus.onEntityReachedTile.Raise(walker, here, here)) { MayAllocate = false };

            // Set by Prepare and read by the timed part, so Prepare has to come first.
            PurgeAction purge = null!;
            yield return new("script: a purge of 1,000 tiles and 20 units", TimeSpan.FromMilliseconds(10), () =>
            {
                purge.DoAction();
                Loop.Frame(frameTime);
                // The action counts as finished once it has disabled itself, which must happen
                // within this one frame.
                if (purge.enabled)
                    throw new InvalidOperationException("The purge isn't over.");
            }, Prepare: () =>
            {
                // 40 by 25 makes the 1,000 tiles. A purge uses up its hall, so Prepare builds
                // another.
                OpenHall(width: 40, units: 20);
                // Needs the grid that OpenHall has just made.
                purge = Add<PurgeAction>(it => it.purgeParents = [Grid.Instance.Object]);
                Loop.Frame(frameTime);
            }) { Runs = 5 };
        }
    }

    static T Add<T>(Action<T>? data = null, SceneObject? parent = null) where T : Component, new()
    {
        var holder = new SceneObject(typeof(T).Name, parent);
        // Inactive until its data is set, so that whatever runs on activation finds the fields
        // filled. Activating first would let a component start with its defaults.
        holder.SetActive(false);
        var made = holder.Add<T>();
        data?.Invoke(made);
        holder.SetActive(true);
        return made;
    }

    /// <summary>One room, 25 tiles deep, with guards along its first column.</summary>
    static List<Entity> OpenHall(int width, int units)
    {
        Loop.Start(seed: 1);
        // The manager exists for those who look it up, but is disabled, so the flag below is
        // cleared by hand.
        Add<InitialisationManager>(it => it.enabled = false);
        InitialisationManager.initialising = false;
        Add<GameStateManager>();
        Add<LevelDataManager>();
        Add<BiomassManager>();
        Add<Reactions>();
        Add<FogOfWarManager>(it => it.darkness = Templates.Get("marks/Unseen"));
        Add<MutagenManager>(it => it.Object.Add<Singleton>().singletonType = it);
        var grid = Templates.Get("grid/Grid")!.Copy();
        var (marker, room) = (Templates.Get("grid/TileMarker")!, Templates.Get("grid/Room")!.Copy(grid));
        // Cells run row by row: at width 4, cell 6 is at x 2, z 1, and the last, 99, at x 3, z 24.
        for (var cell = 0; cell < width * 25; cell++)
            marker.Copy(new Vector3(cell % width, 0, cell / width), Quaternion.Identity, room);
        // Sent once all markers stand, and before the guards are placed on the tiles.
        grid.Send("OnTileInitialise");
        // Guard number and row are the same, so more than 25 units would stand outside the hall.
        List<Entity> guards = [.. Enumerable.Range(0, units).Select(row =>
            Templates.Get("units/LowGuard")!.Copy(new Vector3(0, 0, row), Quaternion.Identity, grid).Get<Entity>()!)];
        Loop.Frame(frameTime);
        foreach (var tile in grid.AllBelow<Tile>())
            tile.tileFOW.RevealTile();
        return guards;
    }

    static void AddWaiting(int count)
    {
        Action[] kinds =
        [
            () => Add<KillTrigger>(), () => Add<EnterRoomTrigger>(), () => Add<UnitEventTrigger>(), () => Add<CountTrigger>(),
            () => Add<CustomAction>(), () => Add<CheckpointAction>(), () => Add<TrackEntityAction>(), () => Add<DialogueAction>(),
            () => Add<TeleportUnitAction>(), () => Add<PurgeAction>(),
        ];
        // Goes round the ten kinds, so 500 makes 50 of each.
        for (var i = 0; i < count; i++)
            kinds[i % kinds.Length]();
    }

    /// <summary>The first is the parent of all others, so that every row is looked at when one changes.</summary>
    static List<Objective> AddObjectives(int count)
    {
        Add<ObjectivesManager>();
        Templates.Get("screens/objectives/Panel")!.Copy(Add<Canvas>().Object);
        var goals = new List<Objective>();
        // The first goal finds the list empty and gets no parent; the later ones get the first as
        // theirs.
        while (goals.Count < count)
            goals.Add(Add<Objective>(it =>
            {
                (it.objectiveUIText, it.statusInfo) =
                    ("missions/outpost/key", "%CountTrigger.CurrentValue%/%CountTrigger.TargetValue%");
                it.Object.Add<CountTrigger>().targetValue = 5;
            }, goals.FirstOrDefault().OrNone()?.Object));
        goals.ForEach(goal => goal.Reveal());
        // About 300 frames, five seconds of game time, so that revealing the goals is over before
        // anything is timed.
        for (var frame = 0; frame < 5 / frameTime; frame++)
            Loop.Frame(frameTime);
        return goals;
    }

    /// <summary>Each comes as far as its last test.</summary>
    static void AddPlaceTriggers(int count, Entity walker)
    {
        // The walker stands at (0, 0), so this tile is never the one it reaches.
        var far = Grid.Instance.GetGridObject<GridObject>(new IntVector2(3, 3));
        // Each round adds four triggers, one of each kind, hence the step of 4: a count of 200
        // makes 50 rounds.
        for (var i = 0; i < count; i += 4)
        {
            // Turn and room are the walker's own, which leaves it to the ignored labels to turn it
            // away.
            Add<EnterRoomTrigger>(it =>
                (it.turnType, it.room, it.ignoreLabels) = (walker.turn, walker.CurrentRoom, ["Boss", "LowGuard"]));
            Add<UnitReachedTileTrigger>(it => it.targetGridObject = far);
            Add<TileReachedTrigger>(it =>
                (it.label, it.Object.Add<GridObject>().saveGridObject) = ("Matriarch", false), Grid.Instance.Object);
            Add<UnitEventTrigger>(it => (it.eventType, it.unitType, it.targetLabels, it.UETMovedTiles.op) =
                (UnitEventTrigger.EventTypeEnum.MovedTiles, UnitTypeEnum.Label, ["Matriarch"],
                    HealthValueTrigger.Operator.GreaterOrEqual));
        }
        // Gives the triggers a frame to start listening, before the caller counts the handlers.
        Loop.Frame(frameTime);
    }
}
