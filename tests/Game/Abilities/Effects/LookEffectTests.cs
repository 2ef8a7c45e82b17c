using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using Tarnwick;
using static ProvingGround;

public sealed class LookEffectTests : IDisposable
{
    readonly ProvingGround ground = new();
    readonly Entity goliath;

    public LookEffectTests() => goliath = ground.Dummy("Goliath", 2, 2);

    public void Dispose() => ground.Dispose();

    double SecondsOf(AbilityEffect effect)
    {
        var start = Time.Now;
        ground.Run.Until(() => !effect.InUse, seconds: 15);
        return Time.Now - start;
    }

    [Fact]
    public void A_wait_holds_up_even_a_passive_that_wasnt_told_to_wait()
    {
        var template = With<WaitForTimeEffect>(wait => wait.seconds = 1, AbilityType.Passive);
        template.Object.Add<ExileEffect>();

        goliath.abilities!.AddAbility(template);
        ground.Run.Seconds(0.9f);
        Assert.False(goliath.isExiled);
        ground.Run.Seconds(0.2f);

        Assert.True(goliath.isExiled);
    }

    [Theory]
    [InlineData("Hit", 0)]
    [InlineData("hit", 2)]
    public void A_signal_ends_the_wait_if_it_is_the_right_one(string signal, float seconds)
    {
        var effect =
            Cast<WaitForAbilityTriggerEffect>(goliath, goliath, wait => (wait.abilityTrigger, wait.timeOut) = ("Hit", 2));

        GlobalEventsManager.Instance.onAbilityEffect.Raise(signal);

        Assert.Equal(seconds, SecondsOf(effect), tolerance: 0.05);
    }

    [Fact]
    public void A_wait_that_is_broken_off_listens_no_more()
    {
        var effect = Cast<WaitForAbilityTriggerEffect>(goliath, goliath);
        Assert.True(GlobalEventsManager.Instance.onAbilityEffect.HasListeners);

        goliath.abilities!.RemoveAbilityInstance(effect.Ability!);
        ground.Run.Frames(1);

        Assert.False(GlobalEventsManager.Instance.onAbilityEffect.HasListeners);
    }

    [Fact]
    public void A_figure_whose_clip_never_ends_holds_up_the_next_for_five_seconds()
    {
        var second = ground.Dummy("Goliath", 3, 2);

        Cast<PlayAnimationEffect>(goliath, goliath, play =>
            (play.animatorAction.parameterName, play.animatorAction.boolValue, play.aoeConfig.radius) = ("InOverwatch", true, 1));
        ground.Run.Seconds(4.9f);
        Assert.Equal((true, false),
            (goliath.AniController!.GetBool("InOverwatch"), second.AniController!.GetBool("InOverwatch")));

        ground.Run.Until(() => second.AniController.GetBool("InOverwatch"), seconds: 0.5f);
    }

    [Fact]
    public void Who_is_hidden_lies_still_whatever_it_does_and_can_come_out_again()
    {
        var grunt = ground.Place("Grunt", 1, 1);
        ground.Do(grunt, DefaultActions.Instance.enterHidingSpot, Grid.Instance.Below<HidingSpot>()!);
        ground.Run.Seconds(2);

        Cast<PlayAnimationEffect>(grunt, grunt, play => (play.animatorAction.parameterType, play.animatorAction.parameterName,
            play.aoeConfig.targetConfig.targetTypes) = (AnimatorActionType.Trigger, "Cast", TargetConfig.EffectTargetTypes.User));
        ground.Run.Seconds(3);

        Assert.Equal("Hidden", grunt.AniController!.AnimatorComponent!.StateOf().Name);
    }

    [Fact]
    public void Each_visual_goes_with_its_own_turns_and_leaves_its_end()
    {
        var other = ground.Dummy("Grunt", 5, 2);
        var effect = Cast<VFXAbilityEffect>(goliath, goliath, vfx => (vfx.vfxTemplate, vfx.vfxEndTemplate, vfx.duration) =
            (Templates.Get("effects/abilities/Shell"), Templates.Get("effects/abilities/Ring"), 2));
        Aim(effect.Ability!, other);

        effect.effectInstances[^1].Cancel();
        ground.Run.Frames(1);

        Assert.Equal((false, true), (goliath.Below<EffectSettings>().Alive(), other.Below<EffectSettings>().Alive()));
        Assert.Equal((true, false), (goliath.Below<Ripple>().Alive(), other.Below<Ripple>().Alive()));
    }

    [Theory]
    [InlineData("Play_PLYR_Goliath_Roar", 1.7f, 3.1f)]
    [InlineData("", 0, 0)]
    public void A_sound_is_waited_for_to_its_end(string name, float least, float most) => Assert.InRange(SecondsOf(
        Cast<EventAudioEffect>(goliath, goliath, sound => (sound.audioEvent, sound.waitForFinish) = (new(name), true))),
            least, most);

    [Fact]
    public void A_tremor_takes_its_time_and_leaves_the_camera_as_it_was()
    {
        var camera = ShakeCamera.Instance!;
        var before = (camera.duration, camera.magnitude, camera.transformToShake.LocalPosition);

        var effect = Cast<ScreenShakeEffect>(goliath, goliath, shake => shake.shakeDuration = 0.5f);

        Assert.Equal(0.5, SecondsOf(effect), tolerance: 0.05);
        Assert.Equal(before, (camera.duration, camera.magnitude, camera.transformToShake.LocalPosition));
    }

    [Fact]
    public void An_empty_area_leaves_the_selection_alone()
    {
        Cast<SelectUnitEffect>(goliath, goliath);
        Cast<SelectUnitEffect>(goliath, At(8, 2));

        Assert.Same(goliath.Object, FindInteractableObjects.Instance.Selectable);
    }
}
