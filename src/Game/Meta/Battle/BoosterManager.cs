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

    /// <summary>The booster that works already and doesn't make way for this one; none when this one would work.</summary>
    public Booster? RivalOf(InventoryItemData item)
    {
        var (stat, rarity) = KindOf(item);
        return LatestOf(stat) is { isExpired: false } running && running.rarity >= rarity ? running : null;
    }

    static (Stat Stat, Rarity Rarity) KindOf(InventoryItemData item)
    {
        _ = Enum.TryParse(item.Detail("type"), out Stat stat);
        _ = Enum.TryParse(item.Detail("rarity"), out Rarity rarity);
        return (stat, rarity);
    }

    public void OnBoosterEquip(InventoryItemData item)
    {
        if (!short.TryParse(item.Detail("amount"), out var amount) || !short.TryParse(item.Detail("turns"), out var turns))
        {
            Log.Error($"The booster {item.item.ItemId} needs whole numbers for 'amount' and 'turns'.");
            return;
        }
        if (RivalOf(item) is not null)
            return;
        var (stat, rarity) = KindOf(item);
        var overlay = Overlay.Show(WidgetName.ACCESSORYLOADING);
        PlayerState.Instance.UseInBattle(item,
            () => overlay.Close(() =>
            {
                ApplyBooster(stat, amount, turns, rarity);
                InfoNotificationManager.Tell("items/booster/works", item.itemFromCatalog.DisplayName);
            }), overlay.Fail);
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
