/// <summary>
/// Shows how far a closed door would be heard, while the pointer rests on it beside the selected unit.
/// </summary>
public sealed class DoorSoundPreview : Component, IInteractable
{
    SceneObject? soundPreview;

    public void OnHoverEnter()
    {
        if (soundPreview.Alive() || Get<Door>().OrNone() is not { IsShut: true, isLocked: false } door
            || !TurnManager.IsPlayersTurn)
            return;
        if (FindInteractableObjects.Instance.OrNone()?.Selectable.OrNone()?.Get<Entity>().OrNone() is { } unit
            && door.IsEntityStandingAtEnterPoint(unit.CurrentTile.OrNone()?.gridObject) && AllowEntity(unit))
            soundPreview = HearingSystem.Instance.OrNone()?.GenerateSoundPreview(Object, door.DoorMiddle,
                HearingSystem.SoundType.Standard, door.soundRangeEnum);
    }

    public void OnHoverExit()
    {
        if (soundPreview.Alive())
            soundPreview.Destroy();
        soundPreview = null;
    }

    public void OnClick() { }

    /// <summary>It may pass, and is at rest.</summary>
    public bool AllowEntity(Entity entity) =>
        entity.abilities.OrNone() is not { HasAbilityInUse: true }
        && !(entity.actions.Alive() && entity.actions.ActionInUse.Alive())
        && (entity.faction & ~Get<Door>()!.allowedFactions) == 0;
}
