namespace Game.Abilities.Effects;

/// <summary>Which units are transformed, and into what.</summary>
public sealed class TransformConfig
{
    public const string AnySkin = "Any", DefaultSkin = "Default";

    /// <summary>The template of the units that this is for; none for all.</summary>
    public Entity? fromEntity;

    /// <summary>The skin that they must wear, or "Any".</summary>
    public string fromSkin = "";

    /// <summary>The template of the unit that takes their place.</summary>
    public Entity? toEntity;

    /// <summary>The new unit's skin; empty or "Default" for its template's.</summary>
    public string toSkin = "";

    /// <summary>The row that says most about a unit comes first: by its skin, by its type, for anybody.</summary>
    public int Vagueness => !fromEntity.Alive() ? 2 : fromSkin == AnySkin ? 1 : 0;

    public bool Fits(Entity unit) => !fromEntity.Alive() || fromEntity.identifier == unit.identifier
        && (fromSkin == AnySkin || fromSkin == unit.animationConfig.OrNone()?.Skin);

    public string PlainEnglish(bool isFirst)
    {
        var result = $"is transformed in to a {toEntity!.DisplayName}{(toSkin == DefaultSkin ? "" : $" with the {toSkin} skin")}";
        if (!fromEntity.Alive())
            return $"{(isFirst ? "  The" : ", otherwise the")} entity {result}.";
        var who = fromSkin == AnySkin
            ? $"is a {fromEntity.DisplayName}"
            : $"to be transformed is a {fromEntity.DisplayName} with the {fromSkin} skin";
        return $"{(isFirst ? "  If" : ", otherwise if")} the entity {who}, it {result}";
    }
}
