/*
 * Checks a unit's health, armour, death, rewards, enmity and place on the grid. Simple cases build
 * a bare unit with MakeUnit inside a TestRun and hit it with Hit; cases with rewards use a
 * signed-in player, and those with tiles or turns use an Arena. Many tests subscribe to the unit's
 * events and to the global ones before acting, then compare the order in which they were heard.
 * Rewards reach the player through requests, so these tests let the run settle before they read
 * the outcome.
 */
using Game;
using Game.Actions;
using Tarnwick.Saving;

public sealed class EntityTests
{
    static Entity MakeUnit(Faction faction = Faction.Human, int health = 10)
    {
        var unit = new SceneObject("Someone").Add<Entity>();
        unit.faction = faction;
        unit.SetHealth(health);
        return unit;
    }

    /// <summary>
    /// The attacker is null, so the hit comes from nobody.
    /// </summary>
    static DamageInfo Hit(Entity on, int damage, bool ignoreArmour = false) =>
        new(damage, DamageType.Melee, null, on.Object, null, ignoreArmour, false, null);

    [Theory]
    [InlineData(5, false, false, 7, "hurt hit")]
    [InlineData(5, true, false, 5, "hurt hit")]
    [InlineData(2, false, false, 10, "hit")]
    [InlineData(0, false, true, 10, "")]
    public void Armour_takes_its_share_of_a_hit_and_stays(int damage, bool ignoreArmour, bool dodged, int left, string told)
    {
        using var run = new TestRun();
        var unit = MakeUnit();
        unit.SetArmour(2);
        var heard = new List<string>();
        unit.events.onTakeDamage.Add(() => heard.Add("hurt"));
        unit.events.onBeenHit.Add(() => heard.Add("hit"));

        // Armour of 2 turns a hit of 5 into 3, leaving 7 of 10, and ignoring it leaves 5. A hit of
        // 2 is absorbed: it still counts as a hit, but hurts nobody. A dodged one raises neither
        // event.
        unit.Damage(Hit(unit, damage, ignoreArmour), dodged);

        Assert.Equal((left, 2, told),
            (unit.health.data.Value, unit.armour.data.Value, string.Join(' ', heard)));
    }

    [Fact]
    public void An_invincible_unit_takes_no_damage_however_hard_it_is_hit()
    {
        using var run = new TestRun();
        var unit = MakeUnit();
        unit.invincible.Value = true;
        // The hit is ten times the unit's health and passes armour, so only invincibility can stop
        // it.
        unit.Damage(Hit(unit, 100, ignoreArmour: true));
        Assert.Equal(10, unit.health.data.Value);
    }

    [Fact]
    public void A_death_comes_before_the_pain()
    {
        using var run = new TestRun();
        var unit = MakeUnit(health: 3);
        var heard = new List<string>();
        // Listeners are added after the unit got its health, so its first change from MakeUnit is
        // not heard.
        GlobalEventsManager.Instance.onHealthChanged.Add((old, now, _) => heard.Add($"{old} to {now}"));
        GlobalEventsManager.Instance.onEntityDeath.Add(_ => heard.Add("dead for all"));
        unit.events.onHealthDamage.Add(() => heard.Add("losing health"));
        unit.events.onDeath.Add(() => heard.Add("dead"));
        unit.events.onTakeDamage.Add(() => heard.Add("hurt"));
        unit.events.onBeenHit.Add(() => heard.Add("hit"));

        unit.Damage(Hit(unit, 10));

        // Health stops at 0 although the hit is far larger. Everything about the death, global
        // event before the unit's own, is told before the general events of the hit.
        Assert.Equal("3 to 0, losing health, dead for all, dead, hurt, hit", string.Join(", ", heard));
    }

    [Fact]
    public void Health_brings_the_dead_back_but_not_the_exiled()
    {
        using var run = new TestRun();
        var unit = MakeUnit(health: 0);
        var (revived, exiled) = (0, 0);
        GlobalEventsManager.Instance.onEntityRevived.Add(_ => revived++);
        GlobalEventsManager.Instance.onEntityExiled.Add(_ => exiled++);

        unit.health.data.Value = 0;
        // Raising health from 0 is what revives the unit, and it raises the event once.
        unit.SetHealth(5);
        Assert.True(unit.IsAlive);
        unit.Exile();
        // A second exile has no effect, so the count stays at 1.
        unit.Exile();

        Assert.Equal((false, 1, 1), (unit.IsAlive, revived, exiled));
    }

