using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using Game.Abilities.Triggers;

public sealed class AttackPreviewTests : IDisposable
{
    readonly Arena arena = new() { Equip = Pointing.Equip };
    readonly Pointing pointing = new();
    readonly Entity alien, guard;

    public AttackPreviewTests()
    {
        (alien, guard) = (Place(0, 0, Faction.Alien), Place(3, 0, Faction.Human));
        arena.Frames(1);
        pointing.Taps.Select(alien.Object);
    }

    public void Dispose() => arena.Dispose();

    Entity Place(int x, int y, Faction faction) => arena.Place(x, y, faction, points: 3);

    (string?, string, string, string) Shown => (pointing.Damage, Pointing.Crosshair, pointing.Path, Pointing.Sounds);

    void PointAt(Entity? unit, int frames = 1)
    {
        pointing.Taps.HoverEnter(unit.OrNone()?.Object);
        arena.Frames(frames);
    }

    [Theory]
    [InlineData("the pointer leaves")]
    [InlineData("another is selected")]
    [InlineData("the attack begins")]
    [InlineData("the target is gone")]
    public void Way_target_damage_and_noise_are_shown_until(string what)
    {
        var other = Place(0, 2, Faction.Alien);
        PointAt(guard);
        Assert.Equal(("3", "3,0", "0,0 1,0 2,0", "2,0 3,0"), Shown);

        if (what == "the pointer leaves")
            PointAt(null);
        else if (what == "another is selected")
            pointing.Taps.Select(other.Object);
        else if (what == "the attack begins")
            Arena.Tell(alien, arena.Actions.attack, guard.Object);
        else
            guard.Object.DestroyNow();
        arena.Frames(2);
        Assert.Equal((null, "", "", ""), Shown);
    }

    [Theory]
    [InlineData("the walk takes the points for the blow")]
    [InlineData("no attack left")]
    [InlineData("attacks are forbidden")]
    [InlineData("the target can't be attacked")]
    [InlineData("a human attacks")]
    [InlineData("the target bars the attacker's way out")]
    public void Nothing_is_promised_when(string what)
    {
        alien.ap.data.Value = what == "the walk takes the points for the blow" ? 2 : 3;
        alien.attackActions.data.Value = what == "no attack left" ? 0 : 1;
        guard.canBeAttacked = what != "the target can't be attacked";
        PassiveEffectManager.Instance.passiveEffects.Add(new DisableUnitActionPassiveEffect
        {
            enabled = what == "attacks are forbidden",
            config = new() { targets = [alien], actions = [arena.Actions.attack!] },
        });
        if (what == "the target bars the attacker's way out")
        {
            alien.Transform.Position = arena[2, 0].Transform.Position;
            alien.UpdateGridObjects();
            (alien.hidingSpot = arena.Put<HidingSpot>(2, 0)).externalPoint = guard.CurrentTile!.Transform;
        }
        if (what == "a human attacks")
            pointing.Taps.Select(guard.Object);
        PointAt(what == "a human attacks" ? alien : guard);
        Assert.Equal((null, "", "", ""), Shown);
    }

    [Theory]
    [InlineData(2, false, "1")]
    [InlineData(5, false, "0")]
    [InlineData(5, true, "3")]
    public void The_number_is_what_the_blow_then_takes(int armour, bool pierces, string number)
    {
        guard.SetArmour(armour);
        alien.MainAttack!.pierceArmour = pierces;
        PointAt(guard);
        Assert.Equal(number, pointing.Damage);
        arena.Do(alien, arena.Actions.attack, guard.Object);
        Assert.Equal(number, $"{10 - guard.health.data.Value}");
    }

    [Fact]
    public void An_alien_that_passes_for_a_human_is_shown_its_blow_like_any_other()
    {
        alien.labels.Add("assimilated");
        PointAt(guard);
        Assert.Equal(("3", "3,0", "0,0 1,0 2,0", "2,0 3,0"), Shown);
    }

    [Fact]
    public void The_way_to_a_target_is_shown_also_over_a_tile_that_nobody_has_seen()
    {
        arena[1, 0].tile.tileFOW.fowState = TileVisibilityState.Blackout;
        PointAt(guard);
        Assert.Equal("0,0 1,0 2,0", pointing.Path);
    }

    [Fact]
    public void A_target_that_hides_its_numbers_is_only_marked()
    {
        guard.uiInfo!.displayDamagePreview = false;
        PointAt(guard);
        Assert.Equal((null, "3,0", "0,0 1,0 2,0", ""), Shown);
    }

    [Theory]
    [InlineData(270, false, false, "3")]
    [InlineData(90, false, false, "8")]
    [InlineData(90, true, false, "13")]
    [InlineData(90, false, true, "3")]
    public void What_abilities_would_add_from_behind_counts_once_unless_it_stacks_or_is_had_already(float facing,
        bool stacks, bool isHad, string number)
    {
        var fury = new SceneObject("Fury", new Transform()).Add<Ability>();
        fury.allowMultiple = stacks;
        var (percent, bonus) = (fury.Object.Add<StatModEffect>(), fury.Object.Add<StatModEffect>());
        (percent.stat, percent.value) = (StatModEffect.Stat.DamageMultiplier, 100);
        (bonus.stat, bonus.value) = (StatModEffect.Stat.DamageBonus, 2.9f);
        foreach (var name in new[] { "Ambush", "Stab" })
        {
            var sly = new SceneObject(name, new Transform()).Add<Ability>();
            sly.abilityType = AbilityType.Triggered;
            var trigger = sly.Object.Add<OnPreHitTrigger>();
            (trigger.attackerTypes, trigger.onlyIfBackAttack) = (TriggerTargetTypes.User, true);
            var gift = sly.Object.Add<AddAbilitiesEffect>();
            (gift.abilitiesToAdd, gift.aoeConfig.targetConfig.targetTypes) = ([fury], TargetConfig.EffectTargetTypes.User);
            alien.abilities!.AddAbility(sly);
        }
        if (isHad)
            alien.abilities!.AddAbility(fury);
        guard.Transform.Rotation = Maths.Yaw(facing);
        PointAt(guard);
        Assert.Equal(number, pointing.Damage);
    }

    [Theory]
    [InlineData(TurnManager.TurnType.Alien, 12, true)]
    [InlineData(TurnManager.TurnType.Alien, 3, false)]
    [InlineData(TurnManager.TurnType.Human, 12, false)]
    public void Who_would_hear_the_blow_is_outlined_after_a_moment(TurnManager.TurnType turn, int frames, bool isOutlined)
    {
        Entity near = Place(3, 2, Faction.Human), deaf = Place(4, 0, Faction.Human), far = Place(5, 2, Faction.Human);
        deaf.canHear = false;
        Arena.Turn(turn);
        List<Entity> Outlined() =>
            [.. new[] { alien, guard, near, deaf, far }.Where(unit => unit.uiInfo!.highlight!.overrideColours.Count > 0)];

        PointAt(guard, frames);
        Assert.Equal(isOutlined ? [guard, near] : [], Outlined());
        PointAt(null, 12);
        Assert.Empty(Outlined());
    }
}
