using Game.Abilities;
using Tarnwick;
using ZORV_HORDE;
using ZORV_HORDE.Waves;

/// <summary>The outpost under either mode's screen, with a Grunt who can do nothing but what a test gives him.</summary>
public abstract class HudTest : IDisposable
{
    private protected readonly TestRun run = new();
    protected readonly Entity grunt, matriarch, guard;

    protected HudTest(bool waves = false)
    {
        LoadLevel.Open("Level_Outpost");
        (grunt, matriarch, guard) = (Named("Grunt"), Named("Matriarch"), Named("LowGuard"));
        if (waves)
        {
            var horde = new SceneObject("Waves").Add<HordeManager>();
            // No side's turn brings any.
            (horde._playerEntity, horde._waveManager) = (matriarch, horde.Object.Add<WaveManager>());
        }
        run.Until(() => TurnManager.Instance.waitsForPlayer && !Scenes.First<FadePanel>()!.IsFading, seconds: 60);
        foreach (var mind in Scenes.All<EntityAI>())
            mind.DestroyNow();
        grunt.abilities!.Instances.ToList().ForEach(grunt.abilities.RemoveAbilityInstance);
        grunt.upgrades!.upgradeTrees.Clear();
        run.Seconds(1);
    }

    protected static HUD Hud => HUD.Instance!;
    protected static FindInteractableObjects Taps => FindInteractableObjects.Instance;
    protected static IntWrapper Biomass => BiomassManager.Instance.globalBiomass;

    public void Dispose()
    {
        run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Entity Named(string name) => Scenes.Object(name)!.Get<Entity>()!;
    protected static SceneObject Shown(string path) => Hud.Object.Find(path)!;
    protected static SceneObject Template(string name) => new(name, new Transform());

    /// <summary>What can be read on something, from its first label to its last.</summary>
    protected static string Words(SceneObject element) =>
        string.Join('|', element.AllBelow<Label>().Where(label => label.enabled).Select(label => label.Text));

    /// <summary>It costs a point, and does nothing for it.</summary>
    protected Ability Give(string name, Action<Ability>? design = null, bool picks = false)
    {
        var template = Template(name).Add<Ability>();
        (template.displayName, template.apCost, template.allowSkipTimer) = (name, 1, picks);
        template.activatedAbilityConfig.pickMode = picks
            ? ActivatedAbilityConfig.PickMode.Manual : ActivatedAbilityConfig.PickMode.None;
        design?.Invoke(template);
        return grunt.abilities!.CreateAbility(template)!;
    }

    protected void Select(Entity unit)
    {
        Taps.Select(unit.Object);
        run.Frames(3);
    }

    protected void Hold(Component button, float seconds)
    {
        run.Point(Hand.MiddleOf(button));
        Hold(Key.MouseLeft, seconds);
    }

    protected void Hold(Key key, float seconds)
    {
        Signals.Press(key);
        run.Seconds(seconds);
        Signals.Release(key);
        run.Frames(3);
    }

    protected void EndTurn()
    {
        var turns = TurnManager.Instance.turnsPassed;
        TurnManager.Instance.OnButtonPress();
        run.Until(() => TurnManager.Instance.turnsPassed > turns && TurnManager.Instance.waitsForPlayer, seconds: 30);
        run.Frames(2);
    }
}
