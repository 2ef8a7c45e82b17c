namespace Game.Abilities.Effects;

/// <summary>Has something to take back when it ends, and does so once, however often it is told to end.</summary>
public abstract class UndoneInstance<T> : EffectInstance<T> where T : AbilityEffect
{
    bool isUndone;

    protected abstract void Undo();

    public sealed override void Cancel()
    {
        if (isUndone)
            return;
        isUndone = true;
        Undo();
        base.Cancel();
    }
}
