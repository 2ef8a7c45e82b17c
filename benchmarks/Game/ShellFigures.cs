/*
 * Times the changes between screens and two interface parts, a long list and the typewriter. Each
 * timed part runs frames itself, either one or as many as it takes until the next screen is there.
 * The outpost's figure has no preparation of its own and goes on from the loop, folder and backend
 * that Start set up for the launch, so the order of the figures matters.
 */
using Tarnwick.Saving;

/// <summary>
/// The ways between the screens. Frames follow each other at once here, so fixed waits and fades cost only their work.
/// </summary>
static class ShellFigures
{
    const float frameTime = 1 / 60f;

    static readonly string folder = Directory.CreateTempSubdirectory("shell").FullName;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            yield return new("shell: a second launch to the hive", TimeSpan.FromSeconds(2), Launch, Start) { Runs = 5 };
            yield return new("shell: from \"Loading\" to the start of the outpost's battle", TimeSpan.FromSeconds(1),
                LoadOutpost) { Runs = 5 };

            // Made by the first preparation and kept for later runs while it still exists, so they
            // time a refill and not the first filling.
            List list = null!;
            var records = Enumerable.Repeat("English", 200).ToList();
            yield return new("shell: refill a list of 200 tiles, with layout", TimeSpan.FromMilliseconds(15), () =>
            {
                list.Items = records;
                Loop.Frame(frameTime);
            }, () => list = list.OrNone() ?? OnEmptyScreen("screens/menus/Languages").Get<List>()!);

            yield return new("shell: a frame of the typewriter on 600 letters", TimeSpan.FromMilliseconds(0.3),
                () => Loop.Frame(frameTime), WriteToTheEnd);
        }
    }

    static void Start()
    {
        Loop.Start(seed: 1);
        UserFolder.Use(folder);
        Backend.Client = new LocalBackend();
        // These two answers are stored beforehand, so that the launch goes through to the menu
        // without asking for them.
        new Preference<int>("LANGUAGE_CHOSEN", 0).Value = 1;
        new Preference<string>("Login", "").Value = "Silent";
    }

    static void Launch()
    {
        Scenes.Load(LoadLevel.FirstScene);
        while (Scenes.Active.Name != LoadLevel.MenuScene)
            Loop.Frame(frameTime);
    }

    static void LoadOutpost()
    {
        (LoadLevelManager.sceneToLoad, LoadLevelManager.slotToLoad) = ("Level_Outpost", "");
        // The scene and slot are set above, before this screen loads, because it takes its target
        // from them.
        Scenes.Load("Loading");
        while (InitialisationManager.IsLoadingActive)
            Loop.Frame(frameTime);
    }

    static SceneObject OnEmptyScreen(string template)
    {
        Loop.Start(seed: 1);
        return Templates.Get(template)!.Copy(new SceneObject("Screen").Add<Canvas>().Object);
    }

    /// <summary>All words are out, and the last ones fade.</summary>
    static void WriteToTheEnd()
    {
        var label = OnEmptyScreen("interface/Text");
        label.Parent!.Add<ColumnLayout>();
        var writer = label.Add<TypeWriterEffect>();
        // Without its tags the phrase has 32 characters, and 19 of them make 608.
        writer.InitializeEffectWithText(string.Concat(Enumerable.Repeat("The <b>swarm</b> waits in the <color=#7cf0b4>dark</color> and ", 19)));
        while (!writer.textComplete)
            Loop.Frame(frameTime);
    }
}
