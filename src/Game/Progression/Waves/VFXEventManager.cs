public enum BossChestTypes { Common, Uncommon, Rare, Legendary }

/// <summary>Where a cleared wave and the chest that it earns meet, without knowing each other.</summary>
public static class VFXEventManager
{
    /// <summary>Where the last of the wave fell, whether for its boss or its named one, and how good the chest is.</summary>
    public static readonly EventList<Vector3, Wave.WaveFlag, BossChestTypes> OnBossChestGrant = new();

    /// <summary>The chest has flown to the inventory's button.</summary>
    public static readonly EventList OnBossChestToInventory = new();
}
