/// <summary>The marks that a tile, or a piece of a path, can show.</summary>
public sealed class TileEffects : Component
{
    /// <summary>How high all marks lie above the floor.</summary>
    public const float Height = 0.15f;

    /// <summary>A guard's gaze, at 0.03, would hide it.</summary>
    const float selectionHeight = 0.045f;

    /// <summary>Shows the picture of a tile that can be picked.</summary>
    public SpriteRenderer? tileSelect;

    /// <summary>Shown while a unit watches the tile.</summary>
    public SceneObject? overwatch;

    /// <summary>Marks its tile as one that can be picked. Most never are, so the mark is made when first needed.</summary>
    /// <param name="direction">Where the picture's top points; north for none.</param>
    public void ShowSelection(Sprite? picture, Vector3 direction)
    {
        if (!tileSelect.Alive())
        {
            tileSelect = new SceneObject("Selection", Object).Add<SpriteRenderer>();
            tileSelect.Transform.Position = Transform.Position + new Vector3(0, selectionHeight, 0);
        }
        tileSelect.Sprite = picture;
        tileSelect.Transform.Angles = new(90, MathF.Atan2(direction.X, direction.Z) * Maths.DegreesPerRadian, 0);
        tileSelect.Object.SetActive(true);
    }

    public void HideSelection() => tileSelect.OrNone()?.Object.SetActive(false);
}
