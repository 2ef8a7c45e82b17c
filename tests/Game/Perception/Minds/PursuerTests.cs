using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using ZORV_HORDE.Environment;
using static TargetConfig;

/// <summary>The humans who go after aliens, side by side: where they differ is what is tested.</summary>
public sealed class PursuerTests : IDisposable
{
    readonly Trial trial = new();
    readonly Entity human;
    readonly List<string> throws = [];

    public PursuerTests()
    {
        human = trial.Human(0, 1);
        human.SetActionPoints(2);
        human.MainAttack!.apCost = 0;
    }

    public void Dispose() => trial.Dispose();

    EntityAI Be(string kind) => kind switch
    {
        "guard" => trial.Mind<GuardEntityAI>(human),
        "mech" => trial.Mind<MechEntityAI>(human),
        "Vuzirur" => trial.Mind<VuzirurEntityAI>(human),
        "Azar" => trial.Mind<VozazivAzarAI>(human),
        _ => trial.Mind<ZavizevuzEntityAI>(human),
    };

    /// <summary>One throw a turn, at any tile within five.</summary>
    Ability GiveFlashbang(float blast = 0)
    {
        var template = Trial.Template(AbilityType.Activated, "abl_passive_strikerDeathExplosion");
        template.cooldown = 1;
        Trial.Shape(template.activatedAbilityConfig.pickConfig, EffectTargetTypes.Tile, radius: 5);
        Trial.Shape(template.Object.Add<AddAbilitiesEffect>().aoeConfig, EffectTargetTypes.Enemy, blast, TargetType.PickTarget);
        var flashbang = human.abilities!.CreateAbility(template)!;
        human.events.onAbilityEffectBegin.Add((_, _, _) => throws.Add(Trial.NameOf(flashbang.pickTarget!.targetGO!)));
        return flashbang;
    }

    [Fact]
    public void Who_throws_shoots_only_when_his_hand_is_free_again()
    {
        var alien = trial.Alien(4, 1);
        ((PursuerAI)Be("guard")).cautiousMovement = true;
        var flashbang = GiveFlashbang();
        flashbang.Get<AddAbilitiesEffect>()!.delay = 4;
        human.events.onAbilityEffectBegin.Add((_, _, _) => alien.movement.TeleportUnit(trial.Arena[1, 1].Transform));
        var hands = new List<bool>();
        human.events.onPreAttack.Add((_, _) => hands.Add(!flashbang.InUse));
        human.unit!.BecomeAlert();

        trial.Play(human);

        Assert.Equal([true], hands);
    }

    /// <summary>Where he ends, what the alien has left, and where he threw.</summary>
    [Theory]
    [InlineData("guard", 1, "", "0,1 7")]
    [InlineData("guard", 3, "", "2,1 7")]
    [InlineData("mech", 3, "", "2,1 7")]
    [InlineData("guard", 5, "", "2,1 10 5,1")]
    [InlineData("guard", 3, "cautious", "2,1 7")]
    [InlineData("guard", 4, "cautious", "0,1 10 4,1")]
    [InlineData("guard", 1, "spent", "0,1 10")]
    [InlineData("guard", 3, "spent", "0,1 10 3,1")]
    [InlineData("guard", 3, "rooted", "0,1 10 3,1")]
    [InlineData("Vuzirur", 3, "rooted", "2,1 7")]
    [InlineData("Vuzirur", 5, "", "2,1 10")]
    [InlineData("Vuzirur", 4, "cautious", "0,1 10 4,1")]
    [InlineData("Azar", 1, "", "0,1 10")]
    [InlineData("Azar", 3, "spent", "2,1 10")]
    [InlineData("Azar", 4, "cautious", "0,1 10")]
    [InlineData("Azar", 3, "rooted", "0,1 10")]
    public void An_alien_in_sight(string kind, int alienX, string how, string outcome)
    {
        var alien = trial.Alien(alienX, 1);
        ((PursuerAI)Be(kind)).cautiousMovement = how == "cautious";
        GiveFlashbang();
        human.unit!.showLastEnemyTile = how != "rooted";
        human.attackActions.data.Value = how == "spent" ? 0 : 1;
        human.unit.BecomeAlert();
        trial.Play(human);
        Assert.Equal(outcome, string.Join(' ', [Trial.CellOf(human), $"{alien.health.data.Value}", .. throws]));
    }

    [Theory]
    [InlineData("guard", true, "2,1", Unit.AlertState.Calm)]
    [InlineData("guard", false, "0,1", Unit.AlertState.Calm)]
    [InlineData("Azar", false, "0,1", Unit.AlertState.Calm)]
    [InlineData("Vuzirur", false, "2,1", Unit.AlertState.Calm)]
    [InlineData("Zavizevuz", true, "0,1", Unit.AlertState.Suspicious)]
    public void A_suspicion(string kind, bool searches, string cell, Unit.AlertState then)
    {
        Be(kind);
        human.unit!.showInvestigateTile = searches;
        human.unit.investigateTileList.Add(trial.Arena[2, 1].tile);
        human.unit.BecomeSuspicious();
        trial.Play(human);
        Assert.Equal((cell, then), (Trial.CellOf(human), human.unit.alertState));
    }

