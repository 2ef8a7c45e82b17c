/// <summary>Shows over a unit what an attack would do to it.</summary>
public sealed class DamagePreviewUI : Component
{
    /// <summary>All that is seen of the preview, which stays over the unit on the screen.</summary>
    public SceneObject? uiParent;

    /// <summary>Shows the damage.</summary>
    public Label? previewText;

    /// <summary>Told when it is shown, and when it is hidden.</summary>
    public readonly EventList onDisplayDamage = new(), onHideDamage = new();

    Vector3 worldPosition;

    protected override void OnCreate() => HideDamagePreview();

    public void DisplayDamagePreview(int _damage, Vector3 _position)
    {
        uiParent.OrNone()?.SetActive(true);
        onDisplayDamage.Raise();
        worldPosition = _position;
        previewText.Show(_damage);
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
        if (uiParent.OrNone() is { Active: true } shown && Camera.Main.OrNone() is { } eye)
            shown.Transform.Position = eye.ToScreen(worldPosition) with { Z = 0 };
    }
}
