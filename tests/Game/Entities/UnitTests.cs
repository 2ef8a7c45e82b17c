using Game;
using Game.Actions;
using Tarnwick;
using static Game.Abilities.Effects.MarkTileEffect;
using static Game.Unit.AlertState;

public sealed class UnitTests : IDisposable
{
    // The last cell belongs to no room.
    const string Rooms = """
        +---+---+---+---+---+---+
        | a   a   a   a D b | . |
        +   +   +   +   +   +---+
        | a   a   a   a | b |
        +---+---+---+---+---+
        """;

    readonly Arena arena = new(Rooms, "{ D: { extends: props/Door } }");
    readonly Entity guard;
    readonly Unit mind;
    readonly List<string> heard = [];

    public UnitTests()
    {
        guard = arena.Place(0, 0, Faction.Human, hasFigure: true);
        mind = guard.unit!;
        guard.events.onAlertStateChange.Add((old, now) => heard.Add($"{old} {now}"));
    }

    public void Dispose() => arena.Dispose();

    Tile At(int x, int y) => arena[x, y].Get<Tile>()!;

    void Suspect(params Tile[] tiles)
    {
        foreach (var tile in tiles)
            mind.Note(tile, InvestigateTypes.EnemyPosition);
        mind.BecomeSuspicious();
        heard.Clear();
    }

    [Theory]
    [InlineData(Calm, Suspicious, true, true)]
    [InlineData(Calm, Alert, false, false)]
    [InlineData(Alert, Calm, true, false)]
    public void Only_an_alarm_breaks_off_acting(Unit.AlertState from, Unit.AlertState to, bool mayInterrupt, bool isBroken)
    {
        (mind.alertState, mind.IsAnActor) = (from, true);
        guard.animationConfig!.SetIdleState(3);
        GlobalEventsManager.Instance.onAlertStateChange.Add((_, old, now) => heard.Add($"all {old} {now}"));

        mind.SetAlertState(to, mayInterrupt);
        mind.SetAlertState(to, mayInterrupt);

        var figure = guard.AniController!;
        Assert.Equal([$"{from} {to}", $"all {from} {to}"], heard);
        Assert.Equal((isBroken, !isBroken, !isBroken), (mind.isInterrupted, mind.IsAnActor, figure.GetBool("IsActor")));
        Assert.Equal(((int)to, to == Calm ? 3 : 0), (figure.GetInteger("AlertState"), figure.GetInteger("IdleState")));
    }

    [Fact]
    public void The_enemy_seen_last_comes_first_and_ends_all_searching()
    {
        var (first, second) = (arena.Place(2, 0, Faction.Alien), arena.Place(3, 0, Faction.Alien));
        Suspect(At(1, 1));

        foreach (var seen in new[] { first, second, second, arena.Place(1, 0, Faction.Human) })
            mind.EntityEnteredVision(seen);
        Assert.Equal([second, first], mind.enemyList);
        Assert.Equal([guard], second.unit!.canBeSeenBy);
        Assert.Equal((At(3, 0), null, Suspicious), (mind.LastAlienTile, mind.TileToInvestigate, mind.alertState));

        mind.EntityLeftVision(first, At(2, 1));
        Assert.Equal(At(2, 1), mind.LastAlienTile);
        Assert.Empty(first.unit!.canBeSeenBy);
    }

    [Theory]
    [InlineData("dead", true)]
    [InlineData("remains", false)]
    [InlineData("in no room", false)]
    public void Some_are_nobody_to_chase(string what, bool isRemembered)
    {
        var alien = arena.Place(what == "in no room" ? 5 : 2, 1, Faction.Alien);
        if (what == "dead")
            alien.health.data.Value = 0;
        if (what == "remains")
            alien.labels.Add("Remains");
        Suspect(At(1, 1));

        mind.EntityEnteredVision(alien);

        Assert.Empty(mind.enemyList);
        Assert.Equal((isRemembered, At(1, 1)), (mind.lastKnownEnemyTiles.ContainsKey(alien), mind.TileToInvestigate));
    }

    [Fact]
    public void All_who_saw_an_enemy_forget_it_when_it_dies()
    {
        var alien = arena.Place(3, 0, Faction.Alien);
        Entity[] watchers = [guard, arena.Place(1, 0, Faction.Human), arena.Place(2, 0, Faction.Human)];
        foreach (var watcher in watchers)
            watcher.unit!.EntityEnteredVision(alien, At(3, 1));

        alien.health.data.Value = 0;

        Assert.Empty(alien.unit!.canBeSeenBy);
        Assert.All(watchers, watcher =>
            Assert.Equal((0, 0), (watcher.unit!.enemyList.Count, watcher.unit.lastKnownEnemyTiles.Count)));
    }

    [Theory]
    [InlineData("left play")]
    [InlineData("changed sides")]
    [InlineData("was looked for")]
    public void He_still_searches_for_one_enemy_when_the_one_seen_last_is_none_any_longer(string why)
    {
        var (first, last) = (arena.Place(2, 0, Faction.Alien), arena.Place(3, 0, Faction.Alien));
        mind.EntityEnteredVision(first);
        mind.EntityEnteredVision(last, At(2, 1));
        last.unit!.EntityEnteredVision(guard);
        mind.Note(At(3, 0), InvestigateTypes.Sound);

        if (why == "left play")
            last.Object.DestroyNow();
        else if (why == "changed sides")
            last.Faction = Faction.Human;
        else
            mind.ClearTile(At(2, 1));

        Assert.Equal((At(2, 0), At(3, 0)), (mind.LastAlienTile, mind.TileToInvestigate));
        Assert.Equal(why == "was looked for", last.OrNone()?.unit!.LastAlienTile.Alive() == true);
    }

