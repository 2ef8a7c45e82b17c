using Game;
using Game.Abilities.Effects;
using static Game.Abilities.Effects.MarkTileEffect;
using static TargetConfig;
using static Game.Unit.AlertState;

public sealed class AwarenessEffectTests : IDisposable
{
    readonly Trial trial = new();
    readonly Entity guard;

    public AwarenessEffectTests() => guard = trial.Human(0, 1);

    public void Dispose() => trial.Dispose();

    string Leads => string.Join(' ', guard.unit!.investigateTileList.Select(Trial.CellOf));

    void Mark(InvestigateTypes why, int x, int y) => trial.Use<MarkTileEffect>(guard, effect =>
    {
        Trial.Shape(effect.aoeConfig, EffectTargetTypes.Tile);
        effect.typeOfInvestigate = why;
    }, trial.Arena[x, y]);

    [Theory]
    [InlineData(Suspicious, Alert, true, Alert, "")]
    [InlineData(Alert, Calm, true, Alert, "3,1")]
    [InlineData(Alert, Calm, false, Calm, "3,1")]
    [InlineData(Suspicious, (Unit.AlertState)0, false, Suspicious, "3,1")]
    public void Alertness_changes_and_only_an_alarm_wipes_out_the_leads(Unit.AlertState from, Unit.AlertState to,
        bool increaseOnly,
        Unit.AlertState then, string leads)
    {
        Mark(InvestigateTypes.Sound, 3, 1);
        guard.unit!.alertState = from;
        trial.Use<ChangeAlertStateEffect>(trial.Alien(1, 1), effect =>
        {
            Trial.Shape(effect.aoeConfig, EffectTargetTypes.Enemy, radius: 2);
            (effect.stateToChangeTo, effect.increaseOnly) = (to, increaseOnly);
        });
        Assert.Equal((then, leads), (guard.unit.alertState, Leads));
    }

    [Theory]
    [InlineData("S2,1 S4,1", "4,1")]
    [InlineData("S2,1 E5,1", "5,1 2,1")]
    [InlineData("E2,1 S5,1 S3,1", "2,1 3,1")]
    [InlineData("E2,0 E5,1 E4,1 E2,2 E1,1", "1,1 2,0 2,2 4,1 5,1")]
    [InlineData("E2,1 S2,1 E2,1 S3,1", "2,1 3,1")]
    [InlineData("E0,1", "")]
    public void Leads_are_taken_nearest_first_and_only_the_newest_sound(string marks, string leads)
    {
        foreach (var mark in marks.Split(' '))
            Mark(mark[0] == 'S' ? InvestigateTypes.Sound : InvestigateTypes.EnemyPosition, mark[1] - '0', mark[3] - '0');
        Assert.Equal(leads, Leads);
    }

    [Fact]
    public void A_sound_where_he_stood_when_he_first_heard_one_draws_him_back()
    {
        Mark(InvestigateTypes.Sound, 0, 1);
        guard.movement.TeleportUnit(trial.Arena[3, 1].Transform);
        Mark(InvestigateTypes.Sound, 0, 1);
        Assert.Equal("0,1", Leads);
    }

    [Fact]
    public void A_body_turns_a_sound_into_a_find_and_is_news_only_once()
    {
        var startles = 0;
        GlobalEventsManager.Instance.onReactToblood.Add(_ => startles++);
        var body = trial.Human(4, 1);
        Mark(InvestigateTypes.BloodAndCorpses, 4, 1);
        Assert.Equal("", Leads);

        body.health.data.Value = 0;
        Mark(InvestigateTypes.Sound, 4, 1);
        Mark(InvestigateTypes.BloodAndCorpses, 4, 1);
        Assert.Equal(("4,1", InvestigateTypes.BloodAndCorpses), (Leads, guard.unit!.investigateTileDict.Values.Single()));

        trial.Use<ClearTilesEffect>(guard);
        Mark(InvestigateTypes.BloodAndCorpses, 4, 1);
        Assert.Equal(("", 3), (Leads, startles));
    }

    [Fact]
    public void Who_does_not_mind_bodies_only_notes_them()
    {
        guard.unit!.highlightCorpseTile = false;
        var body = trial.Human(4, 1);
        body.health.data.Value = 0;
        Mark(InvestigateTypes.BloodAndCorpses, 4, 1);
        Assert.Equal(("", body), (Leads, guard.unit.corpsesSeen.Single()));
    }
}