    [Theory]
    [InlineData(Faction.Mirage, Faction.Mirage, true)]
    [InlineData(Faction.Mirage, Faction.Human, false)]
    [InlineData(Faction.Human, Faction.Mirage, true)]
    [InlineData(Faction.Alien, Faction.Alien, false)]
    [InlineData(Faction.Human, Faction.Alien, true)]
    public void A_mirage_leaves_humans_alone_but_not_they_it(Faction mine, Faction theirs, bool isEnemy)
    {
        using var run = new TestRun();
        // Enmity is not mutual here: a human sees an enemy in a mirage, which sees none in him. A
        // mirage does not attack its own kind either, yet the table expects true for that pair.
        Assert.Equal(isEnemy, MakeUnit(mine).IsMyEnemy(MakeUnit(theirs)));
        Assert.False(MakeUnit(mine).IsMyEnemy(null));
    }

    [Fact]
    public void Kills_in_a_row_add_up_and_a_level_makes_a_unit_stronger()
    {
        using var player = new PlayerRun().SignedIn();
        var before = PlayerRun.Player.userXP.userXP.playerXP;
        // Both kills happen before the run settles, so the second gain must build on the first and
        // not overwrite it: 3 and 4 make 7.
        foreach (var worth in new[] { 3, 4 })
        {
            var prey = MakeUnit();
            prey.xpWorth = worth;
            prey.health.data.Value = 0;
        }
        // The level has to be set before the unit is made, since the unit takes its numbers from
        // it at the start.
        PlayerRun.Player.playerUnitLevels.unitLevels["Grunt"] = 3;
        // Levels and stats are kept under "Grunt", so the suffix of a copy has to be left out of
        // the lookup while the object keeps its name.
        var grunt = new SceneObject("Grunt(Clone)");
        grunt.Add<AttackConfig>();
        var unit = grunt.Add<Entity>();
        player.Settle();
        var kept = "";
        PlayerRun.Player.GetPlayerXP(answer => kept = answer);
        player.Settle();

        Assert.Equal($"{before + 7}", kept);
        // Level 3 picks the row, and the unit's name picks its stats within it.
        var stats = PlayerRun.Player.MetaData!.playerTroopLevelDatas!.Single(row => row.Account_Level == 3).UnitStats["Grunt"];
        Assert.Equal(("Grunt", stats.HP, stats.AP, stats.Dodge, stats.AttackDamage, stats.Crit), (grunt.Name,
            unit.health.data.Value, unit.ap.max.Value, unit.dodge, unit.MainAttack!.damage, unit.MainAttack.Crit));
    }

    [Theory]
    [InlineData(1, true, "Gained 2 XP, Gained 3 mutagen")]
    [InlineData(1, false, "Gained 2 XP")]
    [InlineData(5, true, "Gained 10 XP, Gained 15 mutagen")]
    public void Deaths_at_once_make_one_note_of_each_gain_and_mutagen_is_told_of_only_when_it_has_arrived(int deaths, bool arrives,
        string told)
    {
        using var player = new PlayerRun().SignedIn();
        var notes = new SceneObject("Notes").Add<InfoNotificationManager>();
        (notes.notificationPrefab, notes.notificationAreaParent) = (Templates.Get("screens/battle/Note"), notes.Object);
        // With the line cut the mutagen request fails, so there is no note of it, only of the XP.
        player.Line.IsCut = !arrives;

        for (; deaths > 0; deaths--)
        {
            // Five deaths at these values add up to 10 XP and 15 mutagen, each in one note and not
            // in five.
            var prey = MakeUnit();
            (prey.mutagenWorth, prey.xpWorth) = (3, 2);
            prey.health.data.Value = 0;
        }
        // Nothing has been answered yet, so mutagen must not be mentioned here, even where it will
        // arrive later.
        Assert.DoesNotContain("mutagen", Told(), StringComparison.Ordinal);
        player.Settle();

        // A cut line also has to leave an error behind, so errors are absent exactly where the
        // mutagen arrives.
        Assert.Equal((told, arrives), (Told(), player.TakeErrors().Count == 0));

        // The notes are read anew at each call, as their text changes while the gains add up.
        string Told() => string.Join(", ", notes.AllBelow<Label>().Select(note => note.Text));
    }

    [Fact]
    public void A_kill_runs_to_its_end_on_a_service_that_keeps_no_rewards()
    {
        using var arena = new Arena();
        var network = new SceneObject("Network");
        // The object is switched off while the manager is added, so TestLocal is already set when
        // it starts and the local service is chosen.
        network.SetActive(false);
        network.Add<NetworkManager>().TestLocal = true;
        network.SetActive(true);
        var (alien, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Human));
        (guard.mutagenWorth, guard.xpWorth, guard.health.data.Value) = (3, 2, 1);

