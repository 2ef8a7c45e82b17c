using Brisko.Widget;

/// <summary>What the player owns, by kind.</summary>
public sealed class InventoryView : TabbedScreen
{
    /// <summary>The pages of the three kinds, and that of all together.</summary>
    public ItemsTab _chestView = null!, _accessoriesView = null!, _boosterView = null!, _allView = null!;

    /// <summary>The page that leaves the room and its creatures in sight.</summary>
    public Widget _unitsView = null!;

    /// <summary>Lies behind an inventory that is <see cref="InventoryType.InGame"/>.</summary>
    public SceneObject? _overlayImage;

    /// <summary>Stays as it is: a battle opens an <see cref="InGameInventoryView"/>.</summary>
    public InventoryType type
    {
        get;
        set
        {
            if ((field = value) != InventoryType.InGame || Transform is not RectTransform rect)
                return;
            var size = rect.Size;
            rect.AnchorLow = rect.AnchorHigh = new(0.5f);
            rect.Size = size;
            _overlayImage.OrNone()?.SetActive(true);
        }
    }

    static StoreController? Room => StoreController.Instance;
    static SceneObject? Wallet => MainUIHandler.Instance.OrNone()?.HUDView.OrNone()?.currencyDisplay;

    public void ShowChests(Toggle tab) => ShowKind(tab, _chestView);
    public void ShowAccessories(Toggle tab) => ShowKind(tab, _accessoriesView);
    public void ShowBoosters(Toggle tab) => ShowKind(tab, _boosterView);
    public void ShowAll(Toggle tab) => ShowPage(tab, _allView);
    public void ShowUnits(Toggle tab) => ShowPage(tab, _unitsView);

    public override void UpdateWidget()
    {
        base.UpdateWidget();
        ArrangeRoom();
        Wallet.OrNone()?.SetActive(false);
    }

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas)
    {
        base.Hide(IsPlayTween, setActive, disableCanvas);
        Wallet.OrNone()?.SetActive(true);
    }

    public override void HideWidget() => ReturnToHub();

    void ShowKind(Toggle tab, ItemsTab page)
    {
        (page._itemDescriptionPanel as ItemDescriptionView).OrNone()?.type = type;
        ShowPage(tab, page);
    }

    void ShowPage(Toggle tab, Widget page)
    {
        Tabs.Show(tab, page);
        if (tab.IsOn)
            ArrangeRoom();
    }

    void ArrangeRoom()
    {
        if (Tabs.prev == _unitsView)
            Room.OrNone()?.ShowCreatures();
        else
        {
            Room.OrNone()?.RevealAllEntities(false);
            Room.OrNone()?.RevealEntitiesToShow(false);
        }
    }
}
