/// <summary>A unit as the hive's menus know it.</summary>
public sealed class EntityInfo
{
    /// <summary>The unit, or its template.</summary>
    public Entity Entity = null!;

    /// <summary>Its object's name: levels and upgrades are kept by it, in every language.</summary>
    public string Name => Entity.Name;

    public Sprite? Potrait => Entity.Get<UIInfo>().OrNone()?.profilePicture
        ?? Entity.Get<EntityAnimationConfig>().OrNone()?.ProfilePicture;
}

/// <summary>A unit's tile.</summary>
public sealed class CharacterItem : Icon
{
    /// <summary>Shows the unit's name.</summary>
    public Label entityName = null!;

    /// <summary>Shows the unit's face.</summary>
    public Picture potraitImage = null!;

    /// <summary>Seen while the player doesn't have the unit.</summary>
    public SceneObject lockImage = null!;

    /// <summary>What links it to each ability's tile.</summary>
    public List<SceneObject> HexBranches = [];

    /// <summary>Chooses the unit.</summary>
    public Button SelectButton = null!;

    public EntityInfo? EntityIdentity => Data as EntityInfo;

    public override void Refresh()
    {
        if (EntityIdentity is not { } info)
            return;
        (potraitImage.Sprite, entityName.Text) = (info.Potrait, info.Entity.DisplayName);
        lockImage.SetActive(PlayerState.Instance.playerUnitLevels.unitLevels.GetValueOrDefault(info.Name) == 0);
    }

    public void ShowPlayerUnitUpgradeView()
    {
        if (EntityIdentity is { } info)
            PlayerUnitUpgradeView.Instance.OrNone()?.UpdateView(info.Name);
    }
}
