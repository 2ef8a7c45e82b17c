/// <summary>Takes back all orders for the group attack.</summary>
public sealed class GroupAttackCancelButton : Component
{
    public void OnClick()
    {
        GroupAttack.Instance.CancelGroupAttack();
        // The preview of the last order would stay.
        Tarnwick.FindInteractableObjects.Instance.ResetSelections();
    }
}
