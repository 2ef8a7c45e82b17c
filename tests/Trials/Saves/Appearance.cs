using Tarnwick;

/// <summary>What the player sees of a battle that waits for his orders, whomever he has selected.</summary>
static class Appearance
{
    static readonly string[] panels = ["Biomass", "Waves/Items", "GroupAttack", "EndTurn"];

    public static SortedDictionary<string, string> Now()
    {
        var seen = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (var fog in Grid.Instance.GetAllGridObjectsWithComponent<TileFogOfWar>())
            seen[$"The fog over {fog.tile}"] = $"{fog.fowState}";
        foreach (var marks in Scenes.All<SpriteRenderer>().Where(IsLasting).GroupBy(Trial.CellOf))
            seen[$"The marks on {marks.Key}"] = string.Join(", ", marks.Select(mark => $"{mark.Name} {mark.Sprite?.Name}").Order());
        foreach (var alien in Raid.Swarm)
            seen[$"Where {NameOf(alien)} would be seen"] = string.Join(' ', PathWarning.SeenTiles(alien).Select(Trial.CellOf).Order());
        foreach (var unit in LifeformManager.Instance.AllEntities.Living())
            seen[$"The signs over {NameOf(unit)}"] = Signs(unit.uiInfo.OrNone()?.uiParent.OrNone()?.Object);
        foreach (var goal in Scenes.All<ObjectiveUI>())
            seen[$"The goal {goal.mainText.Text}"] = Signs(goal.Object);
        foreach (var panel in panels)
            seen[$"The panel {panel}"] = Signs(Scenes.Object($"Screen/{panel}").OrNone());
        return seen;
    }

    static string NameOf(Entity unit) => $"{unit.Name} at {Trial.CellOf(unit)}";

    /// <summary>
    /// "Look" is the reach of the selected unit. A guard's mark on what he will search stays after the death of whom he sought, until
    /// he has other news.
    /// </summary>
    static bool IsLasting(SpriteRenderer mark) => mark.enabled && mark.Name != "Look" && !mark.Above<InvestigateTile>().Alive();

    /// <summary>A stem depends on where the view has come to rest.</summary>
    static string Signs(SceneObject? all) => string.Join(", ", (all.OrNone()?.AllBelow<Graphic>() ?? [])
        .Where(static sign => sign.enabled && sign.Name != "Stem").Select(TextOf).Order());

    static string TextOf(Graphic sign) => sign switch
    {
        Label label => $"\"{label.Text}\"",
        Picture picture => $"{sign.Name} {picture.Sprite?.Name} {picture.Fill:F2}",
        _ => sign.Name,
    };
}
