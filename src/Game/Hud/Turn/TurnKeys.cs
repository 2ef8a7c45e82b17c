using UI.Battle;

/// <summary>The keys that choose the next alien. They are heard while a blow is shown, too, when their button is away.</summary>
public sealed class TurnKeys : Component
{
    /// <summary>Heard when they choose an alien.</summary>
    public SoundEvent sound;

    /// <summary>To whom they have come in this round.</summary>
    readonly List<Entity> passed = [];
    bool wasBack;

    static bool AreHeard => TurnManager.Instance.OrNone() is { waitsForPlayer: true } && HUD.HearsKeys
        && !Interface.Selected.Alive() && !HandleScreenOverlays.IsForbidden;

    protected override void OnStep()
    {
        if (!AreHeard)
            passed.Clear();
        else
            Hear(PlayerBindings.Instance.playerActions);
    }

    void Hear(PlayerActions keys)
    {
        if (!keys.cycleUnitsPositive.Pressed && !keys.cycleUnitsNegative.Pressed)
            return;
        sound.Post(Object);
        SelectNext(keys.cycleUnitsNegative.Pressed);
        if (FindInteractableObjects.SelectedUnit.OrNone() is { } chosen)
            TarnwickCursor.Instance.OrNone()?.Follow(chosen.Transform);
    }

    /// <summary>In each round they come once to every alien, and to those last that wait for no order. So does their button.</summary>
    public void SelectNext(bool isBack)
    {
        // In a lesson, only those that could be clicked.
        var aliens = LifeformManager.Instance.AlienCharacterEntities.FindAll(static unit => Lesson.AllowsTapOn(unit.Object));
        if (isBack)
            aliens.Reverse();
        if (isBack != wasBack)
            passed.Clear();
        wasBack = isBack;
        // An order for the group ends the selection: they go on from there.
        var last = FindInteractableObjects.SelectedUnit.OrNone() ?? TurnManager.Instance.lastSelectedEnt.OrNone();
        if (last.Alive())
            passed.Add(last);
        if (aliens.TrueForAll(passed.Contains))
            passed.RemoveAll(unit => unit != last);
        var next = last.Alive() ? aliens.IndexOf(last) + 1 : 0;
        CycleUnitsButton.Visit(
            aliens.Skip(next).Concat(aliens.Take(next)).OrderBy(passed.Contains).ThenBy(IsSettled).FirstOrDefault());
    }

    /// <summary>It has an order for the group, or lies in wait.</summary>
    static bool IsSettled(Entity unit) => unit.movement.IsImmobilized || unit.actions.OrNone() is { IsOrderPrepared: true };
}
