using Game.Abilities;

public sealed class BattleManagerTests
{
    [Fact]
    public void The_counter_follows_the_biomass_and_only_spending_is_reported()
    {
        using var run = new TestRun();
        var reports = new List<string>();
        Action<LogKind, string> listen = (_, line) => reports.AddRange(line.Contains("biomass") ? [line] : []);
        Log.Written += listen;
        var counter = new SceneObject("Counter").Add<Label>();
        var holder = new SceneObject("Biomass");
        holder.SetActive(false);
        var manager = holder.Add<BiomassManager>();
        manager.globalBiomassHUD = counter.Object;
        holder.SetActive(true);
        var heard = new List<(int, int)>();
        manager.onBiomassChange.Add((old, now) => heard.Add((old, now)));

        manager.globalBiomass.Value = 10;
        manager.globalBiomass.Value = 10;
        manager.globalBiomass.Subtract(3);
        Log.Written -= listen;

        Assert.Equal([(0, 10), (10, 10), (10, 7)], heard);
        Assert.Equal("7", counter.Text);
        Assert.EndsWith("biomass_spent Biomass Spent=3", Assert.Single(reports));
    }

    [Fact]
    public void Lasting_effects_tick_on_their_own_side_in_order_and_end_with_their_unit()
    {
        using var run = new TestRun();
        var manager = new SceneObject("Effects").Add<EffectInstanceManager>();
        var (unit, gone) = (new SceneObject("Unit").Add<Entity>(), new SceneObject("Gone").Add<Entity>());
        var ticks = new List<string>();
        var antidote = Lasting("antidote", unit);
        var poison = Lasting("poison", unit);
        var shield = Lasting("shield", unit, TurnManager.TurnType.Human);
        var fire = Lasting("fire", gone);
        antidote.WhenTicked = () => poison.Cancel();
        gone.Object.DestroyNow();

        manager.Run(manager.OnTurnStart(TurnManager.TurnType.Alien));

        Assert.Equal(["fire ends", "antidote", "poison ends"], ticks);
        Assert.Equal([antidote, shield], manager.effectInstances);

        Effect Lasting(string name, Entity user, TurnManager.TurnType side = TurnManager.TurnType.Alien)
        {
            var effect = new Effect(name, ticks) { User = user, tickTurn = side };
            manager.effectInstances.Add(effect);
            return effect;
        }
    }

    sealed class Effect(string name, List<string> ticks) : EffectInstance
    {
        public Action? WhenTicked;

        public override AbilityEffect? SourceAbilityEffect => null;

        public override void OnTurnStart(TurnManager.TurnType _turn)
        {
            ticks.Add(name);
            WhenTicked?.Invoke();
        }

        public override void Cancel()
        {
            ticks.Add($"{name} ends");
            EffectInstanceManager.Instance.effectInstances.Remove(this);
        }
    }
}
