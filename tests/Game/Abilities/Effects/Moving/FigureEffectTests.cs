using Game.Abilities.Effects;
using Tarnwick;

/// <summary>Effects that wait for a figure, with figures that play along and with ones that don't.</summary>
public sealed class FigureEffectTests : IDisposable
{
    readonly Trial trial = new();

    public void Dispose() => trial.Dispose();

    [Theory]
    [InlineData(170, 0, -1, -153, 0.2f)]
    [InlineData(-100, 2, -1, 153, 0.6f)]
    [InlineData(10, 0, 3, -27, 0.2f)]
    public void A_turret_takes_the_short_way(float from, int x, int z, float to, float seconds)
    {
        var mech = trial.Arena.Place(1, 1, Faction.Human, hasFigure: true);
        trial.Arena.Frames(2);
        mech.AniController!.SetFloat("MechRotation", from);
        mech.unit!.currentAttackTarget = new("Target");
        mech.unit.currentAttackTarget.Transform.Position = new(x, 0, z);
        var start = Time.Now;
        trial.Use<MechRotationEffect>(mech, effect => effect.rotTarget = MechRotationEffect.RotateTarget.FaceEnemy);
        Assert.Equal(to, mech.AniController.GetFloat("MechRotation"), 1f);
        Assert.Equal(seconds, Time.Now - start, 0.06);
    }

    [Theory]
    [InlineData(LookAroundEffect.VisionMode.Instant, "LookAround", false, 8)]
    [InlineData(LookAroundEffect.VisionMode.Postponed, "LookAround", false, 8)]
    [InlineData(LookAroundEffect.VisionMode.Postponed, "", false, 5)]
    [InlineData(LookAroundEffect.VisionMode.Postponed, "LookAround", true, 0)]
    public void A_look_that_never_begins_or_ends_is_given_up_and_the_tile_is_done_with(LookAroundEffect.VisionMode mode,
        string clip, bool seesEnemy, float seconds)
    {
        var guard = trial.Arena.Place(1, 1, Faction.Human, hasFigure: true);
        guard.vision!.visionCones.Add(new("Cone", guard.Object.FindChildOrCreate("VisionCones")));
        if (seesEnemy)
            trial.Alien(3, 1);
        guard.animationConfig!.currentAnimation = clip;
        guard.unit!.investigateTileList.Add(guard.CurrentTile!);
        var start = Time.Now;
        trial.Use<LookAroundEffect>(guard, effect => effect.mode = mode);
        Assert.Equal(seconds, Time.Now - start, 0.1);
        Assert.Empty(guard.unit.investigateTileList);
    }
}
