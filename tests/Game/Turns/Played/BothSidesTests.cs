/*
 * Runs a level in which the player commands the humans as well, and checks who obeys in which
 * turn, that a guard stays out of a locker, and that a shot is previewed before it is fired. Each
 * test waits for waitsForPlayer before its first input and hands the turn over with Enter.
 */
using Tarnwick;
using static TurnManager;

public sealed class BothSidesTests
{
    [Fact]
    public void The_humans_take_orders_in_their_own_turn_only()
    {
        using var run = new TestRun("Level_Outpost", bothSides: true);
        var taps = FindInteractableObjects.Instance;
        var alien = LifeformManager.Instance.Matriarch!;
        run.Until(() => Instance.waitsForPlayer);
        run.Click(alien);

        EndTurn();
        // Nobody has clicked since the turn passed, so the game itself must have selected a human.
        var human = taps.Selectable!.Get<Entity>()!;
        Assert.Equal(Faction.Human, human.faction);
        Assert.True(Obeys(human));
        Assert.False(Obeys(alien));

        EndTurn();
        Assert.Equal(alien.Object, taps.Selectable);
        Assert.True(Obeys(alien));
        Assert.False(Obeys(human));

        void EndTurn()
        {
            run.Press(Key.Enter);
            run.Seconds(2);
        }

        bool Obeys(Entity unit)
        {
            taps.Select(unit.Object);
            run.Seconds(1);
            // The tile is chosen before the taps, so that the result is measured against a fixed
            // goal. It takes two taps to give an order; a unit that refuses is still on its old
            // tile, which gives false.
            var next = unit.CurrentTile!.pathNode.movementConnections.First(node => !node.IsObstructedByEntity(unit));
            for (var tap = 0; tap < 2; tap++)
            {
                run.Click(next);
                run.Seconds(0.5f);
            }
            run.Until(() => !IsSomeoneDoingSomething);
            return unit.CurrentTile == next.tile;
        }
    }

    [Fact]
    public void A_guard_can_be_sent_up_to_a_locker_but_not_into_it_where_the_swarm_would_never_get_him()
    {
        using var run = new TestRun("Level_Outpost", bothSides: true);
        var (guard, locker) = (LifeformManager.Instance.HumanEntities[0], Scenes.First<Game.HidingSpot>()!);
        run.Until(() => Instance.waitsForPlayer);
        run.Press(Key.Enter);
        // waitsForPlayer was already true in the aliens' turn, so alone it could end the wait too
        // early.
        run.Until(() => currentTurn == TurnType.Human && Instance.waitsForPlayer);
        guard.movement.TeleportUnit(locker.ExternalTile!.Transform);
        // He stands right outside and the spot is within reach, so distance can't be what keeps
        // him out.
        Assert.True(guard.commands!.CanReachHidingSpot(locker));

        guard.commands.OnCommand(locker.Object);
        run.Until(() => !IsSomeoneDoingSomething, seconds: 10);
        Assert.Null(locker.occupier);
    }

    [Fact]
    public void A_guard_sees_what_his_shot_would_do_and_fires_at_the_second_click()
    {
        using var run = new TestRun("Level_Outpost", bothSides: true);
        var alien = LifeformManager.Instance.Matriarch!;
        run.Until(() => Instance.waitsForPlayer);
        run.Press(Key.Enter);
        run.Until(() => currentTurn == TurnType.Human && Instance.waitsForPlayer);
        var guard = FindInteractableObjects.Instance.Selectable!.Get<Entity>()!;
        guard.Transform.Position = alien.Transform.Position + new Vector3(3, 0, 0);
        // Setting the position alone moves only the transform; the grid has to be told before he
        // is selected again.
        guard.UpdateGridObjects();
        Instance.Reselect(guard.Object);
        run.Seconds(1);

        run.Click(alien);
        Assert.True(HUD.Instance!.damagePreview!.uiParent!.Active);
        // The pointer still rests on the alien, so this is the second click.
        run.Press(Key.MouseLeft);
        run.Until(() => !guard.HasAA);
    }
}
