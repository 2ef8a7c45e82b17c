using Game.Abilities;
using Game.Abilities.Triggers;

/// <summary>Sets off at the start or end of its user's turn, and after so many times takes an ability away.</summary>
public sealed class OnTurnChangeLimitTrigger : TurnGatedTrigger
{
    const int notCounting = int.MinValue;

    /// <summary>The first turn in which it sets off.</summary>
    [GameSave] public int turnDelay;

    /// <summary>How many times it sets off before it takes the ability away.</summary>
    [GameSave] public int duration = 1;

    /// <summary>The template of what is taken away; it may be this very ability.</summary>
    [GameSave] public Ability? abilityToRemove;

    [GameSave] int turnsRemaining = notCounting;

    public override string PlainEnglish => base.PlainEnglish
        + (abilityToRemove.Alive() ? $"Ability will be removed after{duration} has expired" : "No Ability passed");

    protected override void Init()
    {
        // A save brings its own count.
        if (turnsRemaining == notCounting)
            turnsRemaining = duration;
        base.Init();
    }

    protected override void TurnChanged()
    {
        Log.Info("TURN CHANGED!");
        if (!PassGate(ref turnDelay))
            return;
        Fire();
        if (--turnsRemaining <= 0)
            TakeAway(abilityToRemove, User);
    }
}
