using Tarnwick;

/// <summary>Puts pieces of a level's script into a running test.</summary>
static class Script
{
    public static GlobalEventsManager Bus => GlobalEventsManager.Instance;

    /// <summary>Its data lands before it is created, as in a scene; its set-up follows in the next frame.</summary>
    public static T Make<T>(Action<T>? data = null, SceneObject? parent = null) where T : Component, new()
    {
        var holder = new SceneObject(typeof(T).Name, parent);
        holder.SetActive(false);
        var made = holder.Add<T>();
        data?.Invoke(made);
        holder.SetActive(true);
        return made;
    }

    /// <summary>Answers how often the list has run since.</summary>
    public static Func<int> Counted(this EventList list)
    {
        var times = 0;
        list.Add(() => times++);
        return () => times;
    }

    public static void Kill(this Entity victim, Entity? killer = null, SceneObject? cause = null) =>
        victim.Damage(new(999, DamageType.Melee, killer.OrNone()?.Object, victim.Object, cause, true, false, null));

    public static void Flee(this Entity unit)
    {
        unit.Exile();
        Bus.onEntityEscaped.Raise(unit);
    }

    /// <summary>Tells of a step onto a tile, without the walk.</summary>
    public static void Reach(this Entity unit, PathNode node) =>
        Bus.onEntityReachedTile.Raise(unit, unit.CurrentTile!, node.tile);

    public static T Named<T>(string name) where T : Component => Scenes.All<T>(inactive: true).First(found => found.Name == name);
}