        var results = Arena.Tell(alien, arena.Actions.attack, guard.Object);
        // The kill is complete only when the guard is exiled and no action is running any more. An
        // error in handing out rewards could leave the turn busy.
        arena.Until(() => guard.isExiled && !TurnManager.IsSomeoneDoingSomething);

        Assert.IsType<LocalTestingService>(NetworkManager.Instance.NetworkService);
        // The status may be reported more than once, but it has to be a success each time.
        Assert.Equal([ActionResultStatus.Success], results.Distinct());
    }

    /// <summary>
    /// The listed fields have to be the last of those marked for saving, in this very order.
    /// Inherited fields are left out, so each type is checked for itself. A new saved field placed
    /// after them breaks the test.
    /// </summary>
    [Theory]
    [InlineData(typeof(Entity), "biomassToBuild dodge biomassWorth biomassConsumeMultiplier")]
    [InlineData(typeof(AttackConfig), "groupAttackTarget Crit")]
    public void Numbers_that_play_changes_are_saved_after_all_others(Type type, string last) => Assert.EndsWith(last,
        string.Join(' ', type.GetFields().Where(field => field.DeclaringType == type)
            .Where(field => field.IsDefined(typeof(GameSaveAttribute), false)).Select(field => field.Name)));

    [Fact]
    public void An_assimilated_alien_passes_until_the_guard_is_hurt()
    {
        using var arena = new Arena();
        var (guard, alien) = (arena.Place(0, 0, Faction.Human), arena.Place(1, 0, Faction.Alien));
        alien.labels.Add("Assimilated");
        // With the second argument the label hides the alien; without it the alien is an enemy as
        // ever.
        Assert.Equal((false, true), (guard.IsMyEnemy(alien, true), guard.IsMyEnemy(alien)));

        // The hit names no attacker. Being hurt is enough to alert the guard, and an alerted guard
        // sees through the label.
        guard.Damage(Hit(guard, 1));

        Assert.Equal((Unit.AlertState.Alert, true), (guard.unit!.alertState, guard.IsMyEnemy(alien, true)));
    }

    [Fact]
    public void A_new_unit_is_announced_before_it_arrives_and_each_turn_fills_it_up()
    {
        using var arena = new Arena();
        var unit = arena.Place(2, 1, Faction.Alien, points: 5);
        var heard = new List<string>();
        unit.events.onSpawn.Add(() => heard.Add("made"));
        // For a new unit both ends of the arrival are its own tile, as it came from nowhere else.
        GlobalEventsManager.Instance.onEntityReachedTile.Add((_, from, to) => heard.Add($"arrives {from == to && to == arena[2, 1].tile}"));
        unit.events.onTurnStart.Add(() => heard.Add($"{unit.ap.data.Value} and {unit.attackActions.data.Value}"));
        (unit.ap.data.Value, unit.attackActions.data.Value, unit.completedTurn, unit.movement.Diagonals) = (0, 0, true, 3);

        unit.OnSpawn();
        // The arrival is reported a frame after the spawn, so it has to be waited for before the
        // turn begins.
        arena.Frames(1);
        unit.OnTurnStart();

        // The turn's event is raised after the points are filled, since the listener already reads
        // 5 and 1 where both were 0.
        Assert.Equal(["made", "arrives True", "5 and 1"], heard);
        Assert.Equal((false, 0), (unit.completedTurn, unit.movement.Diagonals));
    }

    [Fact]
    public void A_unit_that_is_carried_changes_its_cell_with_its_bearer()
    {
        using var arena = new Arena();
        var (bearer, burden) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Human));
        // The burden hangs two levels below the bearer, so looking at direct children would miss
        // it.
        burden.Object.SetParent(new SceneObject("Back", bearer.Object));

        bearer.Transform.Position = new(3, 0, 2);
        // Only the bearer is updated. The burden stood one tile to its right and keeps that
        // distance, so it ends on 4,2.
        bearer.UpdateGridObjects();

        Assert.Equal((arena[3, 2].tile, arena[4, 2].tile), (bearer.CurrentTile, burden.CurrentTile));
    }

    [Fact]
    public void A_hit_from_a_cutscene_is_known_as_one()
    {
        using var run = new TestRun();
        var (unit, cutscene) = (MakeUnit(), new SceneObject("Ambush").Add<Cutscene>());
        // What counts is the Cutscene component on the attacker; a unit or no attacker at all
        // gives false.
        Assert.Equal([true, false, false], new[] { cutscene.Object, unit.Object, null }.Select(attacker =>
            new DamageInfo(1, DamageType.None, attacker, unit.Object, null, false, false, null).IsCinematicDamage));
    }
}
