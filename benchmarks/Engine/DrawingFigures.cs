using Tarnwick;

/// <summary>
/// Whole frames in a window of 1280 × 720. The goals are for a machine without a graphics card; those for large levels and for
/// what first appears are 1.3 times and twice the outpost's.
/// </summary>
static class DrawingFigures
{
    const float FrameTime = 1 / 60f;

    /// <summary>
    /// Fourteen pictures a second, at which a walk still looks like one: for a battle at its fullest. Who wants more has --plain.
    /// </summary>
    const int Fullest = 70;

    static Window? window;
    static SceneObject? purge;

    static bool HasDisplay => !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    public static IEnumerable<Figure> Figures
    {
        get
        {
            if (!HasDisplay)
            {
                Console.Error.WriteLine("Drawing is left out for want of a display; benchmarks/run brings one.");
                yield break;
            }
            Figure[] figures =
            [
                Frame("drawn: the stage", 55, new(), () => Scenes.Load("Stage")),
                Frame("drawn: the hub", 44, new(), OpenHub),
                Frame("drawn: the outpost, all revealed", 44, new(), OpenOutpost),
                Frame("drawn: the same with the mask of 8 cones", Fullest, new(), OpenOutpostWithCones),
                Frame("drawn: the outpost with --plain", 25, new() { Lamps = 4, Shadows = false, Smooth = false }, OpenOutpost),
                Frame("drawn: 48 × 32 furnished cells, 12 of 40 figures in view", 57, new(), OpenLargeLevel),
                Frame("drawn: the frame in which a new figure first appears and dissolves", 88, new(), OpenOutpost) with
                {
                    Run = ShowNewFigure,
                },
                Frame("drawn: the outpost in a purge, with blur, a beam and ten blasts", 57, new(), OpenOutpost, RenewPurge),
                Frame("drawn: the frame in which that purge first appears", 88, new(), OpenOutpost) with
                {
                    Prepare = ReopenOutpost, Run = ShowPurge, Runs = 1,
                },
                Frame("drawn: wave 15 with 40 units and the full HUD", Fullest, new(), OpenFifteenthWave),
            ];
            foreach (var figure in figures)
            {
                yield return figure;
                // Or every figure after this one would be drawn, too.
                window?.Dispose();
                window = null;
            }
        }
    }

    static Figure Frame(string name, int milliseconds, DesktopOptions options, Action open, Action? prepare = null) =>
        new(name, TimeSpan.FromMilliseconds(milliseconds), () => Loop.Frame(FrameTime), () =>
        {
            if (window is null)
                Begin(options with { Title = name }, open);
            prepare?.Invoke();
        }) { Runs = 31 };

    static void Begin(DesktopOptions options, Action open)
    {
        // With a number of frames it doesn't wait for the screen.
        window = new(options with { Frames = int.MaxValue });
        Loop.Start(seed: 1);
        open();
    }

    /// <summary>In a new window, which has built no shader for a purge yet.</summary>
    static void ReopenOutpost()
    {
        window?.Dispose();
        Begin(new(), OpenOutpost);
    }

    static void ShowPurge()
    {
        purge = Templates.Get("effects/Purge")!.Copy(new(6, 0, 4), Quaternion.Identity);
        var beam = Templates.Get("effects/Laser")!.Copy(new(1, 1, 2), Maths.Yaw(90), purge);
        beam.Get<WeaponTracer>()!.DestroyNow();
        beam.Get<LaserBeamTrail>()!.StartFiringRay();
        var glass = new SceneObject("Glass", new SceneObject("Screen", purge).Add<Canvas>().Object).Add<Picture>();
        glass.Rect.Fill();
        (glass.Tint, glass.Blur) = (Colour.Clear, 1);
        Loop.Frame(FrameTime);
    }

    /// <summary>Whenever the first of its ten blasts has burnt out.</summary>
    static void RenewPurge()
    {
        if (purge.Alive() && purge.AllBelow<PseudoVolumetricExplosion>().Count == 10)
            return;
        purge.OrNone()?.DestroyNow();
        ShowPurge();
    }

