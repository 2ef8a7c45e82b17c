using Game;
using Game.Abilities;

/// <summary>
/// How a test's player gives his orders. What he orders is his matter, and he orders only what the rules allow; each has
/// been carried out, or stopped by the battle, when the call returns.
/// </summary>
interface IOrders
{
    void Walk(Entity unit, Tile goal);
    void Open(Entity unit, Door door);
    void Hide(Entity unit, HidingSpot spot);
    void Crawl(Entity unit, HidingSpot opening);
    void ComeOut(Entity unit);
    void Strike(Entity unit, Entity prey);

    /// <param name="target">The user, for an ability that isn't aimed.</param>
    void Use(Ability ability, SceneObject target);

    /// <summary>Returns as the humans' turn begins.</summary>
    void EndTurn();

    /// <summary>Asked in every frame in which he waits: he gets rid of prompts.</summary>
    /// <returns>One is still in the way.</returns>
    bool Attend();
}
