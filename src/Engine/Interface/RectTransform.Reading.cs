namespace Engine;

public sealed partial class RectTransform
{
    /// <summary>
    /// As people write it, by distances from the parent's edges: { left: 10, top: 10, width: 200, height: 40 }. Without
    /// a width it reaches to the other edge; with nothing but a width it stands in the middle. "width: fit" makes it as wide
    /// as what it holds. x and y move it from there. "free: true" keeps it out of its parent's layout.
    /// </summary>
    internal void Read(Node node)
    {
        Axis x = Axis.Read(node, "left", "right", "width", "x"), y = Axis.Read(node, "bottom", "top", "height", "y");
        var anchors = node["anchors"].Vector4(new Vector4(x.Low, y.Low, x.High, y.High));
        (anchorLow, anchorHigh) = (new(anchors.X, anchors.Y), new(anchors.Z, anchors.W));
        pivot = node["pivot"].Vector2(new Vector2(x.Pivot, y.Pivot));
        excess = new(x.Excess, y.Excess);
        (FitsWidth, FitsHeight) = (x.Fits, y.Fits);
        IgnoresLayout = node["free"].Bool(false);
        // Distances count to the edges, whatever point the pivot is.
        Place += new Vector2(x.Place + (pivot.X - x.Pivot) * x.Excess, y.Place + (pivot.Y - y.Pivot) * y.Excess);
    }

    /// <summary>What the distances of one direction come to.</summary>
    readonly record struct Axis(float Low, float High, float Pivot, float Excess, float Place, bool Fits)
    {
        public static Axis Read(Node node, string lowEdge, string highEdge, string length, string move)
        {
            Node low = node[lowEdge], high = node[highEdge], size = node[length];
            var (toLow, toHigh, moved) = (low.Float(0), high.Float(0), node[move].Float(0));
            if (!size.Exists)
                return new(0, 1, 0.5f, -toLow - toHigh, (toLow - toHigh) / 2 + moved, false);
            var fits = size.IsText && size.Text() == "fit";
            var own = fits ? 0 : size.Float();
            return low.Exists ? new(0, 0, 0, own, toLow + moved, fits)
                : high.Exists ? new(1, 1, 1, own, moved - toHigh, fits)
                : new(0.5f, 0.5f, 0.5f, own, moved, fits);
        }
    }
}
