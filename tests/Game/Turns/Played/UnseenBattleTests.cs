using Game;
using Tarnwick;
using static TurnManager;

/// <summary>The outpost as it is meant to be played, with the health and the points that the swarm really has.</summary>
public sealed class UnseenBattleTests : IDisposable
{
    readonly TestRun run = new("Level_Outpost");

    public UnseenBattleTests()
    {
        Rest();
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, _) => Assert.Equal(Faction.Alien, attacker.faction));
    }

    public void Dispose() => run.Dispose();

    static GameState State => GameStateManager.Instance.currentGameState;

    static List<Entity> Living => LifeformManager.Instance.AllEntities
        .FindAll(unit => unit.Alive() && unit.IsAlive && !unit.HasAnyLabel(["Pile", "Remains"]));

    static List<Entity> Humans => Living.FindAll(unit => unit.faction == Faction.Human);

    static Entity On(int x, int y) => Assert.Single(Living, unit => unit.CurrentTile == Post.At(x, y));

    [Fact]
    public void A_swarm_that_only_ends_its_first_turn_is_not_noticed()
    {
        EndTurn();

        Assert.All(Humans, human => Assert.Equal(Unit.AlertState.Calm, human.unit!.alertState));
    }

    [Fact]
    public void By_the_ducts_and_a_lure_the_outpost_falls_without_an_alarm_or_a_wound()
    {
        var swarm = Living.FindAll(unit => unit.faction == Faction.Alien);
        var (matriarch, striker, disruptor, grunt) = (On(3, 2), On(4, 1), On(6, 1), On(1, 2));
        var (patrol, sentry, veteran, researcher, storeman) = (On(12, 5), On(8, 6), On(11, 9), On(6, 8), On(3, 9));

        // The Disruptor stands in the way to the vent.
        Walk(disruptor, 5, 2);
        Crawl(striker, from: new(9, 1), to: new(12, 3));
        Walk(matriarch, 4, 3);
        Walk(grunt, 3, 3);
        EndTurn();

        // The sentry first: he looks at the patrol's back.
        Walk(matriarch, 4, 4);
        Kill(matriarch, sentry);
        Kill(striker, patrol);
        Crawl(striker, from: new(12, 3), to: new(14, 8));
        Walk(grunt, 6, 4);
        EndTurn();

        // Along the office's wall, around the veteran's gaze. His key opens the laboratory.
        Walk(striker, 13, 9);
        Walk(striker, 12, 9);
        Kill(striker, veteran);
        Walk(matriarch, 7, 7);
        Kill(matriarch, researcher);
        Walk(matriarch, 5, 5);
        Walk(grunt, 7, 6);
        EndTurn();

        // The last one watches his door, so a noise behind the wall has to bring him out.
        Walk(grunt, 7, 8);
        Walk(matriarch, 1, 6);
        Lure(grunt, 5, 9);
        EndTurn();
        Kill(matriarch, storeman);

        run.Until(() => State == GameState.Victory, seconds: 10);
        Assert.All(swarm, alien => Assert.Equal(alien.health.max.Value, alien.health.data.Value));
    }

    void Walk(Entity alien, int x, int y)
    {
        alien.Get<Puppet>()!.walkTo = new(x, y);
        Rest();
        Assert.Equal($"{x},{y}", Trial.CellOf(alien));
    }

    void Crawl(Entity alien, Vector2 from, Vector2 to)
    {
        var puppet = alien.Get<Puppet>()!;
        (puppet.hideAt, puppet.crawlTo) = (from, to);
        Rest();
        Assert.Equal($"{to.X},{to.Y}", Trial.CellOf(alien));
    }

    void Kill(Entity alien, Entity human)
    {
        alien.Run(alien.actions!.DoAction(DefaultActions.Instance.attack, human.Object));
        Rest();
        Assert.False(human.IsAlive, $"{alien} at {Trial.CellOf(alien)} didn't kill {human} at {Trial.CellOf(human)}.");
    }

    void Lure(Entity grunt, int x, int y)
    {
        var lure = grunt.abilities!.GetFirstAbilityInstance("Lure")!;
        Assert.True(lure.IsUsable);
        Assert.Contains(Post.At(x, y).Object, ProvingGround.Pickable(grunt, "Lure"));
        ProvingGround.Aim(lure, Post.At(x, y));
        Rest();
    }

    void EndTurn()
    {
        Instance.OnButtonPress();
        run.Until(() => currentTurn == TurnType.Human);
        Rest();
    }

    /// <summary>Until the player may give the next order; by then nobody may be alarmed.</summary>
    void Rest()
    {
        run.Seconds(1);
        run.Until(() => State != GameState.InProgress || Instance.waitsForPlayer && !IsSomeoneDoingSomething
            && !Scenes.All<Puppet>().Any(puppet => puppet.IsBusy), seconds: 90);
        Assert.Empty(Humans.Where(human => human.unit!.alertState == Unit.AlertState.Alert).Select(Post.StateOf));
    }
}
