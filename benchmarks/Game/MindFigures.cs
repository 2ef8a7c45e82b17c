/*
 * Times one computer turn in a hall built for it. Besiege lays out the hall through OpenHall,
 * places both sides and lets them settle; PlayRound then ends the player's turn and runs frames
 * until the turn counter has risen. All waiting goes through RunUntil, which gives up after a
 * fixed number of frames.
 */
using Tarnwick;

/// <summary>The computer's turn at its busiest.</summary>
static class MindFigures
{
    const float frameTime = 1 / 60f;
    const int size = 32;

    public static IEnumerable<Figure> Figures =>
        [new("the turn of 30 alert guards, 10 with flashbangs", TimeSpan.FromSeconds(1.5), PlayRound, Besiege) { Runs = 3 }];

    /// <summary>
    /// The map's y becomes the world's Z. The copy hangs below the grid, so OpenHall must have run.
    /// </summary>
    static Entity Place(string template, int x, int y) =>
        Templates.Get(template)!.Copy(new Vector3(x, 0, y), Quaternion.Identity, Grid.Instance.Object).Get<Entity>()!;

    static void OpenHall()
    {
        Loop.Start(seed: 1);
        UserFolder.Use(Directory.CreateTempSubdirectory("battle").FullName);
        Scenes.Load("Master");
        var grid = Templates.Get("grid/Grid")!.Copy();
        var (marker, room) = (Templates.Get("grid/TileMarker")!, Templates.Get("grid/Room")!.Copy(grid));
        for (var x = 0; x < size; x++)
            for (var y = 0; y < size; y++)
                marker.Copy(new Vector3(x, 0, y), Quaternion.Identity, room);
        RunUntil(() => TurnManager.Instance.waitsForPlayer);
    }

    /// <summary>Two rows of guards face a row of aliens: those in front can shoot, those behind must run or throw.</summary>
    static void Besiege()
    {
        OpenHall();
        for (var x = 0; x < 30; x++)
        {
            // For x = 0, 1, 2 this gives a ControllerGuard at (1, 10), a LowGuard at (2, 12) and a
            // LowGuard at (3, 10).
            var guard = Place(x % 3 == 0 ? "units/ControllerGuard" : "units/LowGuard", x + 1, x % 3 == 1 ? 12 : 10);
            guard.unit!.alertState = Game.Unit.AlertState.Alert;
            if (x % 3 != 0)
                continue;
            // The alien stands five tiles away, so a range of 1 leaves the main attack out of
            // reach from here.
            guard.MainAttack!.range = 1;
            guard.SetActionPoints(2);
            Place("units/Goliath", x + 1, 15).SetHealth(999);
        }
        Settle();
        RunUntil(() => !TurnManager.IsSomeoneDoingSomething);
    }

    static void Settle()
    {
        for (var i = 0; i < 10; i++)
            Loop.Frame(frameTime);
        EntityVision.UpdateAllVision(_ => true);
    }

    static void PlayRound()
    {
        var (round, throws) = (TurnManager.Instance.turnsPassed, 0);
        // A throw is told by its cooldown; abilities without one aren't counted.
        GlobalEventsManager.Instance.onAbilityActivate.Add((_, used, _) => throws += used.cooldown > 0 ? 1 : 0);
        TurnManager.Instance.OnButtonPress();
        RunUntil(() => TurnManager.Instance.turnsPassed > round);
        if (throws < 10)
            throw new InvalidOperationException($"Only {throws} flashbangs were thrown.");
    }

    static void RunUntil(Func<bool> test)
    {
        for (var frames = 0; !test(); frames++)
        {
            // 36,000 frames are ten minutes of game time, after which a stuck battle fails instead
            // of running on.
            if (frames > 60 * 600)
                throw new InvalidOperationException("The battle doesn't get there.");
            Loop.Frame(frameTime);
        }
    }
}
