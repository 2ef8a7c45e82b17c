/// <summary>What floats over a unit: its health, and the action points it has left.</summary>
public sealed class LifeformUIParentWorldCanvas : Component
{
    public SceneObject? statsBar;
    public SceneObject? apCounterObject;

    public void EnableStatsBar(bool on) => statsBar.OrNone()?.SetActive(on);
    public void EnableAPCounterBar(bool on) => apCounterObject.OrNone()?.SetActive(on);
}
