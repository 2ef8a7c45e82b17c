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
    public void A_challenge_is_done_at_the_number_that_its_title_names()
    {
        var challenges = DesignTable.Get<ChallengeDesign>("Challenges");
        Assert.All(challenges.daily.Concat(challenges.weekly).Where(one => one.condition > 1),
            one => Assert.Contains($"{one.condition}", one.title.Split(' ')));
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

    [Theory]
    [InlineData("BlackMarket", "RM: 99", "nothing is sold for money")]
    [InlineData("BoosterStore", "GC: 30", "this discount leaves no whole price of 30")]
    [InlineData("BlackMarket", "GC: 0", "it has no price")]
    [InlineData("GCbundle", "GC: 30", "this store's offers are free")]
    public void An_offer_must_have_a_price_that_can_be_shown_and_paid(string store, string price, string problem)
    {
        using var content = new TestContent(("tables/Items", $"[{{ id: Gem, price: {{ {price} }} }}]"),
            ("tables/Stores", $"{store}: {{ offers: [{{ item: Gem, discount: 25 }}] }}"));
        Content.Get<DesignTable>("tables/Stores");
        Assert.Contains(Content.Problems, found => found.Contains("/Stores.yaml:") && found.Contains(problem));
    }

    [Theory]
    [InlineData("HumanUnitData", "[{ unitCode: LOW, prefab: LowGard }]", "no unit 'LowGard'; nearest: LowGuard")]
    [InlineData("HumanUnitData", "[{ unitCode: LOW }, { unitCode: LOW }]", "there is a 'LOW' above")]
    [InlineData("HumanUnitData", "[stat: { health: 6, damage: 5, mp: 9 }]", "damage and aa do nothing without each other")]
    [InlineData("HumanUnitData", "[stat: { health: 6, aa: 1, mp: 9 }]", "damage and aa do nothing without each other")]
    [InlineData("HumanUnitData", "[stat: { health: 6, mp: 0 }]", "mp must be at least 1, not 0")]
    [InlineData("LevelData", "[waves: [weightedUnitsToSpawn: 2]]", "there are no weighted units to draw from")]
    [InlineData("LevelData", "[waves: [weightedUnits: [{ unitCode: LOW, weight: 1 }]]]", "none of them comes")]
    [InlineData("LevelData", "[waves: [chancedUnits: [{ unitCode: LOW, chance: 0 }]]]", "nobody comes in this wave")]
    [InlineData("LevelData", "[waves: [chancedUnits: [chance: 120]]]", "chance must be from 0 to 100, not 120")]
    [InlineData("WaveXP", "[{ XPPerWave: 5, RepeatXP: 5 }, { XPPerWave: 7, RepeatXP: 7 }]", "RepeatXP must be 12")]
    [InlineData("XPMetadata", "[Account_Level: 1, Account_Level: 3]", "Account_Level must be 2")]
    [InlineData("PlayerTroopLevelData", "[{ Account_Level: 2, UnitStats: { Grunt: { Mutagen_Cost: 0 } } }]", "Mutagen_Cost must be at least 1")]
    [InlineData("PlayerTroopLevelData", "[{ Account_Level: 1, UnitStats: { Grunt: { AttackDamage: 3 } } }]", "AttackDamage and AttackActions do")]
    [InlineData("GameplayData", "unlockStoreAt: 99", "unlockStoreAt must be from 1 to")]
    [InlineData("MutagenUpgrades", "Grunt: { Bite: { id: Bite } }", "an upgrade needs at least one level")]
    [InlineData("MutagenUpgrades", "Grunt: { Bite: { effects: [cost: 0] } }", "cost must be at least 1, not 0")]
    [InlineData("PlayerUnitUpgrades", "[{ Name: Grunt, Currency: MU }]", "no currency 'MU'")]
    [InlineData("PlayerUnitUpgrades", "[{ Name: Grunt, Cost: 0 }]", "Cost must be at least 1, not 0")]
    [InlineData("Items", "[{ id: Box, kind: dailypackage, contains: [Box] }]", "a pack can't hold another pack")]
    [InlineData("Items", "[{ id: Box, kind: chest, uses: 1, draws: 2 }]", "a chest needs its chances")]
    [InlineData("Items", "[{ id: Box, kind: chest }]", "the picture 'pictures/ItemIcons/chest/Box' is missing")]
    [InlineData("Items", "[{ kind: chest, details: { rarity: Rare } }]", "no rarity 'Rare'; nearest: rare")]
    [InlineData("Items", "[{ kind: booster, details: { rarity: rare } }]", "no rarity 'rare'; nearest: Rare")]
    [InlineData("Items", "[{ kind: skin, details: { OrderId: 1 } }]", "a skin needs 'unit'")]
    [InlineData("Items", "[{ id: Hat, kind: accessory }]", "it does nothing: the ability 'AccessoryBuffs/Hat' is missing")]
    [InlineData("Items", "[{ id: GruntMud, kind: skin, details: { unit: Grunt, OrderId: 1 } }]", "nobody would see it")]
    [InlineData("Stores", "BlackMarket: { days: 0 }", "days must be at least 1, not 0")]
    [InlineData("Stores", "BlackMarket: { days: 1 }", "the store GCbundle is missing")]
    [InlineData("Challenges", "dailyShown: 2\ndaily: [id: PlayTurn]", "dailyShown must be from 0 to 1, not 2")]
    [InlineData("Challenges", "dailyShown: 1\ndaily: [id: PlayTurn]", "each of them is paid by a step of dailyRewards, which has 0")]
    [InlineData("Challenges", "daily: [id: AccumulateMutagen]", "no deed 'AccumulateMutagen'")]
    [InlineData("Challenges", "weeklyRewards: [quantity: 0]", "quantity must be at least 1, not 0")]
    [InlineData("Challenges", "campaign: [{ id: PlayTurn, condition: 5, addition: 0 }]", "addition must be at least 1, not 0")]
    [InlineData("NewPlayer", "balances: { MT: 5 }", "GC is missing")]
    public void What_would_break_the_game_later_is_found_in_its_table(string table, string text, string problem)
    {
        using var content = new TestContent(($"tables/{table}", text), ("units/LowGuard", "components: []"));
        Content.Get<DesignTable>($"tables/{table}");
        Assert.Contains(Content.Problems, found => found.Contains($"/{table}.yaml:") && found.Contains(problem));
    }
}
