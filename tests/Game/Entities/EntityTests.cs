using Game;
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
        unit.Damage(Hit(unit, 100, ignoreArmour: true));
        Assert.Equal(10, unit.health.data.Value);
    }

    [Theory]
    [InlineData(false, "3 to 0, losing health, dead for all, dead, hurt, hit")]
    [InlineData(true, "3 to 0, losing health, dead for all, hurt, hit")]
    public void A_death_comes_before_the_pain_and_counts_for_nothing_while_a_save_loads(bool loading, string told)
    {
        using var run = new TestRun();
        var unit = MakeUnit(health: 3);
        LoadLevelManager.loadingFromSlot = loading;
        var heard = new List<string>();
        GlobalEventsManager.Instance.onHealthChanged.Add((old, now, _) => heard.Add($"{old} to {now}"));
        GlobalEventsManager.Instance.onEntityDeath += _ => heard.Add("dead for all");
        unit.events.onHealthDamage.Add(() => heard.Add("losing health"));
        unit.events.onDeath.Add(() => heard.Add("dead"));
        unit.events.onTakeDamage.Add(() => heard.Add("hurt"));
        unit.events.onBeenHit.Add(() => heard.Add("hit"));

        unit.Damage(Hit(unit, 10));

        Assert.Equal(told, string.Join(", ", heard));
    }

    [Fact]
    public void Health_brings_the_dead_back_but_not_the_exiled()
    {
        using var run = new TestRun();
        var unit = MakeUnit(health: 0);
        var (revived, exiled) = (0, 0);
        GlobalEventsManager.Instance.onEntityRevived += _ => revived++;
        GlobalEventsManager.Instance.onEntityExiled += _ => exiled++;

        unit.health.data.Value = 0;
        unit.SetHealth(5);
        Assert.True(unit.IsAlive);
        unit.Exile();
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
        Assert.Equal(isEnemy, MakeUnit(mine).IsMyEnemy(MakeUnit(theirs)));
        Assert.False(MakeUnit(mine).IsMyEnemy(null));
    }

    [Fact]
    public void Kills_in_a_row_add_up_and_a_level_makes_a_unit_stronger()
    {
        using var player = new PlayerRun().SignedIn();
        var before = PlayerRun.Player.userXP.userXP.playerXP;
        foreach (var worth in new[] { 3, 4 })
        {
            var prey = MakeUnit();
            prey.xpWorth = worth;
            prey.health.data.Value = 0;
        }
        PlayerRun.Player.playerUnitLevels.unitLevels["Grunt"] = 3;
        var grunt = new SceneObject("Grunt(Clone)");
        grunt.Add<AttackConfig>();
        var unit = grunt.Add<Entity>();
        player.Settle();
        var kept = "";
        PlayerRun.Player.GetPlayerXP(answer => kept = answer);
        player.Settle();

        Assert.Equal($"{before + 7}", kept);
        var stats = PlayerRun.Player.MetaData!.playerTroopLevelDatas!.Single(row => row.Account_Level == 3).UnitStats["Grunt"];
        Assert.Equal(("Grunt", stats.HP, stats.AP, stats.Dodge, stats.AttackDamage, stats.Crit), (grunt.Name,
            unit.health.data.Value, unit.ap.max.Value, unit.dodge, unit.MainAttack!.damage, unit.MainAttack.Crit));
    }
}
