using Game;

/// <summary>
/// What one tile shows of a path across it: a line to the next tile, a point, and at its end what is left.
/// </summary>
public abstract class PathPreviewPiece : Component
{
    public Tile? tile;

    /// <summary>Switched on while the piece or its marker is shown.</summary>
    public SceneObject? effect;

    /// <summary>Holds the line; turned and stretched toward the next tile.</summary>
    public SceneObject? line;

    /// <summary>Holds the point; its height also lifts the line.</summary>
    public SceneObject? point;
    public SceneObject? endMarker;

    /// <summary>Marks a tile of a group attack: tinted by <see cref="EnableGAMarker"/>.</summary>
    public SceneObject? marker;

    /// <summary>How much shorter the line is than the way between two tiles.</summary>
    public float gap = 0.2f;
    public readonly SpriteSet lineSprites = new();
    public readonly SpriteSet pointSprites = new();
    public SceneObject? apCanvas;
    public SceneObject? MoveSelectionCanvas;
    public Transform? apCounterParent;

    /// <summary>One picture for each thing that may come of the walk.</summary>
    public sealed class SpriteSet
    {
        public Sprite? normalSprite;
        public Sprite? alertSprite;
        public Sprite? suspiciousSprite;
    }

    /// <summary>Shows this tile's part of the path; the last tile has no next one.</summary>
    public void Enable(Entity? selected, Tile? next) => throw new NotImplementedException();
    public void Disable() => throw new NotImplementedException();

    /// <summary>Shows how a walk that passes here would be taken.</summary>
    public void SetSprites(Unit.AlertState state) => throw new NotImplementedException();

    public void EnableGAMarker(Colour colour) => throw new NotImplementedException();
    public void DisableGAMarker() => throw new NotImplementedException();
    public void EnableMoveSelectionCanvas() => throw new NotImplementedException();
    public void DisableMoveSelectionCanvas() => throw new NotImplementedException();
}
