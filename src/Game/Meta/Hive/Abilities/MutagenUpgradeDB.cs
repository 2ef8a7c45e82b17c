using Game.Abilities;
using QUON.Utils;
using ZORV_HORDE;
using ZORV_HORDE.Data;
using Upgrade = ZORV_HORDE.Data.MutagenUpgrade;

/// <summary>Which icon each of the mutagen upgrades has.</summary>
public sealed class MutagenUpgradeDB : Component, IChecked
{
    const string key = "MutagenUpgradesIconsDB/MutagenUpgradesIcons";

    /// <summary>One icon for each name in the table of upgrades.</summary>
    public List<Slot> mutagenUpgrades = [];

    public sealed class Slot
    {
        /// <summary>The upgrade's name, as the player reads it.</summary>
        public string name = "";

        /// <summary>The name of a picture in pictures/MutagenUpgradeIcons.</summary>
        public string icon = "";
    }

    /// <summary>The icon of an upgrade; none for an upgrade without a slot.</summary>
    public static Sprite? IconOf(string upgradeName) =>
        ResourceWrapper.Load<SceneObject>(key).OrNone()?.Get<MutagenUpgradeDB>().OrNone()?.Find(upgradeName);

    /// <summary>The template of the ability that a level gives; none if it can't be loaded.</summary>
    public static Ability? AbilityOf(MutagenEffect level) =>
        ResourceWrapper.Load<SceneObject>($"Abilities/{level.abilities}").OrNone()?.Get<Ability>();

    public string GetSprite(string upgradeName) =>
        $"MutagenUpgradeIcons/{mutagenUpgrades.Find(slot => slot.name == upgradeName)?.icon}";

    public void Check(Mistakes mistakes)
    {
        var byUnit = DesignTable.Get<Dictionary<string, Dictionary<string, Upgrade>>>("MutagenUpgrades");
        var names = byUnit.Values.SelectMany(upgrades => upgrades.Values).Select(upgrade => upgrade.upgradeName);
        foreach (var name in names.Distinct().Where(name => Find(name) is null))
            mistakes.Add(nameof(mutagenUpgrades), $"the upgrade '{name}' has no slot, or its icon is no picture");
    }

    Sprite? Find(string upgradeName) => ResourceHelper.CachedPng(GetSprite(upgradeName));
}
