/// <summary>Sets a civilian to work when the state begins, if he stands at a place for that.</summary>
public sealed class Mec_AssignToInterestPoint : StateBehaviour
{
    protected override void OnEnter(Animator animator, string state)
    {
        // A figure's first state begins before its unit is set up, and before a save has put it in its place.
        if (InitialisationManager.initialising || animator.Above<Entity>().OrNone() is not { isLoaded: true } entity)
            return;
        var place = entity.CurrentTile.OrNone()?.Get<GridObject>().OrNone()?.GetRelativeGridObjectWithComponent<InteractionPoint>();
        entity.unit.OrNone()?.SetInterestPoint(place.OrNone()?.Above<InterestPoint>());
    }
}