    [Fact]
    public void A_guard_who_has_walked_over_all_that_he_suspected_is_calm_again()
    {
        Suspect(At(1, 0), At(3, 0));

        arena.Do(guard, arena.Actions.move, arena.Path((0, 0), (1, 0), (2, 0)));
        Assert.Equal((At(3, 0), Suspicious), (mind.TileToInvestigate, mind.alertState));
        arena.Do(guard, arena.Actions.move, arena.Path((2, 0), (3, 0)));

        Assert.Equal(["Suspicious Calm"], heard);
    }

    [Fact]
    public void A_body_alarms_only_when_it_is_first_found()
    {
        arena.Place(2, 0, Faction.Human).health.data.Value = 0;
        foreach (var outcome in new[] { Alert, Calm })
        {
            Suspect(At(2, 0));
            mind.ClearTile(At(2, 0));
            Assert.Equal(outcome, mind.alertState);
        }
    }

    [Theory]
    [InlineData(Suspicious, Calm)]
    [InlineData(Alert, Alert)]
    public void Giving_up_the_search_is_told_to_nobody(Unit.AlertState before, Unit.AlertState after)
    {
        Suspect(At(2, 0));
        mind.alertState = before;

        mind.ClearAllInvestigations(goCalm: true);

        Assert.Equal((after, null, 0), (mind.alertState, mind.TileToInvestigate, heard.Count));
    }

    [Theory]
    [InlineData(Faction.Human, 2, true)]
    [InlineData(Faction.Alien, 2, false)]
    [InlineData(Faction.Human, 4, false)]
    public void A_tile_on_which_he_sees_a_friend_needs_no_search(Faction other, int x, bool isCleared)
    {
        arena.Place(x, 0, other);
        Suspect(At(x, 0));

        mind.CheckSpecificTile(At(x, 0), LOSRequired: true);

        Assert.Equal(isCleared, mind.investigateTileList.Count == 0);
    }

    [Theory]
    [InlineData(3, Faction.Human, true)]
    [InlineData(2, Faction.Human, false)]
    [InlineData(3, Faction.Mirage, false)]
    public void A_door_opens_for_who_stands_at_it_and_may(int x, Faction faction, bool opens)
    {
        var door = Door.doors.Single();
        arena.Place(x, 1, faction).unit!.OpenDoor(door);
        arena.Frames(5);
        Assert.Equal(opens, door.state != Door.DoorState.Closed);
    }

    [Fact]
    public void A_civilian_begins_at_the_first_desk_where_it_stands_on_a_free_place()
    {
        arena.Actions.maintenanceAction = Arena.Template<EntityMaintenanceAction>(isPersistent: true);
        var (far, taken, free, spare) = (Desk(2), Desk(0), Desk(0), Desk(0));
        taken.interactPoints[0].isOccupied = true;
        mind.pointsOfInterest = [far, null!, taken, free, spare];

        mind.InitAIActions();

        Assert.Equal((free, guard.CurrentTile), (mind.CivInterestPoint, mind.CivInteractTile));
        Assert.Equal([true, false, true], new[] { far, free, spare }.Select(desk => desk.HasAvailableInteracts));
        Assert.True(guard.actions!.IsActionActive(arena.Actions.maintenanceAction));

        InterestPoint Desk(int x)
        {
            var desk = arena.Put<InteractionPoint>(x, 0).Object.Add<InterestPoint>();
            desk.focusPoint = arena[3, 1].Object;
            return desk;
        }
    }

    [Fact]
    public void Remains_stay_where_the_eaten_unit_stood()
    {
        var eaten = arena.Place(2, 1, Faction.Human);
        eaten.unit!.remainsPrefab = new("Remains", new Transform());
        eaten.unit.remainsPrefab.Add<Entity>();
        eaten.unit.remainsPrefab.Add<GridObject>();

        eaten.unit.ConvertToRemains();
        arena.Until(() => !eaten.Alive());

        var remains = Assert.Single(LifeformManager.Instance.AllEntities, other => other.Name == "Remains");
        Assert.Equal((At(2, 1), guard.Object.Parent), (remains.CurrentTile, remains.Object.Parent));
    }

    [Fact]
    public void The_search_marker_is_made_once_however_often_the_unit_is_set_up()
    {
        var marker = new SceneObject("Marker", new Transform());
        marker.Add<InvestigateTileController>();
        new SceneObject("Templates").Add<DefaultPrefabs>().investigateController = marker;

        mind.OnPostLoad();
        arena.Frames(2);

        Assert.Same(mind.investigateTileControl, Assert.Single(guard.AllBelow<InvestigateTileController>()));
    }

    [Fact]
    public void Particles_on_a_unit_follow_the_fog_of_its_tile()
    {
        var smoke = new SceneObject("Smoke", guard.Object);
        smoke.Add<ParticleSystem>();

        guard.events.onEffectAdded.Raise();
        Assert.Equal(Layers.Find("Fogged"), smoke.Layer);
        At(0, 0).tileFOW.RevealTile();
        Assert.Equal(Layers.Find("Default"), smoke.Layer);
    }

    [Fact]
    public void A_save_can_be_read_into_a_unit_that_has_not_come_to_life()
    {
        var asleep = new SceneObject("Reinforcement");
        asleep.SetActive(false);
        var (unit, looks) = (asleep.Add<Unit>(), asleep.Add<EntityAnimationConfig>());
        looks.modelPrefab = new("Figure", new Transform());
        looks.modelPrefab.Add<ModelOption>().optionName = "Ember";

        (unit.IsAnActor, looks.Skin) = (true, "Ember");
        unit.RefreshParticles();

        Assert.Equal((true, "Ember"), (unit.IsAnActor, looks.Skin));
    }
}
