namespace LOS;

/// <summary>Which of the manager's spheres one camera has in view.</summary>
public sealed class CullingGroup(Camera camera)
{
    readonly HashSet<int> visible = [];

    /// <summary>The sphere at this index has come into view, or has left it.</summary>
    public readonly EventList<int, bool> onStateChanged = new();

    public bool IsVisible(int index) => visible.Contains(index);

    public void Look(ReadOnlySpan<Vector4> spheres)
    {
        var view = camera.Frustum;
        for (var i = 0; i < spheres.Length; i++)
            if (view.Takes(spheres[i].AsVector3(), spheres[i].W) is var isIn && (isIn ? visible.Add(i) : visible.Remove(i)))
                onStateChanged.Raise(i, isIn);
    }

    internal void EraseSwapBack(int index, int last)
    {
        visible.Remove(index);
        if (visible.Remove(last))
            visible.Add(index);
    }
}
