using Game.Abilities;

public sealed class EntityAITests : IDisposable
{
    readonly Trial trial = new();
    readonly Entity guard;
    readonly Scripted mind;
    readonly List<string> told = [];

    public EntityAITests()
    {
        guard = trial.Human(0, 1);
        mind = trial.Mind<Scripted>(guard);
        guard.events.onAIStart.Add(() => told.Add("start"));
        guard.events.onAIEnd.Add(() => told.Add("end"));
    }

    public void Dispose() => trial.Dispose();

    string Play(Action? firstPass = null, Action? everyPass = null)
    {
        mind.pass = state =>
        {
            told.Add(state);
            if (told.Count == 2)
                firstPass?.Invoke();
            everyPass?.Invoke();
        };
        trial.Play(guard);
        return string.Join(' ', told);
    }

    [Theory]
    [InlineData("off")]
    [InlineData("acting")]
    [InlineData("dead")]
    [InlineData("decided")]
    public void A_turn_is_refused_without_a_word(string why)
    {
        (guard.unit!.isAIEnabled, guard.unit.IsAnActor) = (why != "off", why == "acting");
        guard.health.data.Value = why == "dead" ? 0 : 10;
        GameStateManager.Instance.currentGameState = why == "decided" ? GameState.Loss : GameState.InProgress;
        Assert.Equal(("", true), (Play(), guard.completedTurn));
    }

    [Fact]
    public void Passes_go_on_while_they_spend_points_and_three_more() =>
        Assert.Equal("start calm calm calm calm calm end", Play(everyPass: () =>
            guard.ap.data.Value = Math.Max(97, guard.ap.data.Value - 1)));

    [Theory]
    [InlineData("nothing", "start calm end")]
    [InlineData("an enemy in reach", "start calm calm calm end")]
    [InlineData("an alarm", "start calm alert alert end")]
    public void A_turn_that_an_action_closed_is_opened_again_by(string what, string turn) =>
        Assert.Equal(turn, Play(firstPass: () =>
    {
        guard.completedTurn = true;
        if (what == "an enemy in reach")
            trial.Alien(1, 1);
        if (what == "an alarm")
            Reactions.Instance.AddReaction(new() { owner = guard, reactionStart = guard.unit!.BecomeAlert,
                isReactionFinished = () => true });
    }));

    [Fact]
    public void A_battle_that_is_decided_in_a_pass_ends_the_turn_although_a_reaction_waits() =>
        Assert.Equal("start calm end", Play(firstPass: () =>
        {
            Reactions.Instance.AddReaction(new() { owner = guard, isReactionFinished = () => true });
            GameStateManager.Instance.currentGameState = GameState.Victory;
        }));

    [Fact]
    public void Suspicion_without_a_lead_ends()
    {
        guard.unit!.BecomeSuspicious();
        Assert.Equal("start calm calm calm end", Play());
    }

    sealed class Scripted : EntityAI
    {
        public Action<string>? pass;

        protected override IEnumerator CalmTurn() => Tell("calm");
        protected override IEnumerator AlertTurn() => Tell("alert");

        IEnumerator Tell(string state)
        {
            pass!(state);
            yield break;
        }
    }
}
