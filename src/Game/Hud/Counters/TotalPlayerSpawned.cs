using Game;
using ZORV_HORDE;

/// <summary>The living aliens, and how many there may be: the Matriarch and as many as she may spawn.</summary>
public sealed class TotalPlayerSpawned : HudPiece
{
    /// <summary>Show how many aliens live, and how many there may be.</summary>
    public Label counter = null!, total = null!;

    static SpawnConfig? Limit => HordeManager.Instance.OrNone()?.PlayerEntity.OrNone()?.Get<SpawnConfig>();

    protected override void OnFirstStep()
    {
        if (TotalPlayerEntitiesManager.TP.OrNone()?.aliveCount.data is not { } alive || Limit.OrNone() is not { } limit)
            return;
        On.Change(alive, (_, _) => Show());
        On.Add(limit.onSpawnLimiChanged, (_, _) => Show());
        Show();

        void Show() => (counter.Text, total.Text) = ($"{alive.Value}", $"{limit.SpawnLimit + 1}");
    }
}
