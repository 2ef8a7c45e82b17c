using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>An open window, into which each frame of the loop is drawn.</summary>
sealed class Window : IDisposable
{
    const int LeastWidth = 320, LeastHeight = 180;

    /// <summary>Bytes on the disk with which the driver keeps its cache: it grows to 3 million, and our own beside it to 20.</summary>
    const long RoomForDriver = 100_000_000;

    readonly World world;
    readonly Canvases canvases;
    readonly Twist twist;
    readonly (int, int) sizeWithout = (Screen.Width, Screen.Height);
    string? picture;
    int frameLimit;
    bool isSynchronised = true;

    public Window(DesktopOptions options)
    {
        LibraryLog.Listen();
        FreedMemory.KeepForNextPicture();
        SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | (options.Frames is null ? ConfigFlags.VSyncHint : 0)
            | (options.FillsDesktop ? ConfigFlags.HiddenWindow : 0));
        // Mesa maps its cache into memory: where the disk has no room for a page of it, the system ends the program.
        if (OperatingSystem.IsLinux() && !UserFolder.HasRoomToCache(RoomForDriver))
            _ = Speakers.setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
        InitWindow(options.Width, options.Height, options.Title);
        SetTraceLogLevel(TraceLogLevel.Warning);
        SetWindowMinSize(LeastWidth, LeastHeight);
        if (options.FillsDesktop)
        {
            // A desktop that doesn't know the window yet would miss the wish; it reads it when the window comes into view.
            MaximizeWindow();
            ClearWindowState(ConfigFlags.HiddenWindow);
        }
        // Escape is the game's to use.
        SetExitKey(KeyboardKey.Null);
        // The library knows no place of the mouse before its first move.
        SetMousePosition(GetScreenWidth() / 2, GetScreenHeight() / 2);
        ButtonEvents.Listen();
        LostKeys.Listen();
        FitScreen();
        world = new(options);
        (canvases, twist) = (new(), new());
        IsWatched = true;
    }

    /// <summary>Frames that nobody sees aren't drawn: without a graphics card that takes the longest by far.</summary>
    public bool IsWatched { get => Loop.Draw is not null; set => Loop.Draw = value ? Draw : null; }

    public bool IsClosing => WindowShouldClose();

    /// <summary>Writes the next frame to a file.</summary>
    public void SaveNext(string path) => picture = path;

    public void Dispose()
    {
        Loop.Draw = null;
        (Screen.Width, Screen.Height) = sizeWithout;
        CardSprites.Clear();
        CloseWindow();
        FreedMemory.GiveBack();
    }

    void Draw()
    {
        FitScreen();
        FitPointer();
        FitPace();
        BeginDrawing();
        world.Draw();
        canvases.Draw();
        twist.Draw();
        CardSprites.Sweep();
        if (picture is not null)
            Save(picture);
        picture = null;
        EndDrawing();
        Camera.Running.ForEach(static camera => camera.NotePicture());
    }

    /// <summary>A minimised window has no size at all, and not every desktop keeps to the least one.</summary>
    static void FitScreen()
    {
        (Screen.Width, Screen.Height) = (Math.Max(GetRenderWidth(), LeastWidth), Math.Max(GetRenderHeight(), LeastHeight));
        Screen.IsFull = IsWindowFullscreen();
    }

    void FitPace()
    {
        if (frameLimit == Screen.FrameLimit && isSynchronised == Screen.IsSynchronised)
            return;
        isSynchronised = Screen.IsSynchronised;
        SetTargetFPS(frameLimit = Screen.FrameLimit);
        if (frameLimit > 0 || !isSynchronised)
            ClearWindowState(ConfigFlags.VSyncHint);
        else
            SetWindowState(ConfigFlags.VSyncHint);
    }

    static void FitPointer()
    {
        if (IsCursorHidden() != Screen.ShowsPointer)
            return;
        if (Screen.ShowsPointer)
            ShowCursor();
        else
            HideCursor();
    }

    /// <summary>The library's own way drops the folder from the path.</summary>
    static unsafe void Save(string path)
    {
        Rlgl.DrawRenderBatchActive();
        var image = new Image
        {
            Data = Rlgl.ReadScreenPixels(Screen.Width, Screen.Height),
            Width = Screen.Width, Height = Screen.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        };
        // Made in memory: when the library can't write a file, it doesn't say why.
        int length;
        fixed (byte* kind = ".png\0"u8)
        {
            var png = ExportImageToMemory(image, (sbyte*)kind, &length);
            try
            {
                File.WriteAllBytes(path, new ReadOnlySpan<byte>(png, length));
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                Desktop.GiveUp($"The picture can't be written: {problem.Message}");
            }
            MemFree(png);
        }
        UnloadImage(image);
    }
}
