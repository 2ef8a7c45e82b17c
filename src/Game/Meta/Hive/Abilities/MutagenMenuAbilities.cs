using Game.Abilities;
using ZORV_HORDE.Data;
using Upgrade = ZORV_HORDE.Data.MutagenUpgrade;

/// <summary>A unit's tile, and beside it one for each ability that mutagen buys it.</summary>
public sealed class MutagenMenuAbilities : Component
{
    /// <summary>The branches of the passive tiles follow those of three active ones.</summary>
    const int firstPassiveBranch = 3;

    static MutagenMenuAbilities? mutagenMenu;

    /// <summary>A tile was clicked: what the player has of its upgrade, the upgrade, and the tile.</summary>
    public static readonly EventList<UserMutagenUpgrade?, Upgrade, AbilityItem> OnAbilityClick = new();

    /// <summary>The unit's tile.</summary>
    public CharacterItem MainCharacter = null!;

    /// <summary>The panel that opens for the tile that is clicked.</summary>
    public AbilityDescriptionView descriptionView = null!;

    /// <summary>The abilities' tiles. The hive fills only the first list, whatever an ability's type.</summary>
    public List<AbilityItem> ActiveAbilites = [], PassiveAbilities = [];

    /// <summary>Sells levels of abilities: what it sells shows on the tiles at once.</summary>
    public ConfirmationPopUp? confirmationPopUp;

    public readonly EventList OnAbilityMenuOpenEvent = new();

    readonly Listening listening = new();

    /// <summary>None while the hive's abilities haven't been opened.</summary>
    public static MutagenMenuAbilities? Instance => mutagenMenu;

    public void InitMainCharacter(EntityInfo info)
    {
        Object.SetActive(true);
        MainCharacter.Data = info;
        Log.Info($"Initializing abilities: {info.Name}");
        Init(info.Name);
        descriptionView.ShowDefaultText(true);
    }

    public void Init(string unitName) => Fill(ActiveAbilites, UpgradesOf(unitName), firstBranch: 0);

    /// <summary>As <see cref="Init"/>, but each type of ability on its own tiles.</summary>
    public void InitAbilies(string unitName)
    {
        var upgrades = UpgradesOf(unitName);
        Fill(ActiveAbilites, upgrades.FindAll(upgrade => upgrade.abilityType == AbilityType.Activated), firstBranch: 0);
        Fill(PassiveAbilities, upgrades.FindAll(upgrade => upgrade.abilityType == AbilityType.Passive), firstPassiveBranch);
    }

    public void ShowConfirmation(UserMutagenUpgrade? bought, Upgrade upgrade, AbilityItem tile)
    {
        descriptionView.Object.SetActive(true);
        PlayerUnitUpgradeView.Instance.OrNone()?.unitUpgradeGO.SetActive(false);
        descriptionView.UpdateData(bought, upgrade, this, tile);
    }

    /// <summary>Brings every tile up to date after a purchase: its badge depends on the mutagen that is left.</summary>
    public void UpgradeItem()
    {
        if (MainCharacter.EntityIdentity is { } info)
            Init(info.Name);
    }

    protected override void OnCreate() => TheOne.LastWins(ref mutagenMenu, this);

    protected override void OnEnable()
    {
        listening.Add(OnAbilityClick, ShowConfirmation);
        if (confirmationPopUp.OrNone() is { } popup)
            listening.Add(popup.OnConfirmClick, UpgradeItem);
        OnAbilityMenuOpenEvent.Raise();
    }

    protected override void OnDisable() => listening.End();

    static List<Upgrade> UpgradesOf(string unitName) =>
        PlayerState.Instance.MetaData?.GetMutagenUpgradesByName(unitName)?.Values.ToList() ?? [];

    void Fill(List<AbilityItem> tiles, List<Upgrade> upgrades, int firstBranch)
    {
        if (upgrades.Count > tiles.Count)
            Log.Warning($"There is no tile for the upgrade {upgrades[tiles.Count].id}.");
        foreach (var (i, tile) in tiles.Index())
        {
            var isUsed = i < upgrades.Count;
            tile.Object.SetActive(isUsed);
            MainCharacter.HexBranches.ElementAtOrDefault(firstBranch + i).OrNone()?.SetActive(isUsed);
            if (isUsed)
                tile.Data = upgrades[i];
        }
    }
}
