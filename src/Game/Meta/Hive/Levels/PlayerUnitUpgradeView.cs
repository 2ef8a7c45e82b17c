using Game.Abilities.Effects;
using ZORV_HORDE.Data;
using static LocaliseUtil;
using Changed = Game.Abilities.Effects.StatModEffect.Stat;

/// <summary>Shows what a unit's next level brings and costs, and sells it.</summary>
public sealed partial class PlayerUnitUpgradeView : Component
{
    static PlayerUnitUpgradeView? instance;

    /// <summary>The unit's panel; it makes way for that of an ability.</summary>
    public SceneObject unitUpgradeGO = null!;

    /// <summary>Show the unit's name, its level, and the words on the button.</summary>
    public Label unitNameTextBox = null!, unitLevelTextBox = null!, statusTextBox = null!;

    /// <summary>Says what the unit is good for.</summary>
    public Label? aboutText;

    /// <summary>Shows one of the unit's stats, and what the next level makes of it.</summary>
    public Label hpText = null!, APText = null!, AttackDamage = null!, AttackAction = null!, Dodge = null!, Crit = null!,
        Armour = null!, AttackRange = null!;

    /// <summary>Shows the price of the step, or what stands in the way.</summary>
    public Label MutagenCost = null!;

    /// <summary>Says from which account level on the step is allowed, where mutagen is lacking too.</summary>
    public Label? alsoText;

    /// <summary>Unlocks the unit, or raises it.</summary>
    public Button upgradeButton = null!;

    /// <summary>The colour of the stats of a unit at its last level.</summary>
    public Colour maxLevelDisplayColor = new(0, 0, 1);

    /// <summary>A level or an unlock has been stored.</summary>
    public readonly EventList OnPlayerUnitUpdatedEvent = new();

    /// <summary>What the button buys; none while it buys nothing.</summary>
    LevelOffer? onSale;

    /// <summary>None while the hive's abilities haven't been opened.</summary>
    public static PlayerUnitUpgradeView? Instance => instance;

    /// <param name="unitName">Its object's name.</param>
    public void UpdateView(string unitName)
    {
        MutagenMenuAbilities.Instance.OrNone()?.descriptionView.Object.SetActive(false);
        unitUpgradeGO.SetActive(true);
        onSale = null;
        unitNameTextBox.Text = GetTerm($"units/{unitName.ToLowerInvariant()}") is { Length: > 0 } name ? name : unitName;
        aboutText.Show(GetTerm($"hive/about/{unitName.ToLowerInvariant()}"));
        if (LevelOffer.For(unitName) is { } offer)
        {
            unitLevelTextBox.Text =
                Format("hive/level", offer.Next is null ? offer.Level : Format("hive/step", offer.Level, offer.Level + 1));
            ShowStats(offer);
            (MutagenCost.Text, statusTextBox.Text) = Terms(offer);
        }
        else
            Log.Error($"The table of levels has no row for {unitName}.");
        upgradeButton.Interactable = onSale is not null;
    }

    protected override void OnCreate()
    {
        TheOne.LastWins(ref instance, this);
        upgradeButton.OnClick.Add(Buy);
    }

    /// <summary>Puts the offer on sale, if nothing stands in its way. A lack of mutagen is told before any other.</summary>
    (string Cost, string Status) Terms(LevelOffer offer)
    {
        var (player, cost) = (PlayerState.Instance, Format("hive/level/cost", offer.Price));
        var since = player.userXP.PlayerAccountLevel >= offer.AccountLevel ? ""
            : Format(offer.IsOwned ? "hive/level/upgrade_at" : "hive/level/unlocks_at", offer.AccountLevel);
        var isTooDear = !player.UserWallet.MutagenAvailable(offer.Price);
        alsoText.Show(isTooDear ? since : "");
        if (offer.IsMaxed)
            return (GetTerm("hive/maxed"), GetTerm("hive/level/last"));
        if (isTooDear)
            return (cost, GetTerm("hive/level/too_dear"));
        if (since != "")
            return (GetTerm("hive/too_early"), since);
        onSale = offer;
        return (cost, GetTerm(offer.IsOwned ? "hive/upgrade" : "hive/unlock"));
    }

    /// <summary>The numbers with which the unit goes into battle: what it has learned counts too.</summary>
    void ShowStats(LevelOffer offer)
    {
        var learned = PlayerState.Instance.LearnedBy(offer.Unit).ConvertAll(MutagenUpgradeDB.AbilityOf).Living()
            .SelectMany(ability => ability.GetAll<StatModEffect>()).ToList();
        Show(hpText, "health", stat => stat.HP, Changed.Health);
        Show(APText, "points", stat => stat.AP, Changed.AP);
        Show(AttackAction, "attacks", stat => stat.AttackActions, Changed.AttackAction);
        Show(AttackRange, "range", stat => stat.AttackRange);
        Show(Crit, "critical", stat => stat.Crit, Changed.Crit);
        Show(Armour, "armour", stat => stat.Armor, Changed.Armour);
        Show(Dodge, "dodge", stat => stat.Dodge, Changed.Dodge);
        Show(AttackDamage, "damage", stat => stat.AttackDamage, Changed.DamageBase);

        void Show(Label line, string term, Func<Stat, int> of, Changed? changed = null)
        {
            var gain = (int)learned.Where(effect => effect.stat == changed).Sum(effect => effect.value);
            var (now, next) = (of(offer.Now) + gain, of(offer.Next ?? offer.Now) + gain);
            line.Text = Format($"hive/stat/{term}", next != now ? Format("hive/step", now, next)
                : offer.IsMaxed ? $"<color=#{maxLevelDisplayColor.Hex}>{now}" : now);
        }
    }
}
