using Game;
using Tarnwick;
using static Fields;

/// <summary>
/// PRESSES of a controller's buttons at random in battles: whatever they open, the player has a pointer, or sees what he has come to.
/// </summary>
public sealed class PadTrial(ITestOutputHelper output)
{
    // The first are those that open something, or use it.
    static readonly Key[] buttons = [Key.PadSouth, Key.PadSouth, Key.PadSouth, Key.PadWest, Key.PadWest, Key.PadRight, Key.PadRight,
        Key.PadLeft, Key.PadUp, Key.PadDown, Key.PadNorth, Key.PadEast, Key.PadStart, Key.PadSelect, Key.LeftStick, Key.RightStick,
        Key.LeftBumper, Key.RightBumper];

    static readonly int seed = Setting.Of("SEED", 1);

    readonly Random dice = new(seed);
    readonly List<string> story = [];

    /// <summary>The player can step on from what is framed, or point; or something goes on by itself.</summary>
    static bool CanGoOn => Interface.Selected.Alive() && Scenes.First<ChosenFrame>()!.Get<Picture>()!.enabled
        || TarnwickCursor.isVisible && !Input.IsPointerAway
        || !TurnManager.Instance.waitsForPlayer || CutsceneManager.CutscenePlaying;

    static bool HasLeft => Transitions.IsTransitioning || Loop.IsQuitting || EndScreen.IsAnyOpen || !TurnManager.Instance.Alive();

    [Theory]
    [InlineData(OutpostField)]
    [InlineData(WaveField)]
    public void A_controller_is_never_lost(string level)
    {
        var (presses, battles, turns) = (Setting.Of("PRESSES", 300), 0, 0);
        for (var left = presses; left > 0; battles++)
        {
            using var run = Begin(level, seed + battles);
            GlobalEventsManager.Instance.onEndTurn.Add(side => turns += side == TurnManager.TurnType.Alien ? 1 : 0);
            story.Clear();
            for (; left > 0 && !HasLeft; left--)
            {
                Press(run);
                if (!HasLeft && !CanGoOn)
                    run.Seconds(4);
                Assert.True(HasLeft || CanGoOn, $"Neither a pointer nor a choice after {string.Join(", ", story.TakeLast(12))}.");
            }
        }
        output.WriteLine($"{level}: {presses} presses, {battles} battles, {turns} turns");
    }

    void Press(TestRun run)
    {
        var throwOf = dice.Next(10);
        if (throwOf < 3 && TarnwickCursor.isVisible)
        {
            List<Component> things = [.. Scenes.All<Entity>(), .. Scenes.All<HidingSpot>(), .. Scenes.All<Door>(),
                .. Scenes.All<Control>().FindAll(static control => control.IsUsable)];
            var thing = things[dice.Next(things.Count)];
            story.Add($"the pointer to {thing.Name}");
            // Where the stick would bring it.
            TarnwickCursor.Instance!.RestrictedCursorPos = Hand.PlaceOf(thing);
            run.Seconds(0.1f);
        }
        else
        {
            var (key, seconds) = throwOf == 3 ? (Key.PadNorth, 1.3f) : (buttons[dice.Next(buttons.Length)], 0.07f);
            story.Add($"{key}");
            run.Hold(key, seconds);
            run.Seconds(0.6f);
        }
    }
}