    static void OpenHub()
    {
        UserFolder.Use(Directory.CreateTempSubdirectory("hub").FullName);
        Scenes.Load(LoadLevel.MenuScene);
        while (InitialisationManager.initialising)
            Loop.Frame(FrameTime);
    }

    /// <summary>Through the battle's own camera, on the Matriarch and those about her.</summary>
    static void OpenFifteenthWave() => Unseen(WaveMap.OpenFifteenthWave);

    /// <summary>Drawing what only leads up to a figure would take minutes.</summary>
    static void Unseen(Action play)
    {
        var draw = Loop.Draw;
        Loop.Draw = null;
        play();
        Loop.Draw = draw;
    }

    static void OpenOutpost()
    {
        UserFolder.Use(Directory.CreateTempSubdirectory("battle").FullName);
        LoadLevel.Open("Level_Outpost");
        // Drawn, for shaders are built behind the loading screen.
        WaveMap.RunUntil(() => !InitialisationManager.initialising);
        Unseen(() => WaveMap.RunUntil(() => TurnManager.Instance.waitsForPlayer));
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        LookAt(new(4.3f, 0, 3));
    }

    static void OpenOutpostWithCones()
    {
        OpenOutpost();
        var guard = Templates.Get("units/LowGuard")!;
        foreach (var human in LifeformManager.Instance.HumanEntities)
            human.vision!.DisableVision(calcVision: true);
        for (var i = 0; i < 8; i++)
        {
            var made = guard.Copy(new(1 + i, 0, 4 + i % 2), Maths.Yaw(45 * i), Grid.Instance.Object).Get<Entity>()!;
            made.UpdateGridObjects();
            made.vision!.ForceUpdateVision();
            // Only their cones are to count.
            made.AllBelow<Renderer>().ForEach(static part => part.enabled = false);
        }
        var mask = Scenes.First<LOS.LOSMask>()!;
        mask.Get<Camera>()!.enabled = mask.enabled = true;
    }

    /// <summary>Nine outposts side by side, seen from the same place as one.</summary>
    static void OpenLargeLevel()
    {
        OpenOutpost();
        var scenery = Grid.Instance.AllBelow<MeshRenderer>().Concat<Component>(Grid.Instance.AllBelow<Light>()).ToList();
        for (var block = 1; block < 9; block++)
        {
            var shift = new Vector3(block % 3 * 16, 0, block / 3 * 11);
            foreach (var part in scenery)
                part.Object.Copy(part.Transform.Position + shift, part.Transform.Rotation).Transform.LocalScale = part.Transform.Scale;
        }
        for (var i = 0; i < 30; i++)
            Templates.Get("looks/LowGuard")!.Copy(i < 2 ? new(2 + i, 0, 5) : new(20 + i % 7 * 4, 0, 20 + i / 7 * 3), Quaternion.Identity);
        LookAt(new(4.3f, 0, 3));
    }

    /// <summary>A copy of a mesh is new to the window. Sculpting is not counted: levels have that done while they load.</summary>
    static void ShowNewFigure()
    {
        var figure = Templates.Get("looks/Boss")!.Copy(new(6, 0, 5), Quaternion.Identity);
        foreach (var part in figure.AllBelow<MeshRenderer>())
        {
            var mesh = part.Mesh!;
            part.Dissolve = 0.3f;
            part.Mesh = new(mesh.Positions, mesh.Normals, mesh.Triangles)
            {
                Colours = mesh.Colours, Shine = mesh.Shine, Bones = mesh.Bones, BoneIds = mesh.BoneIds, BoneWeights = mesh.BoneWeights,
            };
        }
        figure.Destroy();
        Loop.Frame(FrameTime);
    }

    /// <summary>From a place of its own, so that the figures stay comparable when the battle's camera is tuned.</summary>
    static void LookAt(Vector3 point)
    {
        CameraManager.Instance.enabled = false;
        CameraManager.Instance.SetCameraPositionRotation(point + new Vector3(-7.7f, 15, -7.7f), Maths.FromAngles(new(54, 45, 0)));
        // Banners pass, and what has stopped moving is merged.
        for (var i = 0; i < 70; i++)
            Loop.Frame(4 * FrameTime);
    }
}
