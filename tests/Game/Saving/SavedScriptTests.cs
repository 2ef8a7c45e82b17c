using Tarnwick.Saving;
using static ReactorWay;
using static Script;

/// <summary>What a level's script has begun before a save goes on after it.</summary>
public sealed class SavedScriptTests : IDisposable
{
    TestRun? run;

    public void Dispose() => run?.Dispose();

    static Entity Placed(string id) => Scenes.All<Entity>(inactive: true).Find(unit => unit.Object.StableId == id)!;

    [Theory]
    [InlineData(Fields.BarracksField, "player")]
    [InlineData(Fields.CablewayField, "eater")]
    [InlineData(Fields.ReactorField, "mech")]
    [InlineData(Fields.ReactorField, "inspector")]
    public void Who_was_alarmed_before_his_talk_takes_his_turns_after_a_load(string level, string id)
    {
        run = Raid.Begin(level);
        Assert.True(Placed(id).unit!.IsAnActor);
        Placed(id).unit!.BecomeAlert();
        run.Seconds(1);

        run = run.Reloaded();
        run.Graduate();
        var turns = Placed(id).events.onAIStart.Counted();
        run.EndTurn();

        Assert.Equal(1, turns());
    }

    [Fact]
    public void A_save_waits_until_the_camera_has_shown_what_the_lever_brings()
    {
        run = Raid.Begin(Fields.ReactorField, Mutations);
        run.MakeHumansDummies();
        var grunt = Raid.Swarm.First(alien => alien.HasLabel("Grunt"));
        grunt.SetActionPoints(99);
        foreach (var station in (Tile[])[WestValve, EastValve, At(2, 14)])
            run.Advance(grunt, station);
        grunt.Run(grunt.actions!.DoAction(DefaultActions.Instance.move, Lever.Object));
        run.Until(() => Status("Evacuate") == ObjectiveStatus.Revealed, seconds: 20);

        run.Until(() => SaveManager.IsSavingAllowed, seconds: 20);
        // The menu, in which he saves, opens no faster.
        run.Frames(5);

        run = run.Reloaded();

        run.Until(() => !Named<Entity>("Boss").unit!.IsAnActor, seconds: 20);
    }

    [Fact]
    public void A_save_right_after_a_blow_has_the_players_own_zoom()
    {
        run = Raid.Begin(Fields.OutpostField);
        var (matriarch, own) = (LifeformManager.Instance.Matriarch!, LookAtPointCam.Instance.TargetZoom);
        var guard = Raid.Garrison[0];
        guard.SetHealth(99);
        guard.movement.TeleportUnit(At(4, 2).Transform);
        run.Seconds(1);

        run.Orders.Strike(matriarch, guard);
        Assert.True(LookAtPointCam.Instance.CurrentZoom > own + 1);
        run = run.Reloaded();

        Assert.Equal(own, LookAtPointCam.Instance.TargetZoom, 0.05f);
    }
}
