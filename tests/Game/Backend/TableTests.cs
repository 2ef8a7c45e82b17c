using Game.Abilities;
using ZORV_HORDE.Data;

public sealed class TableTests
{
    [Fact]
    public void One_bad_table_is_named_and_takes_no_other_with_it()
    {
        using var run = new TestRun();
        var all = new ZORV_Metadata(new()
        {
            ["GameplayData"] = """{"totalPlayerUnits": "a dozen"}""",
            ["MutagenUpgrades"] = """{"Grunt": {"bite": {"abilityType": "Activated", "effects": [{"cost": 5}]}}}""",
            ["GiftingMutgen"] = "\"25\"",
            ["PlayerUnitUpgrades"] = """[{"Name": "Grunt", "Currency": "MT", "Cost": 40, "locked": true}]""",
            ["LevelData"] = """[{"waves": [{"chancedUnits": [{"unitCode": "boss", "chance": 5}]}]}]""",
        }).Metadata;

        Assert.Contains("GameplayData", Assert.Single(run.TakeErrors()), StringComparison.Ordinal);
        Assert.Null(all.gameplayData);
        Assert.Null(all.waveXPs);
        Assert.Equal(AbilityType.Activated, all.mutagenUpgrades!["Grunt"]["bite"].abilityType);
        Assert.Equal(25, all.giftingMutugen);
        Assert.Equal(40, all.unitUpgrades!.Single().Cost);
        Assert.Equal("boss", all.levelData!.Single().waves.Single().chancedUnits.Single().unitCode);
    }

    [Theory]
    [InlineData("0 100 250", 99, 0)]
    [InlineData("0 100 250", 100, 1)]
    [InlineData("0 100 250", 10_000, 2)]
    [InlineData("50 100", 10, 0)]
    [InlineData("0 300 200", 250, 0)]
    public void Experience_gives_the_last_level_whose_threshold_it_reached(string thresholds, long xp, int row)
    {
        var tables = new ZORV_Metadata();
        tables.Metadata.player_XPs =
            [.. thresholds.Split(' ').Select(one => new Player_XP { Accumulated_XP = long.Parse(one) })];
        Assert.Same(tables.Player_XPs![row], tables.GetPlayerXPMetaDataFromXP(xp));
        Assert.Same(tables.Player_XPs[0], tables.GetPlayerXPMetaDataFromLevel(-3));
        Assert.Same(tables.Player_XPs[^1], tables.GetPlayerXPMetaDataFromLevel(99));
    }
}
