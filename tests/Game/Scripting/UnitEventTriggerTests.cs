using Game;
using Game.Abilities;
using static Script;
using static UnitEventTrigger;

public sealed class UnitEventTriggerTests : IDisposable
{
    readonly Arena arena = new();
    readonly Entity alien, human;

    public UnitEventTriggerTests() => (alien, human) = (arena.Place(0, 0, Faction.Alien), arena.Place(5, 2, Faction.Human));

    public void Dispose() => arena.Dispose();

    UnitEventTrigger Watch(EventTypeEnum kind, UnitTypeEnum units, Action<UnitEventTrigger>? more = null)
    {
        var trigger = Make<UnitEventTrigger>(it =>
        {
            (it.eventType, it.unitType, it.entities, it.targetLabels, it.aliveOnly) = (kind, units, [human], ["human"], false);
            more?.Invoke(it);
        });
        arena.Frames(1);
        return trigger;
    }

    [Theory]
    [InlineData(EventTypeEnum.Dies)]
    [InlineData(EventTypeEnum.Spawns)]
    [InlineData(EventTypeEnum.GainsHealth)]
    [InlineData(EventTypeEnum.LosesHealth)]
    [InlineData(EventTypeEnum.IsExiled)]
    [InlineData(EventTypeEnum.MovedTiles)]
    [InlineData(EventTypeEnum.ChangesAlertState)]
    [InlineData(EventTypeEnum.Attacks)]
    [InlineData(EventTypeEnum.IsHit)]
    public void What_happens_to_a_human_is_heard_by_those_who_watch_him_and_no_others(EventTypeEnum kind)
    {
        human.health.data.Value = 5;
        var calm = human.unit!.alertState = Unit.AlertState.Calm;
        alien.movement.TeleportUnit(arena[4, 2].Transform);
        var triggers = Enum.GetValues<UnitTypeEnum>().Select(units => Watch(kind, units,
            it => (it.UETChangesAlertState.fromState, it.UETChangesAlertState.toState) = (calm, Unit.AlertState.Alert)))
            .ToList();

        Cause(kind);

        Assert.Equal([true, true, false, true, true], triggers.Select(trigger => trigger.triggered));
        Assert.Equal(human, triggers[0].UnitTriggerEvent!.TriggeringEntity);
    }

    static Ability Template() => new SceneObject("Ability", new Transform()).Add<Ability>();

    void Cause(EventTypeEnum kind)
    {
        Action cause = kind switch
        {
            EventTypeEnum.Dies => () => human.Kill(),
            EventTypeEnum.Spawns => human.OnSpawn,
            EventTypeEnum.GainsHealth => () => human.health.data.Add(1),
            EventTypeEnum.IsExiled => human.Exile,
            EventTypeEnum.MovedTiles => () => arena.Do(human, arena.Actions.move, arena[5, 1].Object),
            EventTypeEnum.Attacks => () => arena.Do(human, arena.Actions.attack, alien.Object),
            EventTypeEnum.IsHit => () => arena.Do(alien, arena.Actions.attack, human.Object),
            _ => () => human.health.data.Subtract(1),
        };
        cause();
    }

    [Theory]
    [InlineData(UnitTypeEnum.Specific, "", true, false)]
    [InlineData(UnitTypeEnum.Specific, "killer", true, true)]
    [InlineData(UnitTypeEnum.Specific, "other", false, false)]
    [InlineData(UnitTypeEnum.Label, "killer", true, true)]
    [InlineData(UnitTypeEnum.Label, "other", false, false)]
    [InlineData(UnitTypeEnum.Label, "killer cause", false, true)]
    [InlineData(UnitTypeEnum.AnyFriendly, "", false, false)]
    [InlineData(UnitTypeEnum.Any, "other", true, false)]
    public void A_death_counts_by_its_killer_and_cause(UnitTypeEnum killers, string asked, bool fires, bool namesKiller)
    {
        var trigger = Watch(EventTypeEnum.Dies, UnitTypeEnum.Specific);
        var dies = trigger.UETDies;
        dies.unitType = killers;
        if (asked != "" && (asked.Contains("killer") ? alien : human).OrNone() is { } meant)
            (dies.attackingEnts, dies.attackingLabels) = ([meant], meant.labels);
        dies.sourceAction = asked.Contains("cause") ? arena.Actions.move : arena.Actions.attack;

        human.Kill(alien, arena.Actions.attack);

        Assert.Equal((fires, namesKiller), (trigger.triggered, dies.AttackingEntity == alien));
    }

    [Theory]
    [InlineData(UnitTypeEnum.Specific, false)]
    [InlineData(UnitTypeEnum.Label, false)]
    [InlineData(UnitTypeEnum.AnyFriendly, false)]
    [InlineData(UnitTypeEnum.AnyEnemy, true)]
    [InlineData(UnitTypeEnum.Any, true)]
    public void Friends_and_enemies_are_those_of_who_sees_and_empty_lists_admit_nobody(UnitTypeEnum seen, bool expected)
    {
        var trigger = Watch(EventTypeEnum.Sees, UnitTypeEnum.Label, it => it.UETSees.canSeeType = seen);

        Bus.onEnterVision.Raise(human, alien);

        Assert.Equal(expected, trigger.triggered);
    }

    [Fact]
    public void Abilities_count_by_their_template()
    {
        var (asked, other) = (Template(), Template());
        var uses = Watch(EventTypeEnum.UsesAbility, UnitTypeEnum.Any, it => it.UETUsesAbility.abilities = [asked]);
        var gains = Watch(EventTypeEnum.GainsAbility, UnitTypeEnum.Specific, it => it.UETGainsAbility.ab = asked);

        foreach (var template in new[] { other, asked })
        {
            Bus.onAbilityActivate.Raise(template, asked, human);
            human.events.onAbilityGained.Raise(template, asked, human);
            Assert.Equal((template == asked, template == asked), (uses.triggered, gains.triggered));
        }
    }

    [Fact]
    public void A_condition_on_a_death_answers_no_before_it_and_compares_rooms_after_it()
    {
        var death = Watch(EventTypeEnum.Dies, UnitTypeEnum.Specific, it => it.UETDies.attackingEnts = [alien]);
        var apart = Make<DifferentRoomsCondition>(it => it.firstEntityEventTrigger = it.secondEntityEventTrigger = death);
        var (yes, no) = (apart.onConditionSuccessful.Counted(), apart.onConditionFailure.Counted());
        Assert.False(Make<HasAbilityCondition>(it =>
            (it.useUnitEventTrigger, it.unitEventTrigger) = (true, death)).IsValidCondition);

        apart.CheckConditions();
        human.Kill(alien);
        apart.CheckConditions();
        alien.Transform.Position = new(20, 0, 20);
        alien.UpdateGridObjects();
        apart.CheckConditions();

        Assert.Equal((1, 2), (yes(), no()));
    }
}
