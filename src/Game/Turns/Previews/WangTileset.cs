/// <summary>A piece of an outline, and which neighbours it suits.</summary>
public sealed class WangConfig
{
    public Sprite? pieceSprite;

    /// <summary>
    /// Sums of neighbours in the area: north 1, north-east 2, east 4 and so on. The piece is turned by 90 degrees for each
    /// place in the list.
    /// </summary>
    public List<int> indices = [];

    public float GetRotation(int mask) => Math.Max(indices.IndexOf(mask), 0) * 90;
}

/// <summary>The pieces of one style of outline.</summary>
public sealed class WangTileset : Component
{
    /// <summary>Copied for each piece; a sprite lies below it.</summary>
    public SceneObject? tileTemplate;
    public List<WangConfig> wangTiles = [];

    /// <summary>
    /// The piece that suits a tile's neighbours; none for neighbours that no piece suits: their tile stays bare.
    /// </summary>
    public WangConfig? GetWangConfig(int mask)
    {
        foreach (var config in wangTiles)
            if (config.indices.Contains(mask))
                return config;
        return null;
    }

    /// <summary>Which neighbours of a node are in the area too, and count.</summary>
    public static int PathNode2RotationIndex(PathNode node, HashSet<PathNode> area, Func<PathNode, PathNode, bool> counts)
    {
        var mask = 0;
        for (var i = 0; i < PathNode.Around.Count; i++)
            if (node.GetSurround(PathNode.Around[i].x, PathNode.Around[i].y).OrNone() is { } neighbour
                && area.Contains(neighbour) && counts(node, neighbour))
                mask |= 1 << i;
        return FixRotationIndexDiagonals(mask);
    }

    /// <summary>A diagonal neighbour shows only together with both that lie beside it.</summary>
    public static int FixRotationIndexDiagonals(int mask)
    {
        for (var corner = 1; corner < 8; corner += 2)
            if ((mask & 1 << corner - 1) == 0 || (mask & 1 << (corner + 1) % 8) == 0)
                mask &= ~(1 << corner);
        return mask;
    }
}
