namespace Game.Abilities.Effects;

/// <summary>Lays down a zone that gives abilities to the units in it, for as many turns as the effect lasts.</summary>
public sealed class AbilityZoneEffect : AbilityEffect
{
    [Flags]
    public enum ApplyAbilityEvents { OnEnter = 1, OnStartTurn = 2, OnMoveWithin = 4 }

    /// <summary>Which ability counts as held already: one from anywhere, one from this zone, or none.</summary>
    public enum Scope { Global, Local, None }

    /// <summary>The templates that it gives.</summary>
    public List<Ability> abilitiesGained = [];

    /// <summary>Its tiles go along with what it was laid on.</summary>
    public bool moveWithTarget;

    /// <summary>When it gives; each time to all who are in it.</summary>
    public ApplyAbilityEvents applyAbilityEvents = ApplyAbilityEvents.OnEnter;

    /// <summary>Giving again makes what a unit already has last its full time.</summary>
    public bool shouldTopUp;

    /// <summary>Its end takes away what it gave.</summary>
    public bool clearInstancesOnCancel;

    /// <summary>All its zones end when a unit that carries one dies.</summary>
    public bool clearInstancesOnDeath;

    public Scope scope { get; set; }

    public override string PlainEnglish
    {
        get
        {
            var names = abilitiesGained.Living().ConvertAll(ability => ability.Name);
            var gifts = names.Count == 0 ? "a status effect" : names.FormatList("and");
            return $"{DefaultDelayText}: the zone gives {gifts} to {AreaText}{When}."
                + $" The zone lasts for {duration} turn{(duration == 1 ? "" : "s")}."
                + (shouldTopUp ? $" The zone will refresh {gifts} on affected units{When}" : "")
                + StatModEffect.NoTypesText(this);
        }
    }

    string When => string.Join(", and", new[]
    {
        (Flag: ApplyAbilityEvents.OnStartTurn, Text: $" at the start of the {tickTurn}'s turn"),
        (Flag: ApplyAbilityEvents.OnEnter, Text: " when the zone is entered"),
        (Flag: ApplyAbilityEvents.OnMoveWithin, Text: " when the zone is moved within"),
    }.Where(moment => applyAbilityEvents.HasFlag(moment.Flag)).Select(moment => moment.Text));

    public override IEnumerator OnActivate(Target target)
    {
        abilitiesGained = abilitiesGained.Living().ConvertAll(TemplateOf);
        if (target.targetGO.Alive())
            AddEffectInstance(new AbilityZone(), target);
        yield break;
    }
}
