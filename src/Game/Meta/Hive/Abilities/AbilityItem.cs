using ZORV_HORDE.Data;
using Upgrade = ZORV_HORDE.Data.MutagenUpgrade;

/// <summary>The tile of an ability that mutagen buys: how far the player has come with it, and the next level's price.</summary>
public sealed class AbilityItem : Icon
{
    /// <summary>Shows the ability's icon.</summary>
    public Picture PortraitImage = null!;

    /// <summary>Show the ability's name, the levels that are bought, and the price of the next.</summary>
    public Label upgradeName = null!, LevelNo = null!, price = null!;

    /// <summary>Holds the price, until there is nothing left to learn.</summary>
    public SceneObject? PriceTag;

    /// <summary>Seen while the player could pay for a further level of the ability.</summary>
    public SceneObject UpgradeBadge = null!;

    /// <summary>Seen until the ability's first level is bought.</summary>
    public SceneObject Lock = null!;

    /// <summary>Opens the ability's panel.</summary>
    public Button SelectButton = null!;

    public Upgrade? MutagenUpgrade => Data as Upgrade;

    /// <summary>What the player has bought of the ability; none before its first level.</summary>
    public UserMutagenUpgrade? UserMutagen { get; private set; }

    public bool FullyUpgraded => UserMutagen?.CurrentLevel >= MutagenUpgrade?.effects.Count;

    /// <param name="level">Counted from 0.</param>
    public bool UpgradeAvailable(int level) =>
        MutagenUpgrade?.effects.ElementAtOrDefault(level) is { } effect && PlayerState.Instance.UserWallet.MutagenAvailable(effect.cost);

    public void OnClick()
    {
        if (MutagenUpgrade is { } upgrade)
            MutagenMenuAbilities.OnAbilityClick.Raise(UserMutagen, upgrade, this);
    }

    public override void Refresh()
    {
        if (MutagenUpgrade is not { } upgrade)
            return;
        UserMutagen = PlayerState.Instance.UserMutagenUpgrades.Find(bought => bought.id == upgrade.id);
        var levels = UserMutagen?.CurrentLevel ?? 0;
        (upgradeName.Text, LevelNo.Text) = (upgrade.upgradeName, $"{levels}");
        price.Text = $"{upgrade.effects[Math.Min(levels, upgrade.effects.Count - 1)].cost}";
        PriceTag.OrNone()?.SetActive(!FullyUpgraded);
        UpgradeBadge.SetActive(UserMutagen is not null && UpgradeAvailable(levels));
        Lock.SetActive(UserMutagen is not { isActive: true });
        PortraitImage.Sprite = MutagenUpgradeDB.IconOf(upgrade.upgradeName);
    }

    protected override void OnCreate() => SelectButton.OnClick.Add(OnClick);
}
