/// <summary>For developers: Space stops every alien that walks. In a battle that key also starts the group attack.</summary>
public sealed class CancelMovement : Component
{
    protected override void OnStep()
    {
        if (Input.Pressed(Key.Space))
            foreach (var alien in LifeformManager.Instance.AlienEntities.Living())
                if (alien.movement.IsMoving)
                    alien.movement.CancelMovement();
    }
}
