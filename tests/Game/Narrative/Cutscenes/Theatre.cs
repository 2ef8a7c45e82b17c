using static Script;

/// <summary>A battle in one room, with a cutscene whose clip the test writes.</summary>
sealed class Theatre : IDisposable
{
    const string level = """
        children:
          - LevelBounds: { tag: LevelBounds, components: [BoxCollider: { centre: [3, 0, 1], size: [9, 1, 5] }] }
          - Grid:
              extends: grid/Grid
              plan:
                drawing: |
                  +---+---+---+---+---+---+---+
                  | a   a   a   a   a   a   a |
                  +   +   +   +   +   +   +   +
                  | a   a   a   a   a   a   a |
                  +   +   +   +   +   +   +   +
                  | a   a   a   a   a   a   a |
                  +---+---+---+---+---+---+---+
                rooms: { a: { name: Hall, floor: Stone } }
          - Queen: { extends: units/Matriarch, at: [0, 0, 0] }
          - Extra: { extends: units/Grunt, at: [0, 0, 2] }
          - Guard: { extends: units/LowGuard, at: [4, 0, 1], turn: 90 }
          - Desk: { at: [6, 0, 2], turn: 90, components: [GridObject] }
          - Crate: { active: false, components: [ClipPlayer: { clips: [clips/props/Beckon, clips/props/Sweep] }] }
          - Roof: { components: [Roof: { roofRoot: /Roof/Tiles }], children: [Tiles: { active: false }] }
          - Lights:
              components: [SchemeManager: { schemes: [parentObjects: [/Lights/Day], parentObjects: [/Lights/Alarm]] }]
              children: [Day: {}, Alarm: { active: false }]
          - Scene:
              extends: cutscenes/Cutscene
              components:
                - Cutscene:
                    cutsceneName: Scene
                    actors: [/Queen, /Guard]
                    animations: [/Crate]
                    extraObjects: [/Desk, /Crate, /Extra]
              children: [Rig: { components: [ClipPlayer: { clips: [clips/Play] }] }]
          - Encore: { extends: cutscenes/Cutscene, children: [Rig: { components: [ClipPlayer: { clips: [clips/Bow] }] }] }
        """;

    readonly TestContent content;

    /// <param name="events">Of the clip, as a list on one line.</param>
    public Theatre(float seconds = 10, string events = "")
    {
        content = Write(seconds, events);
        Run = new("Level_Theatre");
        Run.Until(() => TurnManager.Instance.waitsForPlayer);
        Ends = Play.onCutsceneFinish.Counted();
    }

    public static Cutscene Play => Named<Cutscene>("Scene");
    public static Entity Sentry => Named<Entity>("Guard");
    public static float Darkness => Singleton.GetSingletonOfType<FadePanel>()!.Below<Picture>()!.Tint.A;

    public TestRun Run { get; }

    /// <summary>How often the scene's end events have run.</summary>
    public Func<int> Ends { get; }

    public static TestContent Write(float seconds, string events) => TestContent.Over(("scenes/Level_Theatre", level),
        ("clips/Bow", "length: 1"),
        ("audio/March", "extends: audio/Piece\ncomponents: [AudioLibrary: { name: March, clips: [sounds/music/Alarm] }]"),
        ("clips/Play", $"at: [0, {seconds}]\nmove: {{ CameraFollow: [[0, 5, -4], [6, 5, -4]] }}\nevents: [{events}]"));

    public void Begin()
    {
        Play.QueueCutscene();
        Run.Until(() => Play.Below<ClipPlayer>()!.IsPlaying);
    }

    public void Finish(float seconds = 15) => Run.Until(() => !Cutscene.current.Alive(), seconds);

    public void Dispose()
    {
        using (content)
            Run.Dispose();
    }
}
