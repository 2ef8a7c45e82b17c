using UI.General;

/// <summary>Shows for a while, over a place in the world, what it costs to open the next part of the map.</summary>
public sealed class DoorUnlockCostPreview : Component
{
    public Label? costText;

    /// <summary>Seconds that it is shown, and that it takes to appear and to go.</summary>
    public float showDuration = 2;
    public float fadeAnimationSpeed = 0.3f;

    Vector3 targetShowAtPosition;

    public void ShowUnlockCost(int _cost, Vector3 _position)
    {
        targetShowAtPosition = _position;
        if (costText.Alive())
            costText.Text = $"{_cost}";
        if (Get<FadeInOutCanvasGroup>().OrNone() is not { } group)
            return;
        group.FadeIn(fadeAnimationSpeed);
        group.FadeOut(fadeAnimationSpeed, delay: fadeAnimationSpeed + showDuration);
    }

    protected override void OnLateStep()
    {
        if (Camera.Main.OrNone() is { } eye)
            Transform.Position = eye.ToScreen(targetShowAtPosition) with { Z = 0 };
    }
}
