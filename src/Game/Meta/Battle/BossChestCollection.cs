/// <summary>Grants the chest that a boss or a named human leaves, and lets it fly to the inventory's button.</summary>
public sealed class BossChestCollection : Component, IChecked
{
    const int types = 4;

    /// <summary>Where the chest flies to.</summary>
    public SceneObject endPointGO = null!;

    /// <summary>Boss chests from common to legendary, then those of encounters; each named as the item it grants.</summary>
    public List<Sprite> chestIcons = [];

    /// <summary>How wide the chest is at a scale of 1.</summary>
    public float size = 200;

    public void Check(Mistakes mistakes)
    {
        if (chestIcons.Count != 2 * types)
            mistakes.Add(nameof(chestIcons), $"there must be {2 * types} of them");
    }

    public void PerformTween(Vector3 startPoint, Wave.WaveFlag waveFlag, BossChestTypes type)
    {
        var isBoss = waveFlag.HasFlag(Wave.WaveFlag.HasBoss);
        var icon = isBoss ? chestIcons[(int)type]
            : waveFlag.HasFlag(Wave.WaveFlag.HasEncounter) ? chestIcons[types + (int)type] : null;
        if (PlayerState.Instance.IsInitialized)
            PlayerState.Instance.PayInBattle(0, 0, icon is null ? [] : [icon.Name],
                () => InfoNotificationManager.Tell(isBoss ? "items/acquired/boss" : "items/acquired/encounter"), Log.Error);
        Fly(MakeChest(icon, Camera.Main.OrNone()?.ToScreen(startPoint) ?? default));
    }

    protected override void OnEnable() => VFXEventManager.OnBossChestGrant.Add(PerformTween);
    protected override void OnDisable() => VFXEventManager.OnBossChestGrant.Remove(PerformTween);

    RectTransform MakeChest(Sprite? icon, Vector3 onScreen)
    {
        var picture = new SceneObject("chestImage").Add<Picture>();
        (picture.Sprite, picture.enabled, picture.OwnPixels, picture.CatchesPointer) = (icon, icon != null, true, false);
        picture.Object.SetParent(Object, keepWorld: false);
        var chest = picture.Rect;
        chest.AnchorLow = chest.AnchorHigh = new(0.5f);
        (chest.Size, chest.Position, chest.LocalScale) = (new(size), onScreen with { Z = 0 }, new(0.5f));
        return chest;
    }

    void Fly(RectTransform chest)
    {
        var start = chest.LocalPosition;
        chest.ScaleTo(new(0.8f), 0.2f).Eased(Ease.Linear);
        var rise = chest.MoveLocallyTo(start with { Y = 3 }, 0.2f).Eased(Ease.Linear);
        var dip = chest.MoveLocallyTo(start with { Y = -20 }, 0.2f).Eased(Ease.Linear).After(rise);
        chest.MoveTo(endPointGO.Transform.Position, 0.5f).Eased(Ease.InCubic).After(dip)
            .Then(() => VFXEventManager.OnBossChestToInventory.Raise());
        chest.ScaleTo(Vector3.Zero, 0.4f).Eased(Ease.Linear).After(0.7f).Then(chest.Object.Destroy);
    }
}

/// <summary>Lets the inventory's button swell as a chest arrives.</summary>
public sealed class InventoryChestReceiveVFX : Component
{
    public void PerformTween() =>
        Transform.ScaleTo(Vector3.One, 0.3f).Eased(Ease.InCubic).After(Transform.ScaleTo(new(1.2f), 0.3f).Eased(Ease.OutCubic));

    protected override void OnEnable() => VFXEventManager.OnBossChestToInventory.Add(PerformTween);
    protected override void OnDisable() => VFXEventManager.OnBossChestToInventory.Remove(PerformTween);
}
