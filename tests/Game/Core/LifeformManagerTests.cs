public sealed class LifeformManagerTests
{
    static LifeformManager Units => LifeformManager.Instance;

    [Fact]
    public void Units_are_known_by_their_side_and_their_labels()
    {
        using var arena = new Arena();
        var (grunt, pile, queen) = (Alien(0, "grunt", "matriarch"), Alien(1, "Pile"), Alien(2, "Matriarch"));
        var (guard, mirage) = (arena.Place(3, 0, Faction.Human), arena.Place(4, 0, Faction.Mirage));
        var counters = new SceneObject("Level").Add<LevelDataManager>();

        Assert.Equal([grunt, pile, queen, guard, mirage], Units.AllEntities);
        Assert.Equal([guard], Units.HumanEntities);
        Assert.Equal([grunt, queen], Units.AlienCharacterEntities);
        Assert.Equal((queen, 1, 0), (Units.Matriarch, counters.GruntsBuilt, counters.TanksBuilt));
        queen.Object.DestroyNow();
        Assert.Null(Units.Matriarch);

        Entity Alien(int x, params List<string> labels)
        {
            var alien = arena.Place(x, 0, Faction.Alien);
            alien.labels = labels;
            return alien;
        }
    }

    [Fact]
    public void An_exiled_unit_goes_when_its_action_is_over_and_the_battle_has_begun()
    {
        using var arena = new Arena();
        var unit = arena.Place(0, 0, Faction.Alien);
        unit.actions!.activeActions.Add(unit.Object.Add<Game.Actions.MoveAction>());
        unit.Exile();
        arena.Frames(2);
        unit.actions.activeActions.Clear();
        InitialisationManager.initialising = true;
        arena.Frames(2);
        Assert.True(unit.Alive());

        InitialisationManager.initialising = false;
        arena.Frames(1);

        Assert.False(unit.Alive());
        Assert.Empty(Units.AllEntities.Concat(Units.AlienEntities));
    }

    [Fact]
    public void A_human_gets_the_word_until_the_battle_is_decided_which_is_told_once()
    {
        using var arena = new Arena();
        arena.Place(0, 0, Faction.Alien);
        var guard = arena.Place(5, 0, Faction.Human);
        var (outcome, wins, luck) = (GameStateManager.Instance, 0, Chance.State);
        outcome.onWin.Add(() => wins++);
        arena.Until(() => Units.talkingEntity == guard);

        outcome.CurrentGameState = GameState.Victory;
        outcome.CurrentGameState = GameState.Victory;

        arena.Until(() => !Units.talkingEntity.Alive());
        Assert.Equal((1, luck), (wins, Chance.State));
    }
}
