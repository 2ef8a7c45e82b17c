/*
 * Times the parts that tell the story: the announcer, a movie's pictures and cuts, and a skipped
 * cutscene. The first figures share one small scene, where the idle second must come before any
 * message is queued. Cut and Skip run only when the iterator reaches them, and each restarts the
 * loop, so the earlier figures must be done by then. Until runs the frames between the steps.
 */
using Tarnwick;

/// <summary>Cutscenes, movies and the loudspeakers: at their busiest, and with nothing to do.</summary>
static class StoryFigures
{
    /// <summary>
    /// The cue must lie inside the scene's length, or the skip would end without the moment that is
    /// timed.
    /// </summary>
    const float frameTime = 1 / 60f, sceneSeconds = 30, cueTime = 10;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            UserFolder.Use(Directory.CreateTempSubdirectory("story").FullName);
            Loop.Start(seed: 1);
            var speakers = Templates.Get("screens/battle/story/Announcer")!.Copy().Below<Announcements>()!;
            new SceneObject("Words").Add<DialogueSystem>();
            Templates.Get("cutscenes/Cutscene")!.Copy();
            yield return new("story: a second with nothing to show or say", TimeSpan.FromMilliseconds(1), () =>
            {
                for (var i = 0; i < 60; i++)
                    Loop.Frame(frameTime);
            }) { MayAllocate = false };

            // A letter in every frame, and the layout that only the window would ask for.
            var (label, words) = (speakers.Get<Label>()!, string.Concat(Enumerable.Repeat("Please remain where you were. ", 10)));
            yield return new("story: a frame of the announcer, 300 letters", TimeSpan.FromMicroseconds(150), () =>
            {
                Loop.Frame(frameTime);
                // Read only for its effect: asking for the layout is what makes it.
                _ = label.Layout;
            }, Prepare: () =>
            {
                // Keeps a second message waiting, so that the announcer has something to go on
                // with when one ends.
                if (speakers.PAMessageList.Count < 2)
                    speakers.AddPAMessage(new() { data = "%speed=60%" + words });
                // Passes over any pause without text, so that the timed frame falls into a
                // message.
                Until(() => label.Text != "");
            });

            var first = Content.Get<Movie>("movies/Intro").Shots[0].picture!;
            yield return new("story: a movie's first picture is painted", TimeSpan.FromMilliseconds(300),
                () => first.Paint(first.Width, first.Height)) { Runs = 3 };
            yield return Cut();
            yield return Skip();
        }
    }

    static void Until(Func<bool> test)
    {
        while (!test())
            Loop.Frame(frameTime);
    }

    static Figure Cut()
    {
        Loop.Start(seed: 1);
        var canvas = new SceneObject("Screen").Add<Canvas>();
        var screen = Templates.Get("screens/campaign/Movie")!.Copy(canvas.Object).Get<MoviePlayer>()!;
        (screen.movie, screen.loop) = (Content.Get<Movie>("movies/Intro"), true);
        screen.Play();
        return new("story: a movie's cut, no window", TimeSpan.FromMilliseconds(5), () =>
        {
            // The picture on show now; the run ends when another has taken its place. The movie
            // loops, so there is a next one after the last too.
            var before = screen.front!.Sprite;
            // The frames before it count too, so they are few and long.
            while (screen.front.Sprite == before)
                Loop.Frame(1 / 3f);
        });
    }

    /// <summary>Six aliens set out in the same frame of a skip, across their room and back in turns.</summary>
    static Figure Skip()
    {
        Loop.Start(seed: 1);
        LoadLevel.Open("Level_3_Reactor");
        // Waits for the level's own cutscene to begin. Without this, the next line would be
        // content at once, before it had even started.
        Until(() => Cutscene.current.OrNone() is { sceneCompleted: false });
        Until(() => !Cutscene.current.Alive());
        var scene = Templates.Get("cutscenes/Cutscene")!.Copy().Get<Cutscene>()!;
        var (player, swarm) = (scene.Below<ClipPlayer>()!, LifeformManager.Instance.AlienCharacterEntities);
        scene.actors = swarm.ConvertAll(alien => alien.Object);
        scene.AddActorAnimators();
        // Each alien gets two events at the cue, so six of them bring twelve in one frame. The
        // goal names must match those of the objects that Prepare makes.
        player.Clips = [new("March", sceneSeconds, false, [], [.. swarm.SelectMany((_, i) => (ClipEvent[])
            [new(cueTime, "MoveUnit", $"Actor{i} Goal{i}"), new(cueTime, "PlayAnimatorState", $"Actor{i} Menace")])])];
        // Starts as the present, so that the check in the first Prepare has a time to measure
        // from; later it holds the moment of the last skip.
        var askedAt = Time.RealNow;
        return new("story: the busiest frame in a skip of 30 s with six actors", TimeSpan.FromMilliseconds(20),
            () => Loop.Frame(frameTime), Prepare: () =>
            {
                Until(() => !Cutscene.current.Alive());
                // The 0.8 is added to the measured time, so 2.1 s passes as 2.9, and 2.3 s fails
                // as 3.1.
                if (Time.RealNow - askedAt + 0.8 > 3)
                    throw new InvalidOperationException("The screen isn't clear 3 s after a skip was asked for.");
                // Made anew from where the aliens stand now, which sends them back the way they
                // came.
                scene.extraObjects = [.. swarm.Select((alien, i) => Opposite(alien, $"Goal{i}"))];
                scene.QueueCutscene();
                Until(() => player.IsPlaying);
                scene.SkipStart();
                askedAt = Time.RealNow;
                // Stops one step short of the cue, so that the timed frame is the one that crosses
                // it.
                Until(() => player.Time + Time.Step > cueTime);
            }) { Runs = 5 };
    }

    static SceneObject Opposite(Entity alien, string name)
    {
        var (goal, at) = (new SceneObject(name), alien.Transform.Position);
        // Mirrors the place about x 2: from 1 the alien goes to 3, and next time from 3 to 1.
        goal.Transform.Position = new(4 - at.X, 0, at.Z);
        goal.Add<GridObject>();
        return goal;
    }
}
