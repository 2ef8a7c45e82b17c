/// <summary>
/// Checks how a figure drives its animator and how routines wait for animation clips. One alien
/// with a figure is placed in an arena for each case. The tests set parameters, send clip events to
/// the figure's object or write currentAnimation in the unit's config by hand, then let frames
/// pass. Waits are measured in frames, 60 to a second, with a small tolerance.
/// </summary>
public sealed class AnimatorControllerTests : IDisposable
{
    const string Lean = "InteractAnimation";

    readonly Arena arena = new();
    readonly Entity unit;
    readonly AnimatorController figure;

    public AnimatorControllerTests()
    {
        unit = arena.Place(0, 0, Faction.Alien, hasFigure: true);
        figure = unit.AniController!;
    }

    public void Dispose() => arena.Dispose();

    [Fact]
    public void A_damped_value_moves_to_its_target_until_it_is_set_outright()
    {
        figure.SetDampedFloat(Lean, 1, dampSpeed: 3);
        // Ten frames are a sixth of a second, which at a speed of 3 gives 0.5. The next thirty
        // would lead past 1, but the value stops at its target.
        arena.Frames(10);
        Assert.Equal(0.5f, figure.GetFloat(Lean), 0.01f);
        arena.Frames(30);
        Assert.Equal(1, figure.GetFloat(Lean));

        // Setting the value outright also ends the damping; otherwise it would drift back to 1.
        figure.SetFloat(Lean, 5);
        arena.Frames(10);
        Assert.Equal(5, figure.GetFloat(Lean));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0.4f, false)]
    [InlineData(0.6f, true)]
    [InlineData(-1, true)]
    [InlineData(float.PositiveInfinity, true)]
    public void A_trigger_is_taken_back_after_its_time(float resetTime, bool isSetAfterHalfASecond)
    {
        figure.SetTrigger("GetHurt", resetTime);
        // Thirty frames are half a second: 0.4 has run out by then and 0.6 has not. A time of 0
        // takes the trigger back at once, while a negative or infinite one leaves it set.
        arena.Frames(30);
        Assert.Equal(isSetAfterHalfASecond, figure.AnimatorComponent!.GetTrigger("GetHurt"));
    }

    [Theory]
    [InlineData("Attack", 1)]
    [InlineData("LookComplete", 2)]
    public void A_wait_ends_with_its_own_event_or_its_time(string called, float seconds)
    {
        using var log = new LogLines();
        var start = Time.Frame;
        var wait = figure.Run(figure.WaitForAniEvent("Attack", timeout: 2));
        arena.Frames(60);

        // "Attack" ends the wait after one second. "LookComplete" is another event, so the wait
        // runs on to its limit of 2 and logs that.
        figure.Object.Send("Mec_LifeformEvent", called);
        arena.Until(() => wait.IsDone);

        Assert.Equal(seconds, (Time.Frame - start) / 60f, 0.05f);
        Assert.Equal(seconds == 2, log.Contains("Attack Finished with Timeout"));
    }

    [Theory]
    [InlineData("Death", 1.2f)]
    [InlineData("", 1.2f)]
    [InlineData("Spawn", 3.2f)]
    public void A_wait_for_a_state_lets_it_begin_and_end(string state, float seconds)
    {
        var start = Time.Frame;
        var wait = figure.Run(figure.WaitForAniEnd(state, timeout: 3));
        foreach (var marked in new[] { "Death", "" })
        {
            // The state is Death from 0.5 seconds on and empty from 1.0 on. A wait for Death
            // therefore ends shortly after 1.0, while Spawn never comes and uses up the 3 seconds.
            arena.Frames(30);
            unit.animationConfig!.currentAnimation = marked;
        }

        arena.Until(() => wait.IsDone);

        Assert.Equal(seconds, (Time.Frame - start) / 60f, 0.1f);
    }

    [Theory]
    [InlineData("Attack", 0.7f)]
    [InlineData("", 0.2f)]
    public void Nobody_waits_for_a_blow_that_is_over_to_begin(string present, float seconds)
    {
        var start = Time.Frame;
        unit.animationConfig!.currentAnimation = present;
        var wait = figure.Run(figure.WaitWhileIn("Attack", timeout: 3));

        arena.Until(() =>
        {
            // The state is written before each look at the wait. An attack lasts until frame 30,
            // so the wait ends about 0.2 seconds after it; with no attack at all only those 0.2
            // seconds pass, not the whole limit.
            unit.animationConfig.currentAnimation = Time.Frame < start + 30 ? present : "";
            return wait.IsDone;
        });

        Assert.Equal(seconds, (Time.Frame - start) / 60f, 0.1f);
    }

    [Fact]
    public void Particles_that_a_clip_starts_are_noted_for_a_save_and_end_with_the_unit()
    {
        var option = new SceneObject("Torch", figure.Object).Add<ModelOption>();
        option.optionName = "Torch";
        var sparks = option.Object.Add<ParticleSystem>();
        // The particles are stopped first, so that their playing later can come only from the
        // clip.
        sparks.Stop();
        arena.Frames(1);

        figure.Object.Send("Mec_StartParticle", "Torch");
        // No option has this name, so nothing starts and nothing is noted.
        figure.Object.Send("Mec_StartParticle", "Nothing");
        Assert.Equal((true, "Torch"), (sparks.Playing, unit.animationConfig!.activeParticleSystems.Single()));

        // Death stops the particles and clears the notes, or a later save would start them again.
        unit.health.data.Value = 0;
        Assert.Equal((false, 0), (sparks.Playing, unit.animationConfig.activeParticleSystems.Count));
    }

    [Fact]
    public void Going_back_to_the_previous_idle_swaps_the_two()
    {
        var looks = unit.animationConfig!;
        // After 2 and then 5 the previous state is 2, so -1 goes back to it and makes 5 the
        // previous one. Going back once more gives 5.
        Action[] changes = [() => looks.SetIdleState(2), () => looks.SetIdleState(5), () => looks.SetIdleState(-1),
            looks.ReturnToPreviousIdle];

        Assert.Equal([2, 5, 2, 5], changes.Select(change =>
        {
            change();
            return figure.GetInteger("IdleState");
        }).ToList());
    }
}
