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
}
