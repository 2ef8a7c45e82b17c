using Brisko.Widget;
using Game.Abilities;
using ZORV_HORDE;
using ZORV_HORDE.UI;

/// <summary>Lets the player choose the alien that is to wear an accessory.</summary>
public sealed class AccessoryManager : Component, IChecked
{
    const int outlinePriority = 3;

    /// <summary>The buttons that put the accessory on the chosen alien, and that call it all off.</summary>
    public Button confirm = null!, cancel = null!;

    /// <summary>Asks for an alien, and after it whether that is the one.</summary>
    public SceneObject selectEntity = null!, confirmationPopUp = null!;

    /// <summary>Shows the accessory while the player chooses.</summary>
    public ItemLook? look;

    /// <summary>The inventory, which makes way while the player chooses.</summary>
    public InGameInventory? inventory;

    /// <summary>The outline of the aliens who can be chosen.</summary>
    public Colour highlightColour = new(1, 0, 0);

    readonly Listening whileEnabled = new(), whileChoosing = new();
    readonly List<HighlighterController> outlined = [];
    InventoryItemData? itemData;
    Entity? wearer;

    /// <summary>The accessories that bring an ability: it lies under their id.</summary>
    public static IEnumerable<string> accessoryBoostersName => Content.In("AccessoryBuffs").Select(Content.NameOf);

    OverrideColour Outline => new(highlightColour, outlinePriority);

    public void Check(Mistakes mistakes)
    {
        foreach (var id in accessoryBoostersName.Where(id => !AbilityOf(id).Alive()))
            mistakes.Add($"there is no ability 'AccessoryBuffs/{id}'");
    }

    public void InitializeAccessory(InventoryItemData item)
    {
        DisableUI();
        CloseInventory();
        itemData = item;
        FindInteractableObjects.Instance.DeselecAll();
        ShowHighlightOnSwarmers();
        selectEntity.SetActive(true);
        cancel.Object.SetActive(true);
        look.OrNone()?.Object.SetActive(true);
        look.OrNone()?.Show(item.itemFromCatalog, item.rarity);
        whileChoosing.Add(GlobalEventsManager.Instance.onEntitySelected, OnEntitySelect);
    }

    public void DisableUI()
    {
        whileChoosing.End();
        HideHighlightOnSwarmers();
        foreach (var part in new[] { selectEntity, confirmationPopUp, cancel.Object, look.OrNone()?.Object }.Living())
            part.SetActive(false);
    }

    protected override void OnCreate()
    {
        confirm.OnClick.Add(Confirm);
        cancel.OnClick.Add(DisableUI);
        inventory.OrNone()?.Get<Toggle>()!.OnChange.Add(_ => DisableUI());
    }

    protected override void OnEnable()
    {
        var news = GlobalEventsManager.Instance;
        whileEnabled.Add(news.onAccessoryEquip, InitializeAccessory);
    }

    protected override void OnDisable()
    {
        whileEnabled.End();
        DisableUI();
    }

    static Ability? AbilityOf(string id) => ResourceWrapper.Load<SceneObject>("AccessoryBuffs/" + id).OrNone()?.Get<Ability>();

    void OnEntitySelect(Entity unit)
    {
        HideHighlightOnSwarmers();
        if (!(confirm.Interactable = unit.labels.Contains("Alien")))
            return;
        wearer = unit;
        whileChoosing.End();
        selectEntity.SetActive(false);
        confirmationPopUp.SetActive(true);
    }

    void Confirm()
    {
        DisableUI();
        CloseInventory();
        var (id, unit, overlay) = (itemData!.item.ItemId, wearer, Overlay.Show(WidgetName.ACCESSORYLOADING));
        PlayerState.Instance.EquipItemsToPlayer(itemData,
            () => overlay.Close(() => PutOn(id, unit)),
            reason => overlay.Fail(LocaliseUtil.Format("items/try_again", reason.TrimEnd('.'))));
    }

    /// <summary>There is only one of each, so whoever wears it takes it off.</summary>
    void PutOn(string id, Entity? unit)
    {
        foreach (var alien in LifeformManager.Instance.AlienCharacterEntities)
            if (alien.entityAccessory.OrNone() is { } worn && worn.currentAccessoryName == id)
                worn.RemoveCurrentAccessory();
        unit.OrNone()?.entityAccessory.OrNone()?.EquipAccessory(id, accessoryBoostersName.Contains(id) ? AbilityOf(id) : null);
    }

    /// <summary>Off the stack, or the overlay's going would show it again.</summary>
    void CloseInventory()
    {
        inventory.OrNone()?.Close();
        WidgetManager.Instance.OrNone()?.Pop(WidgetName.INGAME_INVENTORY);
    }

    void ShowHighlightOnSwarmers()
    {
        outlined.AddRange(LifeformManager.Instance.AlienCharacterEntities
            .Select(alien => alien.Below<HighlighterController>()).Living());
        foreach (var outline in outlined)
        {
            outline.AddOverrideColour(Outline);
            outline.OnHoverEnter();
        }
    }

    void HideHighlightOnSwarmers()
    {
        foreach (var outline in outlined.Living())
        {
            outline.RemoveOverrideColour(Outline);
            outline.OnHoverExit();
        }
        outlined.Clear();
    }
}
