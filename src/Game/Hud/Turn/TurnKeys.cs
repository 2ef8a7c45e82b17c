using UI.Battle;

/// <summary>The keys that choose the next alien. They are heard while a blow is shown, too, when their button is away.</summary>
public sealed class TurnKeys : Component
{
    /// <summary>Heard when they choose an alien.</summary>
    public SoundEvent sound;

    protected override void OnStep()
    {
        var keys = PlayerBindings.Instance.playerActions;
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
