using System.Reflection;
using System.Runtime.CompilerServices;
using System.Threading;

/// <summary>
/// A fresh run of the game without a window: <c>using var run = new TestRun("Level_Test"); run.Until(() => door.IsOpen, 5);</c>
/// With a level it begins when the battle has started.
/// </summary>
sealed class TestRun : IDisposable
{
    /// <summary>Long series of battles take larger steps.</summary>
    public static float FrameTime { get; set; } = 1 / 60f;

    /// <summary>How long the next frame is, where they aren't all alike.</summary>
    public static Func<float>? NextFrame { get; set; }

    static readonly List<Action> resets = [.. ((string[])["Spare", "Game"]).SelectMany(name => Resets(Assembly.Load(name)))];

    static readonly DirectoryInfo userFolders = Directory.CreateTempSubdirectory();
    static int runs;

    readonly List<string> errors = [];
    readonly (int, int) usualSize = (Screen.Width, Screen.Height);
    readonly Watcher? watcher = Watcher.IfAsked();

    static TestRun() => AppDomain.CurrentDomain.ProcessExit += (_, _) =>
    {
        try
        {
            userFolders.Delete(recursive: true);
        }
        catch (IOException)
        {
            // A last write was under way; the system clears its temporary folder anyway.
        }
    };

    /// <param name="userFolder">Another run's, to go on with what its player has; else an empty one.</param>
    public TestRun(string? scene = null, int seed = 1, string? userFolder = null)
    {
        UserFolder.Use(userFolder ?? Path.Combine(userFolders.FullName, $"{++runs}"));
        resets.ForEach(reset => reset());
        Loop.Start(Seed = seed);
        Log.Written += Listen;
        if (scene is not null)
            Open(scene);
    }

    public int Seed { get; }

    /// <summary>How the players of this run give theirs.</summary>
    public IOrders Orders { get => field ??= new DirectOrders(this); set; }

    /// <summary>What they have in hand: a mouse, unless the test says otherwise.</summary>
    public Grip Grip { get => field ??= Grip.Of(Device.Mouse, this); set; }

    /// <param name="slot">What is put back into the level; else it begins afresh.</param>
    /// <param name="watches">The level's opening cutscene plays; otherwise it is skipped, as a player would.</param>
    public void Open(string scene, string slot = "", bool watches = false)
    {
        if (!LoadLevel.IsLevel(scene))
        {
            Scenes.Load(scene);
            return;
        }
        LoadLevel.Open(scene, slot);
        Until(() => !InitialisationManager.initialising, seconds: 60);
        if (!watches)
            SkipCutscenes();
        // A mission begins behind a cover, which would take the first clicks.
        Singleton.GetSingletonOfType<FadePanel>().OrNone()?.FadeOut(0);
    }

    /// <summary>Those that play or are queued.</summary>
    public void SkipCutscenes()
    {
        if (CutsceneManager.cutsceneQueue.Count == 0)
            return;
        Until(() =>
        {
            if (Cutscene.current.OrNone()?.Below<ClipPlayer>().OrNone() is { IsPlaying: true })
                Cutscene.current!.SkipStart();
            return CutsceneManager.cutsceneQueue.Count == 0;
        }, seconds: 30);
        // The way back from the dark begins a frame later.
        Frames(2);
    }

    /// <summary>The player drags his window, or has another display.</summary>
    public void Resize(int width, int height)
    {
        (Screen.Width, Screen.Height) = (width, height);
        Frames(1);
    }

    /// <summary>Errors in the log fail the test at its end, unless the test asks for them here.</summary>
    public List<string> TakeErrors()
    {
        var taken = errors.ToList();
        errors.Clear();
        return taken;
    }

    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Loop.Frame(NextFrame?.Invoke() ?? FrameTime);
            watcher?.Show(FrameTime);
        }
    }

    public void Seconds(float seconds) => Frames((int)MathF.Round(seconds / FrameTime));

    public void Until(Func<bool> test, float seconds = 5)
    {
        for (var frames = (int)(seconds / FrameTime); frames > 0 && !test(); frames--)
            Frames(1);
        Assert.True(test(), $"Still not so after {seconds} s.");
    }

    /// <summary>As <see cref="Until"/>, for what other threads work on: they need real time.</summary>
    public void UntilBack(Func<bool> test)
    {
        for (var tries = 5000; tries > 0 && !test(); tries--)
        {
            Thread.Sleep(1);
            Frames(1);
        }
        Assert.True(test(), "Nothing came back from the other threads.");
    }

    /// <summary>By its own button. Answers whether that ends the program, or the player is asked something first.</summary>
    public bool CloseWindow()
    {
        Loop.Close();
        Frames(2);
        return Loop.IsQuitting;
    }

    /// <summary>Ends it as if the process were killed: nobody gets a last word.</summary>
    public void Kill()
    {
        // Who is destroyed now would else make anew the services that he asks, for the next run to find.
        Loop.IsEnding = true;
        Scenes.Reset();
        Dispose();
    }

    public void Dispose()
    {
        Loop.End();
        // The end of a program waits for its last writes too, and the next run may go on in this folder.
        Task.WaitAny([Preferences.Saving], TimeSpan.FromSeconds(5));
        watcher?.Dispose();
        (Screen.Width, Screen.Height) = usualSize;
        Log.Written -= Listen;
        Assert.True(errors.Count == 0, string.Join('\n', errors.Distinct()));
    }

    void Listen(LogKind kind, string line)
    {
        if (kind == LogKind.Error)
            errors.Add(line);
    }

    /// <summary>What puts each static back as the program begins with it, and a list's or table's contents too.</summary>
    static List<Action> Resets(Assembly assembly)
    {
        var types = assembly.GetTypes().Where(type => !type.ContainsGenericParameters).ToList();
        types.ForEach(type => RuntimeHelpers.RunClassConstructor(type.TypeHandle));
        var resets = new List<Action>();
        var refill = typeof(TestRun).GetMethod(nameof(Refill), BindingFlags.Static | BindingFlags.NonPublic)!;
        foreach (var field in types.SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)))
        {
            if (field.IsLiteral || field.Name.StartsWith("<>", StringComparison.Ordinal))
                continue;
            var first = field.GetValue(null);
            if (!field.IsInitOnly)
                resets.Add(() => field.SetValue(null, first));
            if (first is IEventList events)
                resets.Add(events.Clear);
            else if (first?.GetType().GetInterface(typeof(ICollection<>).Name) is { } kind)
                resets.Add((Action)refill.MakeGenericMethod(kind.GenericTypeArguments).Invoke(null, [first])!);
        }
        return resets;
    }

    static Action Refill<T>(ICollection<T> all)
    {
        List<T> first = [.. all];
        return () =>
        {
            if (all.IsReadOnly)
                return;
            all.Clear();
            first.ForEach(all.Add);
        };
    }
}
