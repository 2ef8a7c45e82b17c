namespace Engine;

/// <summary>
/// Waits for a scene to stand still: no camera flies, and nothing on the screen fades, slides or is typed. Bodies may breathe.
/// </summary>
sealed class Rest
{
    // The sign at the start stands for less than that.
    const double wanted = 1;

    // Some things never stop, such as a hand that shows where to click.
    const double patience = 10;

    int last;
    double? begun;
    double since;

    /// <summary>Asked once a frame: whether nothing has moved for a second, or something does so all the time.</summary>
    public bool HasCome()
    {
        var now = Look();
        if (now != last)
            (last, since) = (now, Time.RealNow);
        return Time.RealNow - since >= wanted || Time.RealNow - (begun ??= Time.RealNow) >= patience;
    }

    static int Look()
    {
        var all = new HashCode();
        foreach (var camera in Camera.Running)
            all.Add((camera.View, camera.Projection));
        foreach (var shown in Arrangement.Shown)
            if (shown.Canvas.Space == CanvasSpace.Screen)
                all.Add((shown.Graphic.Id, shown.Graphic.Transform.Matrix, shown.Alpha, (shown.Graphic as Picture)?.Tint,
                    (shown.Graphic as Label)?.Text.Length));
        return all.ToHashCode();
    }
}
