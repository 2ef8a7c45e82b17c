namespace Game.Abilities.Effects;

/// <summary>Acts anew on its area whenever a turn of its side starts, and also in its last.</summary>
public abstract class EveryTurnInstance<T> : EffectInstance<T> where T : AbilityEffect
{
    public override void OnTurnStart(TurnManager.TurnType _turn)
    {
        if (!targetGO.Alive())
        {
            Cancel();
            return;
        }
        if (_turn == tickTurn && IsActive)
            foreach (var target in AreaTargets)
                if (target.Alive())
                    ApplyEffect(target);
        base.OnTurnStart(_turn);
    }
}
