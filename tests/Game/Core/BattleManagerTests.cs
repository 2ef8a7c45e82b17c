using Game.Abilities;
using Game.Abilities.Effects;
using Tarnwick.Saving;

public sealed class BattleManagerTests
{
    [Fact]
    public void The_counter_follows_the_biomass_and_only_spending_is_reported()
    {
        using var run = new TestRun();
        using var log = new LogLines();
        var counter = new SceneObject("Counter").Add<Label>();
        var manager = Script.Make<BiomassManager>(made => made.globalBiomassHUD = counter.Object);
        var heard = new List<(int, int)>();
        manager.onBiomassChange.Add((old, now) => heard.Add((old, now)));

        manager.globalBiomass.Value = 10;
        manager.globalBiomass.Value = 10;
        manager.globalBiomass.Subtract(3);

        Assert.Equal([(0, 10), (10, 10), (10, 7)], heard);
        Assert.Equal("7", counter.Text);
        Assert.EndsWith("biomass_spent Biomass Spent=3", Assert.Single(log, line => line.Contains("biomass")));
    }

    [Theory]
    [InlineData("""
        {"LEVELDATA":{"MISSIONHASH":"","GAMEOBJECT":{"NAME":"Door"},"GAMEOBJECT":{"NAME":"BiomassManager",
        "COMPONENT":{"TYPE":"Other"},"COMPONENT":{"TYPE":"BiomassManager","globalBiomass":{"SaveValue":"12"}}}}}
        """, 12)]
    [InlineData("""{"LEVELDATA":{}}""", 0)]
    [InlineData("""{"LEVELDATA":{"GAMEOB""", 0)]
    public void Saved_biomass_is_there_at_once_and_is_not_gained_a_second_time(string slot, int count)
    {
        using var run = new TestRun();
        var holder = new SceneObject("Achievements");
        holder.SetActive(false);
        var figures = holder.Add<Achievements>();
        figures.intStatSetup = [new() { identifier = "TOTAL_BIOMASS" }];
        holder.Add<Singleton>().singletonType = figures;
        holder.Add<Singleton>().singletonType = holder.Add<BiomassAccumulator>();
        holder.SetActive(true);
        Directory.CreateDirectory(Path.GetDirectoryName(SaveManager.GetSlotPath("one"))!);
        File.WriteAllText(SaveManager.GetSlotPath("one"), slot);
        (LoadLevelManager.slotToLoad, LoadLevelManager.stage) = ("one", LoadLevelManager.Stage.Starting);

        var biomass = new SceneObject("BiomassManager").Add<BiomassManager>().globalBiomass;
        Assert.Equal(count, biomass.Value);
        LoadLevelManager.stage = LoadLevelManager.Stage.Done;
        biomass.Add(5);

        Assert.Equal(5, figures.GetIntStat("TOTAL_BIOMASS"));
    }

    [Theory]
    [InlineData("comes", 1.2f, "seen", "plain")]
    [InlineData("is sent elsewhere", 1.2f, "plain")]
    [InlineData("never comes", 6.1f, "plain")]
    public void An_effect_ticks_when_the_camera_is_there_and_the_turn_does_not_wait_for_ever(
        string camera, float seconds, params string[] expected)
    {
        using var run = new CameraRun();
        var manager = new SceneObject("Effects").Add<EffectInstanceManager>();
        manager.focusPoint = Templates.Get("cameras/Visit")!.Get<FocusPoint>();
        var (unit, ticks) = (run.Place(6, 0), new List<string>());
        var source = new SceneObject("Source", new Transform()).Add<MoveEffect>();
        source.cameraPan = true;
        manager.effectInstances = [new Effect("seen", ticks) { Source = source }, new Effect("plain", ticks)];
        manager.effectInstances.ForEach(effect => (effect.User, effect.tickTurn) = (unit, TurnManager.TurnType.Alien));
        run.Rig.SetActive(camera != "never comes");

        var ticking = manager.Run(manager.OnTurnStart(TurnManager.TurnType.Alien));
        run.Seconds(0.3f);
        Assert.Empty(ticks);
        if (camera == "is sent elsewhere")
            FocusPointCam.Instance.SetDefaultFocusPoint(run.Place(0, 6).Transform);
        run.Until(() => ticking.IsDone, seconds);

        Assert.Equal(expected, ticks);
        Assert.Null(Scenes.Object("Visit(Clone)"));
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
        public AbilityEffect? Source;

        public override AbilityEffect? SourceAbilityEffect => Source;

        public override void OnTurnStart(TurnManager.TurnType turn)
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
