using UI.Battle;

/// <summary>
/// The keys that choose the next alien. They are heard while a blow is shown, too, when their button is away. The one that ends the turn
/// then does nothing, unless it is held on, and says so.
/// </summary>
public sealed class TurnKeys : Component
{
    /// <summary>Heard when they choose an alien.</summary>
    public SoundEvent sound;

    /// <summary>The key that ends the turn went down for that, and not on a button.</summary>
    bool isEndAsked;

    protected override void OnStep()
    {
        var keys = PlayerBindings.Instance.playerActions;
        if (isEndAsked && HUD.HearsRelease(keys.endTurn))
            InfoNotificationManager.Explain(TurnManager.WhyNotYet);
        isEndAsked = keys.endTurn.Held && (isEndAsked || HUD.HearsPress(keys.endTurn) && !Interface.HasSubmitted);
        var key = keys.cycleUnitsNegative.Pressed ? keys.cycleUnitsNegative : keys.cycleUnitsPositive;
        if (!HUD.HearsPress(key) || !TurnManager.Instance.waitsForPlayer || Interface.Selected.Alive() || HandleScreenOverlays.IsForbidden)
            return;
        sound.Post(Object);
        // In a lesson, only those that could be clicked.
        var aliens = LifeformManager.Instance.AlienCharacterEntities.FindAll(static unit => Lesson.AllowsTapOn(unit.Object));
        if (key == keys.cycleUnitsNegative)
            aliens.Reverse();
        CycleUnitsButton.CycleSelectionByEntityList(aliens, Faction.Alien);
        if (FindInteractableObjects.SelectedUnit.OrNone() is { } chosen)
            TarnwickCursor.Instance.OrNone()?.Follow(chosen.Transform);
    }
}
