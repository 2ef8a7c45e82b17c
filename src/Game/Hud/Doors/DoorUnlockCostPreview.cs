using UI.General;

/// <summary>Shows for a while, over a place in the world, what it costs to open the next part of the map.</summary>
public sealed class DoorUnlockCostPreview : Component
{
    /// <summary>How far around its point the pointer covers the screen, as a share of its height.</summary>
    const float pointerReach = 0.05f;

    /// <summary>Shows the price of the next part of the map.</summary>
    public Label? costText;

    /// <summary>Seconds that it is shown, and that it takes to appear and to go.</summary>
    public float showDuration = 2, fadeAnimationSpeed = 0.3f;

    /// <summary>How eagerly it follows to another place while it is seen.</summary>
    public float moveAnimationSpeed = 12;

    Vector3 currentShowAtPosition, targetShowAtPosition, away;

    /// <summary>The part of the screen that it fills; none while it is hidden.</summary>
    public Bounds? Place => Get<CanvasGroup>().OrNone() is { Alpha: > 0 } && costText.OrNone()?.Object.Parent.OrNone()?.Transform is RectTransform plate
        ? FreePlace.Of(plate) : null;

    public void ShowUnlockCost(int cost, Vector3 position)
    {
        (targetShowAtPosition, away) = (position, Vector3.Zero);
        costText.Show(cost);
        if (Get<FadeInOutCanvasGroup>().OrNone() is not { } group)
            return;
        if (Get<CanvasGroup>()!.Alpha == 0)
            currentShowAtPosition = position;
        group.FadeIn(fadeAnimationSpeed);
        group.FadeOut(fadeAnimationSpeed, fadeAnimationSpeed + showDuration, false);
    }

    protected override void OnLateStep()
    {
        currentShowAtPosition =
            Vector3.Lerp(currentShowAtPosition, targetShowAtPosition, MathF.Min(Time.Step * moveAnimationSpeed, 1));
        if (Camera.Main.OrNone() is not { } eye)
            return;
        Transform.Position = eye.ToScreen(currentShowAtPosition) with { Z = 0 } + away;
        if (Place is not { } place || Kept(eye) is var kept && !kept.Exists(place.Overlaps))
            return;
        var way = FreePlace.WayFor(place, kept);
        (Transform.Position, away) = (Transform.Position + way, away + way);
    }

    /// <summary>What the player looks at there: creatures and piles, the points at the end of the way, and his pointer.</summary>
    static List<Bounds> Kept(Camera eye)
    {
        var pointer = new Vector3(TarnwickCursor.CursorPos, 0);
        var piles = LifeformManager.Instance.AllEntities.Living().FindAll(static unit => unit.IsRendererVisible && unit.HasLabel("Pile"));
        return [.. SignSpacing.Units, .. piles.SelectMany(static pile => FreePlace.OfThing(pile.Object)), .. FloorSign.PlacesSeenBy(eye),
            new Bounds(pointer, pointer).Grown(pointerReach * Screen.Height)];
    }
}
