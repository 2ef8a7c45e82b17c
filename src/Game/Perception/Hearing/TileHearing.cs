/// <summary>
/// Lets a sound reach the units on its tile. What a guard makes of it is an ability of his: content/abilities/humans/senses/Hear,
/// and HearDoor beside it.
/// </summary>
public sealed class TileHearing : Component
{
    /// <summary>Lets the units on the tile hear a sound. All of them have heard it before the level is told of any.</summary>
    public void MakeSound(SceneObject producer, Tile? source, Entity? triggeringEnt, HearingSystem.SoundType soundType)
    {
        if (Above<Grid>().OrNone() is not { } grid)
            return;
        var hearers = grid.GetGridObjectsWithComponentInParent<Entity>(grid.WorldToGridSpace(Transform.Position),
            unit => unit.IsAlive && unit != triggeringEnt && unit.canHear);
        foreach (var hearer in hearers)
            hearer.events.onSoundHeard.Raise(producer, source, soundType);
        foreach (var hearer in hearers)
            GlobalEventsManager.Instance.onSoundHeard.Raise(hearer);
    }
}
