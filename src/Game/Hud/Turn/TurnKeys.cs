using UI.Battle;

/// <summary>
/// The keys of the player's turn. They are heard while a blow is shown, too, when their buttons are away: the next alien is
/// chosen at once, and the turn ends as soon as the battle rests.
/// </summary>
public sealed class TurnKeys : Component
{
    /// <summary>The player asked for the end of his turn when it couldn't end yet, and has pressed nothing since.</summary>
    public static bool HasAskedForEnd { get; private set; }

    /// <summary>Heard when they choose an alien.</summary>
    public SoundEvent sound;

    static bool AreHeard => TurnManager.Instance.OrNone() is { waitsForPlayer: true } && HUD.HearsKeys
        && !Interface.Selected.Alive() && !HandleScreenOverlays.IsForbidden;

    protected override void OnStep()
    {
        if (!AreHeard)
            HasAskedForEnd = false;
        else if (Binding.Pressed() is not null)
            Hear(PlayerBindings.Instance.playerActions);
    }

    protected override void OnDisable() => HasAskedForEnd = false;

    void Hear(PlayerActions keys)
    {
        HasAskedForEnd = keys.endTurn.Pressed && Input.LastDevice == Device.Keyboard && TurnManager.IsSomeoneDoingSomething;
        var isBack = keys.cycleUnitsNegative.Pressed;
        if (!isBack && !keys.cycleUnitsPositive.Pressed)
            return;
        // In a lesson, only those that could be clicked.
        var aliens = LifeformManager.Instance.AlienCharacterEntities.FindAll(static unit => Lesson.AllowsTapOn(unit.Object));
        if (isBack)
            aliens.Reverse();
        sound.Post(Object);
        // An order for the group ends the selection: they go on from there.
        var next = TurnManager.Instance.lastSelectedEnt.OrNone() is { } last ? aliens.IndexOf(last) + 1 : 0;
        CycleUnitsButton.CycleSelectionByEntityList([.. aliens.Skip(next), .. aliens.Take(next)], Faction.Alien);
        if (FindInteractableObjects.SelectedUnit.OrNone() is { } chosen)
            TarnwickCursor.Instance.OrNone()?.Follow(chosen.Transform);
    }
}
