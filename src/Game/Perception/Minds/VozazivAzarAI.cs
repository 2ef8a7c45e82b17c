namespace Game.Abilities;

/// <summary>Follows the aliens and keeps them in sight, but never harms one.</summary>
public sealed class VozazivAzarAI : PursuerAI
{
    protected override IEnumerator AlertTurn()
    {
        yield return FindTarget();
        if (!targetGameObj.Alive())
            yield return Pursue(mayChase: true, standOff: null);
    }
}
