using System.Threading;
using Raylib_cs;

/// <summary>The program itself, as a new player starts it: its own process, its own window, an empty folder.</summary>
[Collection("Display")]
public sealed class ProgramTests : IDisposable
{
    static readonly (int, int) PlayAsGuest = (330, 412), Battle = (230, 335), NewGame = (520, 412);

    /// <summary>Where the lesson shows what is to be clicked. The guard's pile lies where he stood.</summary>
    static readonly (int, int) Matriarch = (793, 303), MarkedTile = (822, 293), Guard = (642, 301);

    readonly DirectoryInfo home = Directory.CreateTempSubdirectory();

    public void Dispose() => home.Delete(recursive: true);

    [WindowFact(OnlyOnLinux = true)]
    public void It_opens_a_battle_and_shows_it_without_an_error_and_the_same_on_a_strict_driver()
    {
        var usual = Shown(strict: false);
        Assert.InRange(usual.Distinct().Count(), 2000, int.MaxValue);
        // Figures may breathe otherwise, for a busy machine takes other frames to load.
        Assert.InRange(usual.Zip(Shown(strict: true), Differ).Count(differs => differs), 0, usual.Count / 20);

        List<Color> Shown(bool strict)
        {
            var picture = Path.Combine(home.FullName, $"{strict}.png");
            using var game = new RunningGame(home, strict, cache: null,
                "--scene", "Level_Outpost", "--seed", "5", "--frames", "30", "--picture", picture);
            game.AwaitEnd();
            Assert.Empty(game.Errors);
            return ColoursIn(picture);
        }

        static bool Differ(Color one, Color other) =>
            Math.Abs(one.R - other.R) + Math.Abs(one.G - other.G) + Math.Abs(one.B - other.B) > 12;
    }

    [WindowFact(OnlyOnLinux = true)]
    public void It_is_shown_though_the_disk_has_no_room_for_the_drivers_cache_which_needs_little()
    {
        Assert.Equal((false, true), (IsCached(room: 4096), IsCached(room: 200_000_000)));

        bool IsCached(int room)
        {
            using var disk = new SmallDisk(room);
            using var game = new RunningGame(home, strict: false, disk.Folder, "--plain", "--scene", "Language", "--frames", "1");
            game.AwaitEnd();
            return disk.Folder.GetDirectories("mesa*").Length > 0;
        }
    }

    [WindowFact(OnlyOnLinux = true)]
    public void A_new_player_clicks_his_way_into_a_battle_and_has_a_second_turn_after_the_humans()
    {
        using var game = new RunningGame(home, "--plain", "--seed", "1");

        game.Until("Loading GameState");
        game.Until("GameState Loaded", () => Click(PlayAsGuest));
        game.Until("slots: 0", () => Click(Battle));
        game.Until("Beginning scene transition: Deploy", () => Click(NewGame));
        game.Until("Lesson step: Camera", () => Click(Matriarch));
        // Held until the lesson has noticed, and no longer: in the next step it would take the Matriarch from her place.
        Xdotool.Send("keydown d");
        game.Until("Camera: CameraMovementTrigger goes off");
        Xdotool.Send("keyup d");
        game.Until("Lesson step: Select");
        game.Until("Lesson step: Move", () => Click(Matriarch));
        game.Until("Lesson step: Cone", () => Click(MarkedTile));
        game.Until("Lesson step: FirstTurnEnds", () => Click(Guard));
        game.Until("Alien Turn Ended", () => Xdotool.Send("key Return"));
        game.Until("Lesson step: Patrol");

        Assert.Empty(game.Errors);
    }

    [WindowFact(OnlyOnLinux = true)]
    public void A_shutdown_saves_the_turn_though_the_game_is_minimised() => SavesTheTurn(static game => game.Terminate());

    [WindowFact(OnlyOnLinux = true)]
    public void A_minimised_game_saves_the_turn_when_it_is_closed() => SavesTheTurn(static _ => Xdotool.Close("Hive"));

    void SavesTheTurn(Action<RunningGame> end)
    {
        using var game = new RunningGame(home, "--plain", "--scene", "Level_Outpost");
        game.Until("Initialization Manager Complete");
        Xdotool.Minimise("Hive");
        Thread.Sleep(1000);
        var sent = DateTime.UtcNow;

        end(game);

        game.AwaitEnd();
        Assert.Contains(Directory.GetFiles(home.FullName, "MISSION_*", SearchOption.AllDirectories), save => File.GetLastWriteTimeUtc(save) > sent);
    }

    static void Click((int X, int Y) button) => Xdotool.Click("Hive", button.X, button.Y);

    /// <summary>Of every fourth pixel. A cover or a black picture has a few hundred different ones at most.</summary>
    static List<Color> ColoursIn(string picture)
    {
        var image = Raylib.LoadImage(picture);
        var colours = new List<Color>();
        for (var y = 0; y < image.Height; y += 2)
            for (var x = 0; x < image.Width; x += 2)
                colours.Add(Raylib.GetImageColor(image, x, y));
        Raylib.UnloadImage(image);
        return colours;
    }
}
