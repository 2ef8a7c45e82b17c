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

    TileEffects? line, point, endMarker, marker;
    APCounter? apCounter;

    /// <summary>Shows this tile's part of the path; the last tile has no next one.</summary>
    public void Enable(Entity? selected, Tile? next)
    {
        var (templates, path) = (DefaultPrefabs.Instance, PathPrediction.Instance);
        Toggle(ref point, templates.TilePoint, true);
        Toggle(ref line, templates.TileLine, next.Alive());
        if (line.Alive())
            Stretch(line.Transform, next!.Transform.Position - Transform.Position);
        ShowPointsLeft(selected.Alive() ? path.PointsLeftAt(Get<Tile>()!, selected) : null);
        SetSprites(path.Warning);
    }

    public void Disable()
    {
        Toggle(ref point, null, false);
        Toggle(ref line, null, false);
        ShowPointsLeft(null);
    }

    void Stretch(Transform line, Vector3 way)
    {
        line.Position += way / 2;
        line.LookAlong(way);
        line.LocalScale = new(1, 1, way.Length() - gap);
    }

    void ShowPointsLeft(int? points)
    {
        Toggle(ref endMarker, DefaultPrefabs.Instance.TileEndMark, points is not null);
        Toggle(ref apCounter, DefaultPrefabs.Instance.apCounter, points is not null);
        apCounter.OrNone()?.SetAPStringText($"{points}");
    }

    /// <summary>Shows how a walk that passes here would be taken.</summary>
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
        }
    }
}
