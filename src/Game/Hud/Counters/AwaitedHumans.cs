using ZORV_HORDE.Waves;

/// <summary>Says for whom the next wave or the victory waits, and where they are. Nothing is seen while waves come by themselves.</summary>
public sealed class AwaitedHumans : HudPiece
{
    /// <summary>Holds the words, and is seen with them.</summary>
    public SceneObject plate = null!;

    /// <summary>Names the last of them, or says how many there are.</summary>
    public Label words = null!;

    /// <summary>Put over each of them: others stand there too, and nobody shall have to search the whole base.</summary>
    public SceneObject mark = null!;

    int shown;

    static List<Entity> Awaited => WaveManager.Instance.OrNone()?.Awaited ?? [];

    protected override void OnCreate() => On.Add(BattlePulse.Instance.OnChange, Refresh);

    /// <summary>Brings the view to one after the other.</summary>
    public void ShowNext()
    {
        if (Awaited is { Count: > 0 } left)
            CycleUnitsCam.Instance.OrNone()?.PanCameraToPointTime(left[shown++ % left.Count].Transform.Position);
    }

    void Refresh()
    {
        var left = Awaited;
        plate.SetActive(left.Count > 0);
        if (left.Count == 0)
            return;
        foreach (var unit in left)
            if (!unit.Below<ObjectiveHighlight>().Alive())
                mark.Copy(unit.Object);
        var lastWave = WaveManager.Instance!.LastWave is null ? null : WaveManager.Instance.Goal;
        var who = left is [var last] ? LocaliseUtil.Format("ui/battle/awaited/one", last.uiInfo.OrNone()?.translatedName ?? last.Name)
            : lastWave is null ? LocaliseUtil.Format("ui/battle/awaited/many", left.Count)
            : LocaliseUtil.Format("ui/battle/awaited/many/last", left.Count, lastWave);
        words.Text = LocaliseUtil.Format(lastWave is null ? "ui/battle/awaited/next" : "ui/battle/awaited/last", who);
    }
}
