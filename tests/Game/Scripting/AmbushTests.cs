using static Script;

/// <summary>The outpost with a script of another kind: a talk that a volume starts, a teleport, and a purge.</summary>
public sealed class AmbushTests : IDisposable
{
    const string level = """
        extends: scenes/Level_Outpost
        children:
          - Talk:
              components:
                - DialogueAction: { dialogueTitle: Shift, entities: [$hallGuard, $laboratoryGuard] }
              children:
                - Begun: { components: [DialogueBeginTrigger: { dialogueAction: /Talk }] }
                - Over:
                    components:
                      - DialogueCompleteTrigger:
                          dialogueAction: /Talk
                          onTriggered: [{ target: $hallGuard, call: Unit.IsAnActor, with: false }]
          - Tripwire:
              at: [1, 0.5, 1]
              components:
                - BoxCollider: { size: [0.4, 1, 0.4] }
                - ColliderTrigger: { label: Matriarch, onTriggered: [{ target: /Talk, call: DialogueAction.DoAction }] }
          - Jump:
              at: [1, 0, 9]
              components:
                - FocusPoint: { focusTargetTransform: /Jump, lingerTime: 0.5 }
                - TeleportUnitAction:
                    { teleportObject: $veteran, position: /Jump, cameraMethod: FocusPoint, focusToFollow: /Jump }
                - TrackEntityAction: { trackEntity: $storageGuard }
                - RoomCheckTrigger:
                    entityToCheck: $matriarch
                    room: /Grid/Canteen
                    isInRoomInitial: [{ target: /Jump/Home, call: SetActive, with: true }]
              children: [Home: { active: false }]
          - Purge:
              components:
                - PurgeAction:
                    purgeParents: [/Grid/Office, /Grid/Door]
                    effectParent: /Purge/Fire
                    doorLockDelay: 0.5
                    blackoutDelay: 1
                    killDelay: 3
                    effectDelay: 3
              children: [Fire: { active: false, components: [DebugTrigger] }]
        """;

    const string masterWithWords = """
        extends: scenes/Shipped
        children: [DialogueSystem: { components: [DialogueSystem: { textAssets: [dialogue/Ambush] }] }]
        """;

    const string words = """
        <dialogue>
          <pool category="Shift" turnAllowed="Alien">
            <variation><line delay="1">Heard that?</line><hide /><line actor="Actor1" delay="1">Rats.</line></variation>
          </pool>
        </dialogue>
        """;

    readonly TestContent content;
    TestRun run;

    public AmbushTests()
    {
        var files = Directory.EnumerateFiles(Content.Folder, "*", SearchOption.AllDirectories)
            .Select(path => (Path.GetRelativePath(Content.Folder, path), File.ReadAllText(path)));
        var master = File.ReadAllText(Path.Combine(Content.Folder, "scenes/Master.yaml"));
        content = new([.. files, ("scenes/Level_Ambush", level), ("dialogue/Ambush.xml", words),
            ("scenes/Shipped", master), ("scenes/Master", masterWithWords)]);
        run = new("Level_Ambush");
        run.Until(() => TurnManager.Instance.waitsForPlayer);
    }

    public void Dispose()
    {
        using (content)
            run.Dispose();
    }

    static DialogueAction Talk => Named<DialogueAction>("Talk");
    static List<bool> Speaking => Talk.entities.ConvertAll(actor => actor.uiInfo!.Speech.Alive());

