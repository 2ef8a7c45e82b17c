public sealed class DesignTableTests
{
    [Fact]
    public void The_shipped_tables_are_complete_and_fit_together()
    {
        foreach (var table in Content.In(DesignTable.Folder))
            Content.Get<DesignTable>(table);
        Assert.DoesNotContain(Content.Problems, problem => problem.Contains("/tables/"));
    }

    [Fact]
    public void A_wrong_value_is_named_with_its_place_and_costs_no_other()
    {
        using var content = new TestContent(
            ("tables/GameplayData", "LoopCount: three\nunlockHiveAt: 2"),
            ("tables/HumanUnitData", "- { unitCode: LOW, prefab: LowGuard }"),
            ("tables/LevelData", "- waves:\n  - weightedUnits: [{ unitCode: LOV, weight: 2 }]"),
            ("tables/XPMetadata", "- { Accumulated_XP: 0 }\n- { Accumulated_XP: 100 }\n- { Accumulated_XP: 90 }"));
        var tables = DesignTable.TitleData(DateTime.UnixEpoch);
        Assert.Contains("\"unlockHiveAt\":2", tables["GameplayData"]);
        Assert.Contains("\"weight\":2", tables["LevelData"]);
        string[] expected =
        [
            "content/tables/GameplayData.yaml:1:12: LoopCount must be a whole number, not 'three'",
            "content/tables/LevelData.yaml:2:33: no unit code 'LOV'; nearest: LOW",
            "content/tables/XPMetadata.yaml:3:21: each level needs more than the one before, 100",
        ];
        Assert.Subset(Content.Problems.ToHashSet(), expected.ToHashSet());
    }
}
