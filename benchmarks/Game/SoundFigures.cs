/*
 * Times footsteps and a furnished level at rest, both in one hall of 32 by 32 tiles. A single
 * guard makes the footsteps: the clip's event is sent to its figure, and the sounds are followed
 * until their sources are gone. The guard is then removed, and Furnish fills the same hall for the
 * second figure, so the footsteps must be timed before that.
 */
using Tarnwick;

/// <summary>A level that hums and moves, and units that walk through it.</summary>
static class SoundFigures
{
    const int Steps = 100;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            GridFigures.Rooms(32, across: 1, up: 1);
            new SceneObject("Sounds").Add<SFXAudioManager>();
            new SceneObject("Fog").Add<FogOfWarManager>();
            GridFigures.StartBattle();
            var guard = GridFigures.Spawn("units/LowGuard", 2, 2);
            var figure = guard.AniController!.Object;
            // The clip's end and the ringing out pass in four long frames.
            yield return new($"{Steps} footsteps, from the clip's event to their removal", TimeSpan.FromMicroseconds(15 * Steps), () =>
            {
                for (var i = 0; i < Steps; i++)
                    figure.Send("Mec_DoFootstep", static _ => "Walk");
                var sources = SFXAudioManager.Instance!.LevelAudioParent!.Children;
                // Taken before the frames below, which remove the sources. It equals Steps only if
                // the list was empty at the start, so a run must leave nothing for the next.
                var heard = sources.Count;
                // Four frames of a third of a second pass 1.33 s of game time.
                for (var i = 0; i < 4; i++)
                    Loop.Frame(1 / 3f);
                if (heard != Steps || sources.Count > 0)
                    throw new InvalidOperationException($"{heard} steps were heard, and {sources.Count} stayed.");
            }) { Runs = 101 };

            // Removed at once, so that the guard has no part in the frames timed next.
            guard.Object.DestroyNow();
            Furnish();
            yield return new("a frame with 100 emitters and 200 moving props", TimeSpan.FromMicroseconds(100),
                () => Loop.Frame(1 / 60f)) { Runs = 501, MayAllocate = false };
        }
    }

    static void Furnish()
    {
        string[] moving = ["places/Reactor/Blower", "props/moving/WallCamera", "props/moving/HangingLamp", "props/moving/Pump"];
        // The first 100 are tanks and vents in turns, the other 200 go round the four moving
        // kinds, 50 of each. They fill rows of 30 from z 3 on: number 137 is a WallCamera at x 17,
        // z 7.
        for (var i = 0; i < 300; i++)
            GridFigures.Place(i < 100 ? i % 2 == 0 ? "props/Tank" : "props/Vent" : moving[i % 4], i % 30, 3 + i / 30, Grid.Instance.Object);
        // A pump's stroke is a sound that comes and goes, and costs what a footstep does.
        foreach (var emitter in Scenes.All<SoundEmitter>())
            if (emitter.Get<AudioLibrary>()!.loopSound == AudioLibrary.LoopType.Yes)
                emitter.PlaySource();
            else if (emitter is EnvironmentAudio stroke)
                stroke.state = EnvironmentAudio.State.Destroyed;
    }
}
