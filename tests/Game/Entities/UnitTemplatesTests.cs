using Game.Mutagen;
using Tarnwick;

public sealed class UnitTemplatesTests
{
    [Fact]
    public void Every_unit_can_join_a_battle_and_those_of_the_tables_exist()
    {
        using var run = new TestRun();
        var manager = new SceneObject("Mutagen", new Transform());
        manager.Add<Singleton>().singletonType = manager.Add<MutagenManager>();
        manager.Copy().Add<EffectInstanceManager>();
        var grid = Templates.Get("grid/Grid")!.Copy();
        Templates.Get("grid/TileMarker")!.Copy(Templates.Get("grid/Room")!.Copy(grid));
        grid.Send("OnTileInitialise");

        var tables = Content.Read("tables/HumanUnitData").Items.Select(human => human["prefab"].Text())
            .Concat(Content.Read("tables/PlayerTroopLevelData").Items[0]["UnitStats"].Entries.Select(alien => alien.Key));
        Assert.Empty(tables.Select(name => $"units/{name}").Except(Content.In("units")));

        foreach (var address in Content.In("units").Concat(Content.In("PlayerUnits")))
        {
            var template = Templates.Get(address)!;
            var unit = template.Copy(grid).Get<Entity>()!;
            run.Frames(2);
            Assert.Equal((address, template.Name, true), (address, unit.Name, unit.CurrentTile.Alive()));
            // The others look for it when they are made.
            Assert.Same(unit, unit.Object.Components[1]);
            Assert.All(Rules(unit), rule => Assert.True(rule.Holds, $"{address}: {rule.Says}"));
            unit.Object.Destroy();
        }
    }

    /// <summary>What the code counts on, and no message would tell a designer.</summary>
    static IEnumerable<(bool Holds, string Says)> Rules(Entity unit)
    {
        yield return (unit.Get<GridObject>().OrNone() is { saveGridObject: true },
            "hiding spots and saves move a unit by a GridObject on its top object");
        yield return (unit.HasLabel("Goliath") == unit.HasLabel("Tank")
            && unit.HasLabel("Disruptor") == unit.HasLabel("Controller"), "a kind with two labels needs both");
        // Piles, remains, and what others only extend.
        if (unit.identifier == "")
        {
            yield return (unit.animationConfig.Alive() || unit.labels.Contains("Pile"),
                "what lies there without health is a pile, or it counts as dying for ever");
            yield break;
        }
        var isAlien = unit.faction == Faction.Alien;
        yield return (unit.identifier == unit.Name && unit.IsAlive, "the tables know a living unit by its object's name");
        yield return (unit.labels[0] == $"{unit.faction}" && $"{unit.turn}" == $"{unit.faction}",
            "side, turn and first label agree");
        yield return (unit.commands!.isControllable == isAlien && unit.vision!.revealFog == isAlien,
            "the player commands the aliens and sees with their eyes only");
        yield return (isAlien || !unit.MainAttack.Alive()
            || unit.unit!.showInvestigateTile && unit.unit.showLastEnemyTile, "guards show where they will search");
        yield return (unit.AniController!.AllBelow<Renderer>(inactive: true)
            .TrueForAll(mesh => mesh.Above<ModelOption>(inactive: true).Alive()),
            "only what lies below a ModelOption can be hidden");
    }

    [Fact]
    public void Units_that_a_level_places_bear_the_bare_name_of_their_type()
    {
        foreach (var level in Content.In("scenes").Select(Content.NameOf).Where(LoadLevel.IsLevel))
        {
            using var run = new TestRun();
            LoadLevel.Open(level);
            Assert.All(Scenes.All<Entity>(inactive: true).Where(unit => unit.identifier != ""),
                unit => Assert.Equal(unit.identifier, unit.Name));
        }
    }
}
