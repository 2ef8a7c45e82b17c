using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>How the game is shown.</summary>
public sealed record DesktopOptions
{
    public string Title { get; init; } = "";
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;

    /// <summary>At most so many lamps light one object: fewer cost less.</summary>
    public int Lamps { get; init; } = 8;
    public bool Shadows { get; init; } = true;

    /// <summary>Smooth edges.</summary>
    public bool Smooth { get; init; } = true;

    public int Seed { get; init; } = System.Environment.TickCount;

    /// <summary>Ends after so many frames of a sixtieth of a second each, and writes the last one to <see cref="Picture"/>.</summary>
    public int? Frames { get; init; }
    public string? Picture { get; init; }
}

/// <summary>The window: shows, and passes on what the player does.</summary>
public static class Desktop
{
    /// <summary>Opens the window, sets up the first scene and plays until the game or the player ends it.</summary>
    public static void Run(DesktopOptions options, Action begin)
    {
        Open(options);
        var world = new World(options);
        Loop.Start(options.Seed);
        Loop.Draw = () =>
        {
            BeginDrawing();
            world.Draw();
            if (Time.Frame == options.Frames && options.Picture is { } picture)
                Save(picture);
            EndDrawing();
        };
        // What runs against the clock would only be heard as noise.
        if (options.Frames is null)
            Speakers.Open();
        begin();
        while (!WindowShouldClose() && !Loop.IsQuitting && !(Time.Frame >= options.Frames))
        {
            Devices.Read();
            Loop.Frame(options.Frames is null ? GetFrameTime() : 1 / 60f);
        }
        Loop.End();
        Loop.Draw = null;
        Speakers.Close();
        CardSprites.Clear();
        CloseWindow();
    }

    static void Open(DesktopOptions options)
    {
        LibraryLog.Listen();
        InitWindow(options.Width, options.Height, options.Title);
        // Escape is the game's to use.
        SetExitKey(KeyboardKey.Null);
        (Screen.Width, Screen.Height) = (GetScreenWidth(), GetScreenHeight());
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
        if (!ExportImage(image, path))
            throw new IOException($"The picture can't be written to {path}.");
        UnloadImage(image);
    }
}
