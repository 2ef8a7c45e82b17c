using static Script;

public sealed class FateTriggerTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    List<Entity> Humans(int count) => [.. Enumerable.Range(0, count).Select(x => arena.Place(x, 0, Faction.Human))];

    T Ready<T>(Action<T>? data = null) where T : Component, new()
    {
        var trigger = Make(data);
        arena.Frames(1);
        return trigger;
    }

    [Fact]
    public void Targets_are_counted_as_they_die_and_stay_counted_when_they_are_gone()
    {
        var humans = Humans(3);
        var trigger = Ready<KillTrigger>(it => it.targetEntities = humans[..2]);
        var updates = trigger.onUpdate.Counted();

        humans[2].Kill();
        humans[0].Kill();
        humans[0].Object.DestroyNow();
        Assert.Equal((1, 2, 1, false), (trigger.TotalKills, trigger.RequiredKills, updates(), trigger.triggered));
        humans[1].Kill();

        Assert.Equal((2, 3, true), (trigger.TotalKills, updates(), trigger.triggered));
    }

    [Fact]
    public void A_body_that_is_exiled_is_not_killed_a_second_time_and_an_escape_lowers_what_is_asked()
    {
        var humans = Humans(3);
        var trigger = Ready<KillTrigger>(it =>
            (it.mode, it.labels, it.exileCountsAsDeath, it.escapeAltersRequirement) =
                (KillTrigger.Mode.UnitType, ["human"], true, true));

        foreach (var victim in humans[..2])
        {
            victim.Kill();
            victim.Exile();
        }
        Assert.Equal((2, false), (trigger.TotalKills, trigger.triggered));
        humans[2].Flee();

        Assert.Equal((2, 2, true), (trigger.TotalKills, trigger.RequiredKills, trigger.triggered));
        trigger.RequiredKills = 9;
        Assert.Equal(3, trigger.RequiredKills);
    }

    [Fact]
    public void Switched_off_and_on_again_some_listen_anew_and_some_never()
    {
        var (human, alien) = (Humans(1)[0], arena.Place(3, 2, Faction.Alien));
        Trigger[] triggers = [Ready<KillTrigger>(it => it.targetEntities = [human]), Ready<UnitKilledTrigger>()];
        foreach (var trigger in triggers)
            (trigger.enabled, trigger.enabled) = (false, true);

        alien.Kill();
        Assert.False(triggers[1].triggered);
        human.Kill();

        Assert.Equal([false, true], triggers.Select(trigger => trigger.triggered));
    }

    [Fact]
    public void Escapes_run_the_list_from_the_last_target_on()
    {
        var humans = Humans(3);
        var times = Ready<EscapedTrigger>(it => it.targetEntities = humans[..2]).onTriggered.Counted();

        var after = humans.ConvertAll(human =>
        {
            human.Flee();
            return times();
        });

        Assert.Equal([0, 1, 2], after);
    }

    [Theory]
    [InlineData(EntitySpawnedTrigger.Mode.Specific, "Grunt Grunt", "Grunt", true)]
    [InlineData(EntitySpawnedTrigger.Mode.Specific, "Grunt Striker", "Grunt Grunt", false)]
    [InlineData(EntitySpawnedTrigger.Mode.Specific, "Grunt Striker", "Striker Husk Grunt", true)]
    [InlineData(EntitySpawnedTrigger.Mode.Any, "Grunt Striker", "Grunt Husk", false)]
    [InlineData(EntitySpawnedTrigger.Mode.Any, "Grunt Striker", "Grunt Grunt", true)]
    public void New_units_fill_the_places_that_are_asked_for(EntitySpawnedTrigger.Mode mode, string asked, string made,
        bool expected)
    {
        var unit = arena.Place(0, 0, Faction.Alien);
        var trigger =
            Ready<EntitySpawnedTrigger>(it => (it.mode, it.labels, it.requiredNumber) = (mode, [.. asked.Split(' ')], 2));

        foreach (var kind in made.Split(' '))
        {
            unit.labels = [kind];
            Bus.onEntitySpawned.Raise(unit);
        }

        Assert.Equal(expected, trigger.triggered);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 2)]
    public void A_transformation_needs_all_labels_or_one(bool needsAll, int expected)
    {
        var (old, now) = (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Alien));
        var times = Ready<TransformedTrigger>(it => (it.newEntityLabels, it.requiresAllNewLabels) = (["Alien", "Tank"], needsAll))
            .onTriggered.Counted();

        Bus.onEntityTransformed.Raise(old, now);
        Bus.onEntityTransformed.Raise(old, now);

        Assert.Equal(expected, times());
    }

    [Fact]
    public void Only_humans_react_and_a_meal_counts_once()
    {
        var (human, alien) = (Humans(1)[0], arena.Place(3, 2, Faction.Alien));
        var reactions = Ready<EnemyReactTrigger>(it => it.repeatingTrigger = true).onTriggered.Counted();
        var meals = Ready<ConsumedTrigger>(it => it.repeatingTrigger = true).onTriggered.Counted();

        foreach (var unit in new[] { alien, human })
        {
            Bus.onSoundHeard.Raise(unit);
            Bus.onReactToblood.Raise(unit);
            Bus.onEntityConsumed.Raise(unit);
        }

        Assert.Equal((2, 1), (reactions(), meals()));
    }

    [Fact]
    public void A_share_of_health_is_rounded_down()
    {
        var human = Humans(1)[0];
        human.SetHealth(5);
        var trigger = Ready<HealthValueTrigger>(it =>
            (it.entity, it.operation, it.percentage) = (human, HealthValueTrigger.Operator.LessOrEqual, 50));

        human.health.data.Value = 3;
        Assert.False(trigger.triggered);
        human.health.data.Value = 2;

        Assert.True(trigger.triggered);
    }

    [Fact]
    public void A_stat_trigger_that_is_switched_on_again_looks_at_once()
    {
        var human = Humans(1)[0];
        var trigger =
            Ready<StatTrigger>(it => (it.entities, it.operation, it.targetValue) = ([human], StatTrigger.Operator.LessThan, 3));
        trigger.enabled = false;

        Make<StatAction>(it => (it.statOperation, it.amount, it.unitType, it.labels) =
            (StatAction.StatOperationEnum.Remove, 20, UnitTypeEnum.Label, ["Human"])).DoAction();
        Assert.Equal((0, false), (human.ap.data.Value, trigger.triggered));
        trigger.enabled = true;

        Assert.True(trigger.triggered);
    }
}
