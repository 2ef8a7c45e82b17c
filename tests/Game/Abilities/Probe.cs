using Game.Abilities;
using Target = Game.Abilities.Target;

/// <summary>An effect that writes down what it is asked to do, and takes as long as a test likes.</summary>
sealed class Probe : AbilityEffect
{
    public string word = "";
    public float seconds;
    public bool lasts;

    public List<string> Heard { get; set; } = [];

    public override string PlainEnglish => $"{DefaultDelayText}, {word}{DefaultDurationText}";

    /// <summary>The template of an ability with one probe for each of the settings.</summary>
    public static Ability Template(Action<Ability>? set, params Action<Probe>[] probes)
    {
        var ability = new SceneObject("Probing", new Transform()).Add<Ability>();
        ability.activatedAbilityConfig.pickMode = ActivatedAbilityConfig.PickMode.None;
        foreach (var prepare in probes)
            prepare(ability.Object.Add<Probe>());
        set?.Invoke(ability);
        return ability;
    }

    /// <summary>Gives a unit such an ability; its probes and the end of each use write into one list.</summary>
    public static (Ability Ability, List<string> Heard) Give(Entity unit, Action<Ability>? set, params Action<Probe>[] probes)
    {
        var heard = new List<string>();
        var given = unit.abilities!.CreateAbility(Template(set, probes),
            copy => copy.GetAll<Probe>().ForEach(probe => probe.Heard = heard))!;
        unit.events.onAbilityFinish.Add((_, ability, _) => heard.AddRange(ability == given ? ["end"] : []));
        return (given, heard);
    }

    public static void Use(Ability ability) => ability.OnActivate([new(ability.User!.Object, TargetType.User)]);

    public override IEnumerator OnActivate(Target target)
    {
        if (seconds > 0)
            yield return Wait.Seconds(seconds);
        if (lasts)
            AddEffectInstance(new Trace(), target);
        Heard.Add(word);
    }

    sealed class Trace : EffectInstance<Probe>;
}
