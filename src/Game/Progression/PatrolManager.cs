namespace ZORV_HORDE.Environment.Patrol;

/// <summary>Sends the humans of the wave mode on patrol.</summary>
public sealed class PatrolManager : GameBehaviour
{
}
