/// <summary>Shows over a unit what an attack would do to it.</summary>
public sealed class DamagePreviewUI : Component
{
    /// <summary>Stays over the unit on the screen.</summary>
    public SceneObject? uiParent;
    public Label? previewText;

    Vector3 worldPosition;

    protected override void OnCreate() => HideDamagePreview();

    public void DisplayDamagePreview(int _damage, Vector3 _position)
    {
        worldPosition = _position;
        if (previewText.Alive())
            previewText.Text = $"{_damage}";
        uiParent.OrNone()?.SetActive(true);
        UpdatePos();
    }

    public void HideDamagePreview() => uiParent.OrNone()?.SetActive(false);

    protected override void OnLateStep() => UpdatePos();

    void UpdatePos()
    {
        if (uiParent.OrNone() is { ActiveSelf: true } shown && Camera.Main.OrNone() is { } eye)
            shown.Transform.Position = eye.ToScreen(worldPosition) with { Z = 0 };
    }
}
