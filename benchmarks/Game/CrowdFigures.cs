using System.Diagnostics;
using Tarnwick;
using static WaveMap;

/// <summary>A late wave with all who belong to it: at rest, and while the humans move.</summary>
static class CrowdFigures
{
    static readonly TimeSpan shortestFrame = TimeSpan.FromSeconds(FrameTime);

    static TimeSpan waited;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            OpenFifteenthWave();
            yield return new("wave 15: a frame at rest, 40 units and the full HUD", TimeSpan.FromMilliseconds(2),
                () => Loop.Frame(FrameTime)) { MayAllocate = false, Runs = 301 };
            var (crowd, next) = (LifeformManager.Instance.AllEntities.FindAll(static unit => unit.IsRendererVisible), 0);
            yield return new("wave 15: what a click on a unit means, in 1 % of a frame", shortestFrame / 100, () => FindInteractableObjects.Instance
                .Under(Camera.Main!.RayAt(Camera.Main.ToScreen(crowd[next++ % crowd.Count].Transform.Position + Vector3.UnitY / 2).AsVector2()))) { Runs = 601 };
            // Each run plays the same turn.
            yield return new($"wave 15: the wait for {Crowd} guards at the highest speed, 60 frames a second",
                TimeSpan.FromSeconds(20), WaitForTheHumans, OpenFifteenthWave) { Clock = () => waited, Runs = 1 };
        }
    }

    /// <summary>From the end of the player's turn until he may act again.</summary>
    static void WaitForTheHumans()
    {
        var (turns, button) = (TurnManager.Instance, Scenes.First<SpeedUpButton>(inactive: true)!);
        Expect(Attackers.Count == Crowd, $"{Attackers.Count} attack, not {Crowd}.");
        turns.OnButtonPress();
        WaitUntil(() => button.Object.Active);
        for (var tier = 1; tier < button.speedTierSettings.Count; tier++)
            button.OnPointerClick();
        WaitUntil(() => turns.waitsForPlayer);
    }

    /// <summary>A frame lasts as long as the screen holds it, or as long as it takes.</summary>
    static void WaitUntil(Func<bool> test)
    {
        var frame = Stopwatch.StartNew();
        RunUntil(() =>
        {
            if (test())
                return true;
            waited += frame.Elapsed > shortestFrame ? frame.Elapsed : shortestFrame;
            frame.Restart();
            return false;
        });
    }
}
