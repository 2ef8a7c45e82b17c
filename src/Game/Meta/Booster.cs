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
}
