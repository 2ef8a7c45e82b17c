using Game;
using Tarnwick;
using UI.Battle;
using static Outpost;

public sealed class LyingInWaitTests
{
    /// <summary>The outpost's first room ends at a counter, over which a plain blow can be struck.</summary>
    [Fact]
    public void Who_lies_in_wait_behind_a_counter_bites_the_guard_who_is_lured_to_it()
    {
        using var run = Raid.Begin("Level_Outpost");
        run.Orders = new PointerOrders(run);
        Raid.Swarm.ForEach(alien => alien.canBeSeen = false);
        var grunts = Raid.Swarm.FindAll(alien => alien.identifier == "Grunt");
        Put(grunts[0], 6, 3);
        Put(grunts[1], 6, 2);
        var guard = HumanAt(12, 5);
        guard.dodge = 0;
        Put(guard, "9 5 90");
        run.LookRound();
        var bitten = new List<Entity>();
        grunts[0].events.onAttack.Add((_, victim) => bitten.Add(victim));

        run.Orders.Use(grunts[0].abilities!.GetFirstAbilityInstance("abl_active_swmOverwatch")!, grunts[0].Object);
        run.Orders.Use(grunts[1].abilities!.GetFirstAbilityInstance("Lure")!, At(7, 4).Object);
        run.EndTurn();

        Assert.Equal([guard], bitten);
    }

    /// <summary>On the wave map an alien may also lie in wait where it hides, but in a shaft nobody steps beside it.</summary>
    [Theory]
    [InlineData(HidingSpotType.Locker, null)]
    [InlineData(HidingSpotType.Vent, "ui/abilities/in_hiding")]
    public void An_attack_is_only_spent_on_lying_in_wait_where_somebody_can_pass(HidingSpotType type, string? refusal)
    {
        using var battle = new WaveRun(level: 1).Enter("Saved/New");
        battle.Run.Orders = new PointerOrders(battle.Run);
        var matriarch = WaveRun.Matriarch;
        var spot = Scenes.All<HidingSpot>().First(spot => spot.hidingSpotType == type);
        matriarch.movement.TeleportUnit(spot.ExternalTile!.Transform);
        battle.Run.LookRound();

        battle.Run.Orders.Hide(matriarch, spot);

        Assert.Equal(refusal, matriarch.abilities!.GetFirstAbilityInstance("abl_active_swmOverwatch")!.Refusal);
    }

    /// <summary>Who stands right before a locker shuts in whoever hides there.</summary>
    [Fact]
    public void From_a_locker_a_guard_is_bitten_as_he_steps_beside_its_door_and_the_button_shows_just_that()
    {
        using var battle = new WaveRun(level: 1).Enter("Saved/New");
        var (run, matriarch, guard) = (battle.Run, WaveRun.Matriarch, Raid.Garrison[0]);
        run.Orders = new PointerOrders(run);
        run.MakeHumansDummies();
        var spot = Scenes.All<HidingSpot>().First(static spot => spot.hidingSpotType == HidingSpotType.Locker);
        var front = spot.ExternalTile!;
        matriarch.movement.TeleportUnit(front.Transform);
        run.LookRound();
        run.Orders.Hide(matriarch, spot);
        var wait = matriarch.abilities!.GetFirstAbilityInstance("abl_active_swmOverwatch");
        run.Point(Hand.MiddleOf(Scenes.All<ActiveAbilityButton>().Find(button => button.abilityInstance == wait)!));
        run.Seconds(1);
        Signals.Press(Key.MouseLeft);
        run.Frames(3);
        var shown = Pointing.Area("AOE Range").ToList();
        Signals.Release(Key.MouseLeft);
        run.Seconds(1);
        run.UntilOrdersAreTaken();
        var bitten = new List<string>();
        matriarch.events.onAttack.Add((_, victim) => bitten.Add(Trial.CellOf(victim)));
        guard.dodge = 0;
        guard.SetHealth(99);

        Arena.Turn(TurnManager.TurnType.Human);
        guard.movement.TeleportUnit(front.Transform);
        var beside = front.pathNode.movementConnections.Select(static node => node.tile).First(tile => shown.Contains(Trial.CellOf(tile)));
        guard.SetActionPoints(12);
        guard.Run(guard.actions!.DoAction(DefaultActions.Instance.move, beside.Object));
        run.Seconds(6);

        Assert.DoesNotContain(Trial.CellOf(front), shown);
        Assert.Equal([Trial.CellOf(beside)], bitten);
    }

    [Theory]
    [InlineData(12, 3, "12,2")]
    [InlineData(11, 3, "12,3")]
    [InlineData(12, 4, "12,3")]
    public void The_button_shows_where_whoever_comes_through_a_shut_door_is_bitten(int x, int y, string place)
    {
        using var run = Raid.Begin("Level_1_Mission01");
        run.MakeHumansDummies();
        var (grunt, guard) = (Raid.Swarm.Find(alien => alien.identifier == "Grunt")!, Raid.Garrison[0]);
        Put(grunt, x, y);
        Put(guard, 12, 2);
        run.LookRound();
        FindInteractableObjects.Instance.Select(grunt.Object);
        run.Frames(3);

        var wait = grunt.abilities!.GetFirstAbilityInstance("abl_active_swmOverwatch")!;
        run.Point(Hand.MiddleOf(HUD.Instance!.abilityBar!.Buttons.Find(button => button.Ability == wait)!));
        run.Frames(3);
        var shown = Pointing.Area("AOE Range").ToList();
        run.Orders.Use(wait, grunt.Object);
        var bitten = "";
        grunt.events.onAttack.Add((_, victim) => bitten = Trial.CellOf(victim));
        Arena.Turn(TurnManager.TurnType.Human);
        guard.SetActionPoints(12);
        guard.Run(guard.actions!.DoAction(DefaultActions.Instance.move, Tiles.At(10, 4).Object));
        run.Until(() => bitten != "");

        Assert.Equal((place, place == "12,2"), (bitten, shown.Contains("12,2")));
        Assert.Contains(place, shown);
    }
}