    [Fact]
    public void A_volume_stops_the_matriarch_and_starts_a_talk_that_releases_its_actor()
    {
        var (matriarch, actor) = (LifeformManager.Instance.Matriarch!, Talk.entities[0]);
        Assert.True(actor.unit!.IsAnActor);
        Assert.True(Scenes.Object("Home").Alive());
        Named<Entity>("Grunt").movement.TeleportUnit(At(1, 1).Transform);
        run.Frames(5);
        Named<Entity>("Grunt").movement.TeleportUnit(At(0, 0).Transform);
        matriarch.movement.TeleportUnit(At(2, 1).Transform);
        Assert.False(Talk.dialogueStarted);
        Talk.entities.ForEach(speaker => speaker.CurrentTile!.tileFOW.RevealTile());

        matriarch.Run(matriarch.actions!.DoAction(DefaultActions.Instance.move, At(0, 1).Object));
        run.Until(() => Named<Trigger>("Begun").triggered);
        Assert.Equal([true, false], Speaking);
        run.Seconds(1.8f);
        Assert.Equal([false, true], Speaking);
        run.Seconds(0.4f);
        Assert.Equal([false, false], Speaking);

        Assert.Equal((true, false, At(1, 1)), (Talk.dialogueFinished, actor.unit.IsAnActor, matriarch.CurrentTile));
    }

    [Fact]
    public void An_actors_death_cuts_the_talk_short_and_silences_what_was_to_follow()
    {
        Talk.DoAction();
        run.Seconds(0.3f);

        Talk.entities[1].Kill();
        run.Frames(5);

        Assert.Equal((true, false), (Talk.dialogueFinished, Named<Trigger>("Over").triggered));
        Assert.True(Talk.entities[0].unit!.isInterrupted);
    }

    [Fact]
    public void A_talk_that_was_saved_while_it_played_plays_once_from_its_beginning()
    {
        Talk.DoAction();
        run.Seconds(1.5f);

        run = run.Reloaded();
        var started = DialogueSystem.Instance!.IsMessagePoolActive() ? 1 : 0;
        Bus.onPAMessageSuccess.Add(() => started++);
        run.Seconds(1.8f);
        Assert.False(Talk.dialogueFinished);
        run.Seconds(3);

        Assert.Equal((1, true), (started, Named<Trigger>("Over").triggered));
    }

    [Fact]
    public void The_teleported_arrive_when_the_camera_has_seen_them_and_it_then_follows_another()
    {
        var (teleport, veteran) = (Named<TeleportUnitAction>("Jump"), Named<Entity>("HighGuard"));
        var (steps, done) = (new List<(Tile, Tile)>(), teleport.onPostTeleport.Counted());
        veteran.events.onReachTile.Add((from, to) => steps.Add((from, to)));

        teleport.DoAction();
        run.Seconds(1);
        Assert.Empty(steps);
        run.Until(() => done() == 1);
        Assert.Equal([(At(11, 9), At(1, 9))], steps);

        var track = Named<TrackEntityAction>("Jump");
        var arrived = track.onArrive.Counted();
        track.DoAction();
        run.Seconds(4);
        Assert.Equal((1, true), (arrived(), TrackingCam.Instance.IsOverriding));
        track.StopTracking();
        Assert.False(TrackingCam.Instance.IsOverriding);
    }

    [Fact]
    public void A_purge_locks_blacks_out_and_after_a_load_still_kills_also_in_its_vent()
    {
        var vent = Game.Vent.allVents.Single(vent => vent.hidingSpot.ExternalTile!.CurrentRoom!.Name == "Office");
        Named<Entity>("Striker").movement.TeleportUnit(vent.hidingSpot.InternalTile!.Transform);
        Named<Entity>("HighGuard").SetArmour(50);
        var locked = Door.doors.Count(door => door.isLocked);

        Named<PurgeAction>("Purge").DoAction();
        run.Seconds(0.7f);
        Assert.Equal(locked + 1, Door.doors.Count(door => door.isLocked));
        Assert.NotEqual(TileVisibilityState.Purge, At(11, 8).tileFOW.fowState);
        run.Seconds(0.5f);
        run = run.Reloaded();
        var units = LifeformManager.Instance.AllEntities.Living();
        run.Seconds(0.5f);
        Assert.All(units, unit => Assert.True(unit.IsAlive));
        run.Until(() => Named<Trigger>("Fire").triggered, seconds: 2);

        Assert.Equal(["HighGuard", "Striker"], units.Where(unit => !unit.IsAlive).Select(unit => unit.Name).Order());
        Assert.Equal(TileVisibilityState.Purge, At(11, 8).tileFOW.fowState);
        Assert.False(Named<PurgeAction>("Purge").enabled);
    }
}
