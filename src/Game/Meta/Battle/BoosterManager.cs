using Brisko.Widget;
using Game.Abilities;
using ZORV_HORDE.Data.ShopDataModels;
using ZORV_HORDE.UI;
using Stat = Game.Abilities.Effects.StatModEffect.Stat;

/// <summary>Uses up a booster and lets it work on the swarm. While it lasts, only a rarer one of its kind replaces it.</summary>
public sealed class BoosterManager : GameBehaviour
{
    /// <summary>The ability by which each kind works on a unit.</summary>
    public Ability? apAbility, armourAbility, healthAbility, attackActionAbility, biomassAbility;

    [GameSave] Dictionary<Stat, Booster> CurrentlyActiveBooster = [];

    /// <summary>The latest booster of that kind, also when it has expired.</summary>
    public Booster? LatestOf(Stat stat) => CurrentlyActiveBooster.GetValueOrDefault(stat);

    public void OnBoosterEquip(InventoryItemData item)
    {
        _ = Enum.TryParse(item.Detail("type"), out Stat stat);
        _ = Enum.TryParse(item.Detail("rarity"), out Rarity rarity);
        if (!short.TryParse(item.Detail("amount"), out var amount) || !short.TryParse(item.Detail("turns"), out var turns))
        {
            Log.Error($"The booster {item.item.ItemId} needs whole numbers for 'amount' and 'turns'.");
            return;
        }
        if (LatestOf(stat) is { isExpired: false } running && running.rarity >= rarity)
            return;
        var overlay = Overlay.Show(WidgetName.ACCESSORYLOADING);
        PlayerState.Instance.UseInBattle(item,
            () => overlay.Close(() => ApplyBooster(stat, amount, turns, rarity)), overlay.Fail);
    }

    public void ApplyBooster(Stat stat, int value, int duration, Rarity rarity)
    {
        var booster = CurrentlyActiveBooster[stat] =
            new() { stat = stat, value = value, turnDuration = duration, rarity = rarity };
        booster.CountTurns();
        var ability = stat switch
        {
            Stat.AP => apAbility,
            Stat.Armour => armourAbility,
            Stat.AttackAction => attackActionAbility,
            Stat.Health => healthAbility,
            Stat.Biomass => biomassAbility,
            _ => null,
        };
        if (ability.Alive())
            GlobalEventsManager.Instance.onBoosterApply.Raise(ability, booster);
    }

    public override Task OnPostLoad()
    {
        foreach (var booster in CurrentlyActiveBooster.Values)
            booster.CountTurns();
        if (PlayerState.Instance.paidInBattles.TakeBackItems() is { Count: > 0 } unused)
            PlayerState.Instance.PayInBattle(0, 0, unused, null, Log.Error);
        return base.OnPostLoad();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        GlobalEventsManager.Instance.onBoosterEquip.Add(OnBoosterEquip);
    }
}
