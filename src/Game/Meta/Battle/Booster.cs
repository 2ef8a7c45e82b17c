using Game.Abilities.Effects;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>Strengthens the player's units for some turns.</summary>
public sealed class Booster
{
    [GameSave] public StatModEffect.Stat stat;
    [GameSave] public Rarity rarity;
    [GameSave] public int value;
    [GameSave] public int turnDuration;
    [GameSave] public bool isExpired;

    /// <summary>Counts the turns from now on, until the booster has expired. To call it twice is harmless.</summary>
    public void CountTurns()
    {
        GlobalEventsManager.Instance.onStartTurn.Remove(CheckExpire);
        if (!isExpired)
            GlobalEventsManager.Instance.onStartTurn.Add(CheckExpire);
    }

    void CheckExpire(TurnManager.TurnType turn)
    {
        if (turn != TurnManager.TurnType.Alien && (isExpired = --turnDuration <= 0))
            GlobalEventsManager.Instance.onStartTurn.Remove(CheckExpire);
    }
}
