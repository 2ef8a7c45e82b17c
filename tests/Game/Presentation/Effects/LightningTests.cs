using Tarnwick;

public sealed class LightningTests
{
    static LightningDamage Bolt(Arena arena, int damage, float? life = null)
    {
        var bolt = Script.Make<LightningDamage>();
        (bolt.damage, bolt.areasToDamage) = (damage, [arena.Put<GridObject>(1, 1), arena.Put<GridObject>(2, 1)]);
        if (life is { } seconds)
            (bolt.doDamageOverTime, bolt.Object.Add<LightningValues>().duration) = (true, seconds);
        arena.Frames(1);
        return bolt;
    }

    [Fact]
    public void One_blow_comes_after_its_delay_through_armour_and_only_on_its_cells()
    {
        using var arena = new Arena();
        Entity struck = arena.Place(1, 1, Faction.Alien), beside = arena.Place(3, 1, Faction.Alien);
        struck.armour.max.baseValue = struck.armour.data.baseValue = 2;
        Bolt(arena, 4).DoDamage();
        arena.Frames(15);
        Assert.Equal(10, struck.health.data.Value);
        arena.Frames(5);
        Assert.Equal((6, 10, DamageType.Laser), (struck.health.data.Value, beside.health.data.Value, struck.lastDamage.DamageType));
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(0.3f)]
    public void Over_time_every_victim_takes_the_total_however_short_the_bolt_lives(float life)
    {
        using var arena = new Arena();
        Entity[] victims = [arena.Place(1, 1, Faction.Alien), arena.Place(2, 1, Faction.Alien)];
        Bolt(arena, 7, life).DoDamage();
        arena.Frames(120);
        Assert.All(victims, victim => Assert.Equal(3, victim.health.data.Value));
    }

    [Fact]
    public void Switching_the_bolt_off_ends_its_strike()
    {
        using var arena = new Arena();
        var victim = arena.Place(1, 1, Faction.Alien);
        var bolt = Bolt(arena, 7, life: 1);
        bolt.DoDamage();
        bolt.Get<LightningValues>()!.DisableLightning(0.2f);
        arena.Frames(120);
        Assert.Equal(10, victim.health.data.Value);
    }

    [Fact]
    public void A_deadly_strike_gives_up_on_the_invincible_and_kills_the_next()
    {
        using var arena = new Arena();
        Entity safe = arena.Place(1, 1, Faction.Alien), doomed = arena.Place(2, 1, Faction.Alien);
        var (bolt, blows) = (Bolt(arena, 3, life: 0.3f), 0);
        (bolt.alwaysKill, safe.invincible.Value) = (true, true);
        safe.events.onBeenHit.Add(() => blows++);
        bolt.DoDamage();
        arena.Frames(60);
        Assert.Equal((1, false), (blows, doomed.IsAlive));
    }
}
