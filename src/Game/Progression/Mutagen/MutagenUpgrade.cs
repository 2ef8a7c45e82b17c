using Game.Abilities;
using Tarnwick.Saving;

namespace Game.Mutagen;

/// <summary>One level of an upgrade.</summary>
public sealed class MutagenEffect
{
    /// <summary>What the level costs, in the campaign's mutagen.</summary>
    public int cost;

    /// <summary>The templates of the abilities that the level gives.</summary>
    public List<Ability> abilities = [];
}

/// <summary>Something that the campaign's tree can teach one kind of alien.</summary>
[GameSavePrefab]
public sealed class MutagenUpgrade : Component
{
    /// <summary>The term of the upgrade's name.</summary>
    [Term] public string upgradeName = "";

    /// <summary>The template of the alien that learns it.</summary>
    public Entity? unit;

    /// <summary>Whether the player uses what is learnt, or it works by itself.</summary>
    public AbilityType abilityType;

    /// <summary>The upgrade's levels, the lowest first.</summary>
    public List<MutagenEffect> effects = [];

    /// <summary>The terms of the upgrade's rule and of its flavour.</summary>
    [Term] public string tooltip = "", tooltip2 = "";

    /// <summary>The upgrade's sign in the tree.</summary>
    public Sprite? icon;

    [GameSave] public string Hash => HashConversion.Object2Hash(this);

    public string TranslatedName => LocaliseUtil.GetTerm(upgradeName);
    public string TranslatedTip => LocaliseUtil.GetTerm(tooltip);
    public string TranslatedFlavour => LocaliseUtil.GetTerm(tooltip2);
    public bool isActiveAbility => abilityType == AbilityType.Activated;

    public string OnDescribe() => tooltip;
    public MutagenEffect? GetMutagenEffectByLevel(int level) => effects.GetSafe(level);
}
