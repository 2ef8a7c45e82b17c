using Tarnwick;
using Tarnwick.Saving;

/// <summary>A player in the menus.</summary>
static class Menus
{
    public static bool IsIn(string scene) => Scenes.Loaded.Any(open => open.Name == scene);

    /// <summary>The hub, with the player's data.</summary>
    public static TestRun Hub(string? userFolder = null)
    {
        var run = new TestRun(LoadLevel.MenuScene, userFolder: userFolder);
        run.UntilBack(() => PlayerState.Instance.IsInitialized);
        run.Frames(3);
        return run;
    }

    /// <param name="slot">Where the player has a battle against the waves; empty for none.</param>
    public static void HaveWaves(string slot)
    {
        if (slot != "")
            SafeFile.Write(SaveManager.GetSlotPath(slot), "{}");
        PlayerState.Instance.UserSavedLevel.SaveFileName = slot;
    }

    public static void Reach(this TestRun run, string scene) =>
        run.UntilBack(() => IsIn(scene) && !Transitions.IsTransitioning);

    public static void ReachBattle(this TestRun run) =>
        run.UntilBack(() =>
            !IsIn("Loading") && !Transitions.IsTransitioning && TurnManager.Instance.OrNone() is { waitsForPlayer: true });

    /// <summary>The control whose path ends so.</summary>
    public static Control Named(string path) => Scenes.All<Control>().First(control =>
        $"/{control.Object.Path()}".EndsWith($"/{path}", StringComparison.Ordinal));

    /// <summary>Works the control whose path ends so, and waits for whatever slides or fades.</summary>
    public static void Choose(this TestRun run, string path, float seconds = 0.6f)
    {
        run.Frames(1);
        run.Grip.Choose(Named(path));
        run.Seconds(seconds);
    }

    public static bool Shows(string text) => Scenes.All<Label>().Exists(label => label.Text.Contains(text));
}
