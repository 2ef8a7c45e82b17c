using Game;
using Game.Abilities.Effects;
using static ProvingGround;

public sealed class DrillTests : IDisposable
{
    readonly ProvingGround ground = new();

    public void Dispose() => ground.Dispose();

    [Fact]
    public void Whoever_stands_near_a_supervisor_in_the_swarms_turn_has_his_armour_and_nobody_else()
    {
        var (supervisor, near, far) =
            (ground.Place("ControllerGuard", 2, 2, 90), ground.Place("LowGuard", 2, 4, 90), ground.Place("LowGuard", 9, 2, 90));
        ground.Round();
        Assert.Equal((1, 0), Armour());

        supervisor.unit!.Note(At(8, 2), MarkTileEffect.InvestigateTypes.Sound);
        supervisor.unit.BecomeSuspicious();
        ground.Round();
        Assert.InRange(Vector3.Distance(supervisor.Transform.Position, far.Transform.Position), 0, 2);
        Assert.Equal((0, 1), Armour());
        ground.Round();
        Assert.Equal(1, Armour().Far);

        (int Near, int Far) Armour() => (near.armour.data.Value, far.armour.data.Value);
    }
}
