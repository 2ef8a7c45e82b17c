using Tarnwick;

public sealed class BattleKeysTests
{
    [Fact]
    public void Escape_halts_the_battle_and_lets_it_go_on_unless_it_closes_the_console_and_G_waits_meanwhile()
    {
        using var run = new TestRun();
        DeveloperConsole.isAllowed = true;
        run.Open("Level_Outpost");
        run.Until(() => TurnManager.Instance.waitsForPlayer);

        Assert.Equal((true, false), After(Key.Escape, Key.G));
        Assert.Equal((false, true), After(Key.Escape, Key.G));
        Assert.Equal((false, true), After(Key.F1, Key.Escape));

        (bool Halted, bool InGroup) After(params Key[] keys)
        {
            foreach (var key in keys)
                run.Press(key);
            return (TimeManager.Instance.paused, GroupAttack.Instance.globalGroupAttack);
        }
    }

    [Theory]
    [InlineData(Key.Tab)]
    [InlineData(Key.G)]
    public void A_film_leaves_the_battles_keys_unheard(Key key)
    {
        using var run = new TestRun();
        run.Open("Level_Archive", watches: true);
        run.Seconds(5);
        run.Press(key);
        run.SkipCutscenes();
        Assert.Equal((null, false), (FindInteractableObjects.Instance.Selectable, GroupAttack.Instance.globalGroupAttack));
    }
}
