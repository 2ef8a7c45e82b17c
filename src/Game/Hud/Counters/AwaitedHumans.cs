using ZORV_HORDE.Waves;

/// <summary>Says whom the next wave waits for, and where they are. Nothing is seen while waves come by themselves.</summary>
public sealed class AwaitedHumans : HudPiece
{
    /// <summary>Holds the words, and is seen with them.</summary>
    public SceneObject plate = null!;

    /// <summary>Names the last of them, or says how many there are.</summary>
    public Label words = null!;

    /// <summary>Put over the last of them: nobody shall have to search the whole base for him.</summary>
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
        var who = LocaliseUtil.Format("ui/battle/awaited/many", left.Count);
        if (left is [var last])
        {
            who = LocaliseUtil.Format("ui/battle/awaited/one", last.uiInfo.OrNone()?.translatedName ?? last.Name);
            if (!last.Below<ObjectiveHighlight>().Alive())
                mark.Copy(last.Object);
        }
        words.Text = LocaliseUtil.Format(WaveManager.Instance!.LastWave is null ? "ui/battle/awaited/next" : "ui/battle/awaited/last", who);
    }
}
