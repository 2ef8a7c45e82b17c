using UI.General;

/// <summary>Shows for a while, over a place in the world, what it costs to open the next part of the map.</summary>
public sealed class DoorUnlockCostPreview : Component
{
    /// <summary>Shows the price of the next part of the map.</summary>
    public Label? costText;

    /// <summary>Seconds that it is shown, and that it takes to appear and to go.</summary>
    public float showDuration = 2, fadeAnimationSpeed = 0.3f;

    /// <summary>How eagerly it follows to another place while it is seen.</summary>
    public float moveAnimationSpeed = 12;

    Vector3 currentShowAtPosition, targetShowAtPosition;

    /// <summary>The part of the screen that it fills; none while it is hidden.</summary>
    public Bounds? Place => Get<CanvasGroup>().OrNone() is { Alpha: > 0 } && costText.OrNone()?.Object.Parent.OrNone()?.Transform is RectTransform plate
        ? FreePlace.Of(plate) : null;

    public void ShowUnlockCost(int _cost, Vector3 _position)
    {
        targetShowAtPosition = _position;
        costText.Show(_cost);
        if (Get<FadeInOutCanvasGroup>().OrNone() is not { } group)
            return;
        if (Get<CanvasGroup>()!.Alpha == 0)
            currentShowAtPosition = _position;
        group.FadeIn(fadeAnimationSpeed);
        group.FadeOut(fadeAnimationSpeed, fadeAnimationSpeed + showDuration, false);
    }

    protected override void OnLateStep()
    {
        currentShowAtPosition =
            Vector3.Lerp(currentShowAtPosition, targetShowAtPosition, MathF.Min(Time.Step * moveAnimationSpeed, 1));
        if (Camera.Main.OrNone() is { } eye)
            Transform.Position = eye.ToScreen(currentShowAtPosition) with { Z = 0 };
    }
}
