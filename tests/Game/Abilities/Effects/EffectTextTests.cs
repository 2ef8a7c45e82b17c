using Game.Abilities;
using Game.Abilities.Effects;

public sealed class EffectTextTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    static string Text<T>(Action<T> set) where T : AbilityEffect, new() => ProvingGround.With<T>(effect =>
    {
        effect.aoeConfig.targetConfig.targetTypes = TargetConfig.EffectTargetTypes.User;
        set(effect);
    }, AbilityType.Passive).Get<T>()!.PlainEnglish;

    static List<Ability> Named(string names) => [.. names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name =>
    {
        var ability = new SceneObject(name, new Transform()).Add<Ability>();
        ability.displayName = name;
        return ability;
    })];

    [Theory]
    [InlineData("", "<warning>NO ABILITIES ADDED.</warning>", "Nothing will happen!", "gives a status effect to")]
    [InlineData("A", "gives \"A\" to the user.", "remove one A ability from the user.", "gives A to")]
    [InlineData("A B", "gives \"A\" and \"B\" to", "remove one A and B abilities", "gives A, and B to")]
    [InlineData("A B C", "gives \"A\", \"B\", and \"C\" to", "remove one A, B and C abilities", "gives A, B, and C to")]
    public void Each_effect_lists_abilities_in_its_own_way(string names, string added, string removed, string zoned)
    {
        Assert.Contains(added, Text<AddAbilitiesEffect>(add => add.abilitiesToAdd = Named(names)));
        Assert.Contains(removed, Text<RemoveAbilityEffect>(remove => remove.abilitiesToRemove = Named(names)));
        Assert.Contains(zoned, Text<AbilityZoneEffect>(zone => zone.abilitiesGained = Named(names)));
    }

    [Theory]
    [InlineData(1, true, ", until the next turn tick.  The stat will also revert if the ability is removed.")]
    [InlineData(3, true, ", until there has been 3 turn ticks.  The stat will also revert if the ability is removed.")]
    [InlineData(-1, true, " , forever.  The stat will revert if the ability is removed.")]
    [InlineData(3, false, " , forever.")]
    public void A_stat_change_says_how_long_it_lasts(int duration, bool revertable, string end) =>
        Assert.Equal("Immediately, the ability modifies the HEALTHMAX of the user by 2.5" + end, Text<StatModEffect>(
            mod => (mod.stat, mod.value, mod.duration, mod.revertable) =
                (StatModEffect.Stat.HealthMax, 2.5f, duration, revertable)));

    [Fact]
    public void A_transformation_tells_its_rows_in_the_order_in_which_they_count()
    {
        var (grunt, striker) = (Templates.Get("units/Grunt")!.Get<Entity>(), Templates.Get("units/Striker")!.Get<Entity>());

        var text = Text<TransformEffect>(effect => effect.transformConfig =
        [
            new() { toEntity = grunt, toSkin = "Default" },
            new() { toEntity = striker },
            new() { fromEntity = grunt, fromSkin = "Red", toEntity = striker, toSkin = "Blue" },
        ]);

        Assert.StartsWith("Immediately, the user will be transformed.  If the entity to be transformed is a Grunt "
            + "with the Red skin, it is transformed in to a Striker with the Blue skin, "
            + "otherwise the entity is transformed in to a Grunt.\n\n", text);
    }
}
