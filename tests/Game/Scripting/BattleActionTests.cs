using static GameOverAction;
using static Script;

/// <summary>The actions that need a whole battle with its screens.</summary>
public sealed class BattleActionTests : IDisposable
{
    readonly TestRun run = new("Level_Outpost");

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData(GameOverReason.Win, GameState.Victory, "next")]
    [InlineData(GameOverReason.EndGameWin, GameState.Victory, "end")]
    [InlineData(GameOverReason.BetaLevelWin, GameState.Victory, "beta")]
    [InlineData(GameOverReason.TutorialWin, GameState.Victory, "")]
    [InlineData(GameOverReason.WaveLose, GameState.Loss, "")]
    [InlineData(GameOverReason.Draw, GameState.InProgress, "")]
    public void Each_end_has_its_outcome_and_its_way_on(GameOverReason reason, GameState outcome, string button)
    {
        var (told, screen) = (Bus.onGameOver.Counted(), WinScreen.Instance);

        Make<GameOverAction>(it => it.reason = reason).DoAction();
        run.Seconds(3);

        (string Name, SceneObject? Button)[] buttons =
            [("next", screen.nextLevelContinue), ("end", screen.endGameContinue), ("beta", screen.betaLevelContinue)];
        Assert.Equal((outcome, 1), (GameStateManager.Instance.currentGameState, told()));
        Assert.Equal(button, string.Concat(buttons.Where(one => one.Button!.Active).Select(one => one.Name)));
    }

    [Fact]
    public void A_ban_is_made_once_and_lifted_by_its_like_and_all_rules_are_lifted_together()
    {
        var (grunt, move) = (Named<Entity>("Grunt"), DefaultActions.Instance.move!);
        var rules = PassiveEffectManager.Instance.passiveEffects;
        void NoWalking(UnitRuleAction action) =>
            action.config = new() { unitType = UnitTypeEnum.Label, labels = ["Grunt"], actions = [move] };

        Make<DisableUnitAction>(NoWalking).DoAction();
        Assert.True(DisableUnitActionPassiveEffect.IsActionDisabled(grunt, move));
        Make<EnableUnitAction>(NoWalking).DoAction();
        Assert.False(DisableUnitActionPassiveEffect.IsActionDisabled(grunt, move));
        Make<DisableUnitAction>(NoWalking).DoAction();
        Make<DisableUIAction>().DoAction();
        Assert.Equal([true, true], rules.Select(rule => rule.enabled));

        Make<EnableUnitAction>(it => it.config.actionScope = PassiveEffect.ActionScopeEnum.AllActions).DoAction();
        Assert.Equal([false, false], rules.Select(rule => rule.enabled));
        Assert.False(HandleScreenOverlays.Instance!.IsEndTurnButtonActive);
        Make<EnableUIAction>().DoAction();
        Assert.True(HandleScreenOverlays.Instance.IsEndTurnButtonActive);
    }

    [Theory]
    [InlineData(Key.MouseLeft)]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    public void A_lessons_text_must_be_typed_out_before_a_tap_or_a_key_counts(Key key)
    {
        var lesson = Make<Tutorial>();
        var text = Make<Label>(it =>
            (it.Text, it.Object.Add<TypeWriterEffect>().enabled) = ("Keep out of the guard's sight.", true));
        lesson.lastTut = text.Object;
        var trigger = Make<TutorialTextCompleteOnTapTrigger>();

        run.Press(key);
        run.Until(() => text.Get<TypeWriterEffect>()!.textComplete, seconds: 20);
        run.Frames(2);
        Assert.False(trigger.triggered);
        run.Press(key);

        Assert.True(trigger.triggered);
    }
}
