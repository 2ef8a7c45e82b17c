namespace Game.Abilities.Effects;

/// <summary>Acts anew on its area whenever a turn of its side starts, and also in its last.</summary>
public abstract class EveryTurnInstance<T> : EffectInstance<T> where T : AbilityEffect
{
    public override void OnTurnStart(TurnManager.TurnType turn)
    {
        if (!targetGO.Alive())
        {
            Cancel();
            return;
        }
        if (turn == tickTurn && IsActive)
            foreach (var target in AreaTargets)
                if (target.Alive())
                    ApplyEffect(target);
        base.OnTurnStart(turn);
    }
}
