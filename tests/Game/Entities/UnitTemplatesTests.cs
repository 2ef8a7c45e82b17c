using Tarnwick;

public sealed class UnitTemplatesTests
{
    [Fact]
    public void Every_unit_can_join_a_battle_and_those_of_the_tables_exist()
    {
        using var run = new TestRun();
        var manager = new SceneObject("Mutagen", new Transform());
        manager.Add<Singleton>().singletonType = manager.Add<MutagenManager>();
        manager.Copy();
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
            unit.Object.Destroy();
        }
    }
}
