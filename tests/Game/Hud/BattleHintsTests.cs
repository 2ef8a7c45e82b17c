using Game;
using Tarnwick;
using static BattleHints;

public sealed class BattleHintsTests : IDisposable
{
    readonly TestRun run = new("Level_Outpost");
    readonly BattleHints hints = Scenes.First<BattleHints>()!;

    public BattleHintsTests() => run.Until(() => hints.Shown == Hint.Select);

    public void Dispose() => run.Dispose();

    static FindInteractableObjects Taps => FindInteractableObjects.Instance;
    static Tile At(int x, int y) => Grid.Instance.GetGridObject<Tile>(new IntVector2(x, y))!;
    static Entity Named(string name) => Scenes.Object(name)!.Get<Entity>()!;

    Hint After(Component pointedAt)
    {
        Taps.HoverEnter(pointedAt.Object);
        run.Frames(1);
        Assert.NotEqual("", hints.hint.Text);
        return hints.Shown;
    }

    [Fact]
    public void The_hint_tells_what_a_second_click_would_do_or_why_nothing()
    {
        run.MakeHumansDummies();
        var grunt = Named("Grunt");
        Taps.Select(grunt.Object);
        Assert.Equal(Hint.Order, After(grunt));
        Assert.Equal(Hint.Walk, After(At(1, 1)));
        Assert.Equal(Hint.TooFar, After(At(8, 2)));
        Assert.Equal(Hint.Unseen, After(At(1, 8)));
        Assert.Equal(Hint.Locked, After(Door.doors.Single(door => door.isLocked)));
        Assert.Equal(Hint.OutOfReach, After(Named("HighGuard")));

        Named("HighGuard").movement.TeleportUnit(At(1, 0).Transform);
        Assert.Equal(Hint.CannotHide, After(Vent.allVents[0]));
        Assert.Equal(Hint.Attack, After(Named("HighGuard")));

        grunt.SetActionPoints(0);
        Assert.Equal(Hint.Spent, After(At(1, 1)));
        LifeformManager.Instance.AlienEntities.ForEach(alien => alien.SetActionPoints(0));
        Assert.Equal(Hint.EndTurn, After(grunt));
    }
}
