/// <summary>An area that is outlined on the floor. Its pieces stay for the next one that it shows.</summary>
sealed class WangArea(string name)
{
    static readonly int layer = Layers.Find("Highlight");

    readonly SceneObject root = new("Wang type - " + name) { Layer = layer };
    readonly List<(SceneObject Piece, SpriteRenderer? Look)> pieces = [];
    readonly HashSet<PathNode> nodes = [];
    int shown;

    public bool IsAlive => root.Alive();

    public bool Covers(List<PathNode> wanted)
    {
        if (wanted.Count != nodes.Count)
            return false;
        foreach (var node in wanted)
            if (!nodes.Contains(node))
                return false;
        return true;
    }

    public void Clear()
    {
        for (; shown > 0; shown--)
            pieces[shown - 1].Piece.SetActive(false);
        nodes.Clear();
    }

    /// <param name="counts">Whether the second node belongs with the first, so that no line parts them.</param>
    public void Show(List<PathNode> area, WangTileset style, SceneObject? template, Colour colour,
        Func<PathNode, PathNode, bool> counts)
    {
        Clear();
        foreach (var node in area)
            nodes.Add(node);
        if (!template.Alive())
            return;
        foreach (var node in area)
            if (WangTileset.PathNode2RotationIndex(node, nodes, counts) is var mask && style.GetWangConfig(mask) is { } config)
                Lay(node, template, config.pieceSprite, config.GetRotation(mask), colour);
    }

    void Lay(PathNode node, SceneObject template, Sprite? picture, float turn, Colour colour)
    {
        if (shown == pieces.Count)
        {
            var made = template.Copy(root);
            made.Layer = layer;
            pieces.Add((made, made.Below<SpriteRenderer>(inactive: true)));
        }
        var (piece, look) = pieces[shown++];
        piece.Transform.Position = node.Position with { Y = TileEffects.Height };
        piece.Transform.Rotation = Maths.Yaw(turn);
        if (look.Alive())
            (look.Sprite, look.Tint, look.Object.Layer) = (picture, colour, layer);
        piece.SetActive(true);
    }
}
