namespace Game.Abilities.Triggers;

/// <summary>Watches an area around its user, which moves and turns with the user.</summary>
public abstract class AreaTrigger : AbilityTrigger, IChecked
{
    [Flags]
    public enum EventTiming { BeginMoving = 1, EndMoving = 2, OnDoorOpen = 4 }

    /// <summary>The area that it watches, and who counts in it.</summary>
    public readonly AoEConfig triggerArea = new();

    protected List<SceneObject> Inside => triggerArea.Targets(User, User.Transform);

    public void Check(Mistakes mistakes)
    {
        if (triggerArea.targetConfig.targetTypes == 0)
            mistakes.Add(nameof(triggerArea), "its filter accepts nobody");
    }

    /// <summary>Every step of every unit asks this: it tests the one tile, and makes no list.</summary>
    protected bool Covers(Tile? tile) => tile.Alive() && triggerArea.Contains(User, User.Transform, tile);

    protected string Describe(string deed, bool everyTile = false)
    {
        var who = triggerArea.targetConfig.Phrase();
        return $"This ability will activate if {who} {deed} {triggerArea.AreaString}."
            + (everyTile ? $" This will also trigger when {who} moves between tiles in the area." : "");
    }
}
