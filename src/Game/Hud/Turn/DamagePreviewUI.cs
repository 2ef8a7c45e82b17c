/// <summary>Shows over a unit what an attack would do to it.</summary>
public sealed class DamagePreviewUI : Component
{
    /// <summary>All that is seen of the preview, which stays over the unit on the screen.</summary>
    public SceneObject? uiParent;

    /// <summary>Shows the damage.</summary>
    public Label? previewText;

    /// <summary>Seen beside the damage when it is more than usual, for a victim who suspects nothing.</summary>
    public SceneObject? surpriseSign;

    /// <summary>What the number stands on: beside the figure, where the attacker's way and its marks don't lie.</summary>
    public SceneObject? plate;

    /// <summary>Told when it is shown, and when it is hidden.</summary>
    public readonly EventList onDisplayDamage = new(), onHideDamage = new();

    Vector3 worldPosition, attackerPosition;

    /// <summary>The part of the screen that it fills; none while it is hidden.</summary>
    public Bounds? Place => uiParent.OrNone() is not { Active: true } || plate.OrNone()?.Transform is not RectTransform side ? null
        : surpriseSign.OrNone() is { Active: true, Transform: RectTransform sign } ? FreePlace.Of(side).With(FreePlace.Of(sign))
        : FreePlace.Of(side);

    protected override void OnCreate() => HideDamagePreview();

    public void DisplayDamagePreview(int damage, Vector3 position, Vector3 from, bool isSurprise)
    {
        uiParent.OrNone()?.SetActive(true);
        onDisplayDamage.Raise();
        (worldPosition, attackerPosition) = (position, from);
        previewText.Show(damage);
        surpriseSign.OrNone()?.SetActive(isSurprise);
        UpdatePos();
    }

    public void HideDamagePreview()
    {
        uiParent.OrNone()?.SetActive(false);
        onHideDamage.Raise();
    }

    protected override void OnLateStep() => UpdatePos();

    void UpdatePos()
    {
        if (uiParent.OrNone() is not { Active: true } shown || Camera.Main.OrNone() is not { } eye)
            return;
        shown.Transform.Position = eye.ToScreen(worldPosition) with { Z = 0 };
        if (plate.OrNone()?.Transform is RectTransform side)
            side.Place = side.Place with
            {
                X = MathF.CopySign(side.Place.X, Vector3.Dot(worldPosition - attackerPosition, eye.Transform.Right)),
            };
    }
}
