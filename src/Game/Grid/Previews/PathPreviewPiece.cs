using Game;
using QUON.Utils;

/// <summary>
/// What one tile shows of a path across it: a line to the next tile, a point, and at its end what is left. The marks are
/// borrowed: most tiles never show any.
/// </summary>
public abstract class PathPreviewPiece : Component
{
    /// <summary>How much shorter the line is than the way between two tiles.</summary>
    public float gap = 0.2f;

    /// <summary>Asks the player whether the unit is to come here; a tile needs none.</summary>
    public SceneObject? MoveSelectionCanvas;

    TileEffects? line, point, endMarker, marker;
    APCounter? apCounter;

    /// <summary>Shows this tile's part of the path; the last tile has no next one.</summary>
    /// <param name="warning">How the humans would take the whole walk.</param>
    /// <param name="width">Of its line, as a share of the usual.</param>
    public void Enable(Entity? selected, Tile? next, Unit.AlertState warning, float width = 1)
    {
        var templates = DefaultPrefabs.Instance;
        Toggle(ref point, templates.TilePoint, true);
        Toggle(ref line, templates.TileLine, next.Alive());
        if (line.Alive())
            Stretch(line.Transform, next!.Transform.Position - Transform.Position, width);
        ShowPointsLeft(selected.Alive() ? PathPrediction.Instance.PointsLeftAt(Get<Tile>()!, selected) : null);
        SetSprites(warning);
    }

    public void Disable()
    {
        Toggle(ref point, null, false);
        Toggle(ref line, null, false);
        ShowPointsLeft(null);
    }

    void Stretch(Transform line, Vector3 way, float width)
    {
        line.Position = (Transform.Position + way / 2) with { Y = TileEffects.Height };
        line.LookAlong(way);
        line.LocalScale = new(width, 1, way.Length() - gap);
    }

    void ShowPointsLeft(int? points)
    {
        Toggle(ref endMarker, DefaultPrefabs.Instance.TileEndMark, points is not null);
        Toggle(ref apCounter, DefaultPrefabs.Instance.apCounter, points is not null);
        if (points is { } left)
            apCounter.OrNone()?.SetAPStringText(left.ToString());
    }

    void SetSprites(Unit.AlertState warning)
    {
        if (line.OrNone()?.tileSelect.OrNone() is { } lineLook)
            lineLook.Sprite = DefaultPrefabs.Instance.lineSprites[warning];
        if (point.OrNone()?.tileSelect.OrNone() is { } pointLook)
            pointLook.Sprite = DefaultPrefabs.Instance.pointSprites[warning];
    }

    /// <summary>Marks a tile of a group attack: blue where a unit goes, red whom it strikes.</summary>
    public void EnableGAMarker(Colour colour)
    {
        Toggle(ref marker, DefaultPrefabs.Instance.TileTarget, true);
        if (marker.OrNone()?.tileSelect.OrNone() is { } look)
            look.Tint = colour;
    }

    public void DisableGAMarker() => Toggle(ref marker, null, false);

    public void EnableMoveSelectionCanvas()
    {
        if (!MoveSelectionCanvas.Alive())
            return;
        MoveSelectionCanvas.Transform.LocalPosition = Vector3.UnitY;
        MoveSelectionCanvas.Transform.LocalRotation = Quaternion.Identity;
        MoveSelectionCanvas.SetActive(true);
    }

    public void DisableMoveSelectionCanvas() => MoveSelectionCanvas.OrNone()?.SetActive(false);

    protected override void OnEnable()
    {
        if (MoveSelectionCanvas.Alive())
            GlobalEventsManager.Instance.onAttackTarget.Add(EnableMoveSelectionCanvas);
    }

    protected override void OnDisable()
    {
        if (MoveSelectionCanvas.Alive())
            GlobalEventsManager.Instance.onAttackTarget.Remove(EnableMoveSelectionCanvas);
    }

    void Toggle<T>(ref T? piece, T? template, bool on) where T : Component
    {
        if (piece.Alive() == on)
            return;
        if (!on)
        {
            piece!.Object.Recycle();
            piece = null;
        }
        else if (template.Alive())
        {
            piece = template.Spawn(Transform.Position with { Y = TileEffects.Height });
            piece.Object.SetParent(Object);
        }
    }
}
