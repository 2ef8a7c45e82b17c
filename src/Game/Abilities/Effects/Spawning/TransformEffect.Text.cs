namespace Game.Abilities.Effects;

public sealed partial class TransformEffect
{
    public override string PlainEnglish => transformConfig.Count == 0
        ? "<warning>Warning: There is no Entity for the targets to transform into. Nothing will happen!</warning>"
        : $"{DefaultDelayText}, {AreaText} will be transformed.{RowsText}\n\n"
            + $"The entity will {Not(transferOldAbilities)}transfer abilities to the new entity.\n\n"
            + $"Buffs and Debuffs will {Not(transferBuffsAndDebuffs)}be transferred to the new entity.\n\n{LimitText}";

    /// <summary>What the unit of the first row will have: texts name it.</summary>
    public int NewHealth => UpgradeTooltip.Promise(transformConfig[0].toEntity!, User).Health;
    public int NewDamage => UpgradeTooltip.Promise(transformConfig[0].toEntity!, User).Damage;

    string RowsText
    {
        get
        {
            var text = "";
            foreach (var row in Rows)
            {
                text += row.PlainEnglish(isFirst: text == "");
                // It takes everybody: no later row is ever reached.
                if (!row.fromEntity.Alive())
                    break;
            }
            return text;
        }
    }

    string LimitText
    {
        get
        {
            if (transformLimit < 1)
                return "  There is no limit to the number of transformed entities.";
            var (verb, units) = transformLimit == 1
                ? ("is", "1 transformed entity")
                : ("are", $"{transformLimit} transformed entities");
            return $"  This ability allows up to {units} at any given time." + (replaceOldEntities
                ? $"  When there {verb}  already {units}, using this ability will EXILE the oldest before adding a new one."
                : "");
        }
    }

    static string Not(bool does) => does ? "" : "NOT ";
}
