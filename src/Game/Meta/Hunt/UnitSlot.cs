using QUON.Utils;
using Tarnwick;
using ZORV_HORDE.Data;

public enum CurrencyType { None, MT, GC }

/// <summary>A creature's place in the hunting grounds. Once paid for, it hunts along.</summary>
public sealed class UnitSlot : Component, IChecked
{
    const string lockedSign = "HuntingGrounds/locked", unlockedSign = "HuntingGrounds/unlocked";

    /// <summary>Shows whether the creature is unlocked.</summary>
    public SpriteRenderer status = null!;

    /// <summary>Shows the creature's price.</summary>
    public Label cost = null!;

    /// <summary>The price tag, which goes once it is paid. Who plays without a mouse chooses the creature by its button.</summary>
    public SceneObject parent = null!;

    /// <summary>The signs of the two currencies on that tag.</summary>
    public SceneObject? gcImage, mtImage;

    /// <summary>The creature hunts already.</summary>
    public bool isUnlocked;

    /// <summary>Anything but galactocoin is paid in mutagen.</summary>
    public CurrencyType currencyType { get; private set; }

    /// <summary>None for a creature that the table has no price for.</summary>
    public UnitUpgrades? UpgradeInfo { get; private set; }

    public bool CostsCoins => currencyType == CurrencyType.GC;

    public void Check(Mistakes mistakes)
    {
        foreach (var sign in ((string[])[lockedSign, unlockedSign]).Where(sign => !Content.Has($"{Sprite.Folder}/{sign}")))
            mistakes.Add(nameof(status), $"the picture '{Sprite.Folder}/{sign}' is missing");
    }

    protected override void OnCreate() => parent.Get<Button>().OrNone()?.OnClick.Add(() => FindInteractableObjects.Instance.Select(Object));
    protected override void OnEnable() => this.WhenPlayerIsKnown(ShowState);

    void ShowState()
    {
        var player = PlayerState.Instance;
        UpgradeInfo = player.MetaData?.unitUpgrades?.Find(row => row.Name == Name);
        isUnlocked |= player.huntingGroundsData.userHuntingunits.Find(hunter => hunter.unitName == Name) is { unlocked: true };
        status.Sprite = ResourceHelper.CachedPng(isUnlocked ? unlockedSign : lockedSign);
        parent.SetActive(!isUnlocked);
        if (isUnlocked)
            return;
        currencyType = Enum.GetValues<CurrencyType>().FirstOrDefault(currency => $"{currency}" == UpgradeInfo?.Currency);
        cost.Text = $"{UpgradeInfo?.Cost}";
        gcImage.OrNone()?.SetActive(CostsCoins);
        mtImage.OrNone()?.SetActive(!CostsCoins);
    }
}

/// <summary>The corner of the hub's room in which the hunters wait.</summary>
public sealed class HuntingGroundsController : Component
{
    static HuntingGroundsController? controller;

    /// <summary>Objects that are there only while the hunting grounds are open.</summary>
    public List<SceneObject> units = [];

    /// <summary>None outside the hub.</summary>
    public static HuntingGroundsController? Instance => controller;

    public void Revealunits(bool reveal) => units.Living().ForEach(unit => unit.SetActive(reveal));

    protected override void OnCreate() => TheOne.FirstWinsOthersRest(ref controller, this);
}