    [Theory]
    [InlineData("guard", 1, "3,1 2,2 2,1 2,0")]
    [InlineData("guard", 0, "2,2 2,1 2,0")]
    [InlineData("Vuzirur", 1, "3,1 2,2 2,1 2,0")]
    [InlineData("Azar", 0, "3,1 2,2 2,1 2,0")]
    public void A_cold_trail_leads_to_the_last_sighting_then_to_other_leads_and_back_to_the_round(string kind, int attacks,
        string way)
    {
        Be(kind);
        human.movement.TeleportUnit(trial.Arena[3, 2].Transform);
        human.attackActions.data.Value = attacks;
        var alien = trial.Alien(5, 2);
        alien.canBeSeen = false;
        human.vision!.ForceUpdateVision();
        human.SetActionPoints(9);
        human.unit!.EntityLeftVision(alien, trial.Arena[3, 1].tile);
        human.unit.investigateTileList.Add(trial.Arena[2, 2].tile);
        human.unit.patrolRoute = new SceneObject("Round").Add<PatrolRoute>();
        human.unit.patrolRoute.route = [trial.Arena.Put<PatrolPoint>(2, 2), trial.Arena.Put<PatrolPoint>(2, 0)];
        human.unit.patrolRoute.route[1].stopHere = true;
        human.unit.BecomeAlert();
        var steps = new List<string>();
        human.events.onReachTile.Add((_, tile) => steps.Add(Trial.CellOf(tile)));
        trial.Play(human);
        Assert.Equal((way, Unit.AlertState.Alert), (string.Join(' ', steps), human.unit.alertState));
    }

    [Theory]
    [InlineData("guard", 1, 0, 8.6f)]
    [InlineData("guard", 4, 0, 6.1f)]
    [InlineData("guard", 4, 1, 11.6f)]
    [InlineData("Vuzirur", 4, 1, 3.5f)]
    public void A_throw_is_worth_what_it_catches(string kind, int x, float blast, float score)
    {
        var mind = (FighterAI)Be(kind);
        trial.Alien(x, 1);
        trial.Alien(x, 0);
        trial.Alien(x, 2).canBeSeen = false;
        human.vision!.ForceUpdateVision();
        Assert.Equal(score, mind.CalculateFlashbangScore(GiveFlashbang(blast), trial.Arena[x, 1].tile), 0.001f);
    }

    [Fact]
    public void Equal_places_are_thrown_at_by_chance_and_none_without_an_enemy_in_sight()
    {
        var mind = (FighterAI)Be("guard");
        // The aliens themselves are among its candidates, and are no places.
        GiveFlashbang().activatedAbilityConfig.pickConfig.targetConfig.targetTypes |= EffectTargetTypes.Enemy;
        Assert.Null(mind.GetFlashBangTile());
        trial.Alien(3, 0);
        trial.Alien(3, 2);
        Assert.Equal(["3,0", "3,2"], Enumerable.Range(0, 20).Select(_ =>
            Trial.CellOf(mind.GetFlashBangTile()!)).Distinct().Order());
    }

    [Fact]
    public void A_lesson_holds_a_guard_walks_him_to_its_tile_and_gives_him_back()
    {
        Be("guard");
        var lesson = trial.Mind<TutorialAI>(human);
        lesson.Object.SiblingIndex = 0;
        (lesson.freeze, lesson.targetTile) = (true, trial.Arena[3, 1].tile);
        var turns = new List<string>();
        for (var turn = 0; turn < 3; turn++)
        {
            human.OnTurnStart();
            trial.Play(human);
            trial.Arena.Frames(1);
            lesson.freeze = false;
            turns.Add($"{Trial.CellOf(human)} {human.abilities!.Instances.Count} {human.Below<EntityAI>()!.GetType().Name}");
        }
        Assert.Equal(["0,1 1 TutorialAI", "2,1 1 TutorialAI", "3,1 2 GuardEntityAI"], turns);
    }

    [Fact]
    public void A_lesson_without_a_tile_gives_back_in_the_same_turn_all_that_it_took()
    {
        Be("guard");
        human.abilities!.AddAbility(Trial.Template(AbilityType.Activated));
        trial.Mind<TutorialAI>(human).Object.SiblingIndex = 0;

        trial.Play(human);
        trial.Arena.Frames(1);

        Assert.Equal((3, 3), (human.abilities.Instances.Count, human.AllBelow<Ability>().Count));
        Assert.IsType<GuardEntityAI>(human.Below<EntityAI>());
    }
}
