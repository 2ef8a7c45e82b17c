/// <summary>Sets off the group attack that the player has prepared.</summary>
public sealed class GroupAttackButton : Component
{
    public void OnClick() => GroupAttack.Instance.StartGroupAttack();
}
