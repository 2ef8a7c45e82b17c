namespace Game.Abilities;

// The pieces from which an effect describes itself.
public abstract partial class AbilityEffect
{
    /// <summary>Its line in the description that an ability writes of itself.</summary>
    public virtual string PlainEnglish => "";

    public string DefaultDelayText =>
        delay <= 0 ? "Immediately" : $"{delay} second{(Maths.Nearly(delay, 1) ? "" : "s")} after activating";

    public string DefaultDurationText =>
        duration <= 0 ? "." : $" at the start of the {tickTurn}'s turn for {duration} turn{(duration > 1 ? "s" : "")}.";

    /// <summary>Such as "all enemies within 2 tiles of the user, but not through walls".</summary>
    public string AreaText => AoE.PlainEnglish("and", _usesPlural: true);

    public bool SelectsNothing => AoE.targetConfig.targetTypes == 0;

    public bool HasOnActivatedMethod => GetType().GetMethod(nameof(OnActivate))!.DeclaringType != typeof(AbilityEffect);

    /// <summary>Why it can't work in this ability; empty when it can.</summary>
    public string Warning(Ability ability) =>
        WarnIf(IsIdleIn(ability), IdleText(ability)) + WarnIf(LacksOriginIn(ability), NoOriginText);

    /// <summary>A warning to the designer, to append to a description.</summary>
    public static string WarnIf(bool isWrong, string what) => isWrong ? $"  <warning>Warning: {what}</warning>" : "";

    internal bool IsIdleIn(Ability owner) => owner.abilityType != AbilityType.Passive && !HasOnActivatedMethod;
    bool LacksOriginIn(Ability owner) => !owner.AvailableTargets.Contains(AoE.origin);

    string IdleText(Ability owner) => $"{GetType().Name} is not supported by the {owner.abilityType} ability type.";

    string NoOriginText => $"The ability does not provide a {AoE.origin} target "
        + "to use as the origin for the effect!.  Ability Effect will not work!";
}
