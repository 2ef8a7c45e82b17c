using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>What only a real window can show: no compiler looks at the shaders.</summary>
[Collection("Display")]
public sealed unsafe class WindowTests : IDisposable
{
    static int shaders;

    readonly TestRun run = new();
    readonly Window window = new(new() { Width = 320, Height = 180, Frames = int.MaxValue });
    readonly string picture = Path.GetTempFileName();

    public WindowTests()
    {
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Transform.Position = new(0, 1, -5);
        var sky = new SceneObject("Sky").Add<Light>();
        (sky.Kind, sky.Shadows) = (LightKind.Directional, true);
    }

    public void Dispose()
    {
        window.Dispose();
        File.Delete(picture);
        run.Dispose();
    }

    static Box Block(float z, float size, Colour colour)
    {
        var block = new SceneObject("Block").Add<Box>();
        (block.Transform.Position, block.Transform.LocalScale) = (new(0, 1, z), new(size, size, 0.2f));
        block.Material = new() { Colour = colour };
        return block;
    }

    static Label Write(string text, float size, Canvas canvas)
    {
        var label = new SceneObject("Words", canvas.Object).Add<Label>();
        (label.Text, label.Size, label.Wraps) = (text, size, false);
        ((RectTransform)label.Transform).Fill();
        return label;
    }

    static Picture Pane(Canvas canvas)
    {
        var pane = new SceneObject("Pane", canvas.Object).Add<Picture>();
        pane.Rect.Fill();
        return pane;
    }

    byte[] Shot()
    {
        run.Frames(2);
        window.SaveNext(picture);
        run.Frames(1);
        return File.ReadAllBytes(picture);
    }

    /// <summary>The middle of the picture, once all that stands still has been joined.</summary>
    Color Middle()
    {
        var image = Raylib.LoadImageFromMemory(".png", Shot());
        var middle = Raylib.GetImageColor(image, image.Width / 2, image.Height / 2);
        Raylib.UnloadImage(image);
        return middle;
    }

    [WindowFact(OnlyOnLinux = true)]
    public void Twenty_clicks_between_two_frames_all_arrive_where_they_were_made()
    {
        var taps = new List<Vector2>();
        Input.WhenTapped.Add(taps.Add);
        run.Frames(2);
        var corner = Raylib.GetWindowPosition();
        var places = Enumerable.Range(1, 20).Select(i => new Vector2(10 * i, 50)).ToList();

        Xdotool.Send(string.Join(' ', places.Select(at => $"mousemove {corner.X + at.X} {corner.Y + at.Y} click --delay 1 1")));
        for (var i = 0; i < 60; i++)
        {
            Devices.Read();
            run.Frames(1);
        }

        Assert.Equal(places.Select(at => at with { Y = Screen.Height - at.Y }), taps);
    }

    [WindowFact(OnlyOnLinux = true)]
    public void Enter_is_heard_with_the_letters_that_came_before_it_however_slow_the_frame()
    {
        var field = new SceneObject("Field", new SceneObject("Screen").Add<Canvas>().Object).Add<InputField>();
        var entered = new List<string>();
        field.OnEnter.Add(entered.Add);
        Interface.Select(field.Object);
        run.Frames(2);
        var corner = Raylib.GetWindowPosition();

        Xdotool.Send($"mousemove {corner.X + 50} {corner.Y + 50} key --delay 1 h i v e Return");
        for (var i = 0; i < 30; i++)
        {
            Devices.Read();
            run.Frames(1);
        }

        Assert.Equal(["hive"], entered);
    }

    [WindowFact]
    public void The_pointer_begins_in_the_middle()
    {
        Devices.Read();
        run.Frames(1);
        Assert.Equal(new(160, 90), Input.Pointer);
    }

    [WindowFact]
    public void A_wall_shows_what_lies_behind_it_when_that_stays_in_view_or_the_wall_fades_but_not_while_it_has_an_outline()
    {
        var figure = Block(z: 0, size: 1, new(1, 0, 0));
        figure.Material.Glow = 0.3f;
        var wall = Block(z: -1, size: 3, new(0, 0, 1));
        Assert.InRange(Middle().R, 0, 20);
        figure.StaysInView = true;
        Assert.InRange(Middle().R, 150, 255);
        wall.Outline = Colour.White;
        Assert.InRange(Middle().R, 0, 20);
        wall.Outline = Colour.Clear;
        figure.StaysInView = false;
        wall.Tint = Colour.White with { A = 0.5f };
        Assert.InRange(Middle().R, 70, 150);
    }

    [WindowFact]
    public void Walls_and_shelves_show_the_way_behind_them_and_however_long_it_is_walls_show_figures()
    {
        var eye = Camera.Running[0].Transform;
        (eye.Position, eye.Rotation) = (new(0, 3, -3), Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 4));
        var wall = Block(z: -0.6f, size: 2, new(0, 0, 1));
        foreach (var address in (string[])["marks/PathPoint", "marks/PathLine"])
        {
            Assert.InRange(Middle().G, 0, 30);
            var mark = Templates.Get(address)!.Copy(new(0, 0.1f, 0), Quaternion.Identity);
            Assert.InRange(Middle().G, 150, 255);
            wall.Material.StaysWhole = true;
            Assert.InRange(Middle().G, 60, 150);
            wall.Material.StaysWhole = false;
            mark.DestroyNow();
        }

        for (var i = 0; i < 30; i++)
            Templates.Get("marks/PathPoint")!.Copy(new(1, 0, 0), Quaternion.Identity);
        var figure = Block(z: 0, size: 0.5f, new(1, 0, 0));
        (figure.Transform.Position, figure.Material.Glow, figure.StaysInView) = (Vector3.Zero, 0.3f, true);
        Assert.InRange(Middle().R, 150, 255);
    }

    [WindowFact]
    public void The_foot_of_a_wall_is_dark_from_the_start_and_no_longer_than_the_wall_stands()
    {
        var eye = Camera.Running[0].Transform;
        (eye.Position, eye.Rotation) = (new(0, 5, 0), Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2));
        var floor = Block(z: 0, size: 1, Colour.White);
        (floor.Transform.Position, floor.Transform.LocalScale, floor.CastsShadow) = (new(0, -0.1f, 0), new(9, 0.2f, 9), false);
        var open = Middle().G;
        var wall = Block(z: 0.25f, size: 2, Colour.White);
        Assert.InRange(Middle().G, 1, open * 0.8);
        wall.Object.SetActive(false);
        Assert.Equal(open, Middle().G);
        wall.Object.SetActive(true);
        Assert.InRange(Middle().G, 1, open * 0.8);
        wall.Object.Destroy();
        Assert.Equal(open, Middle().G);
    }

    [WindowFact]
    public void One_more_kind_of_surface_takes_one_more_shader_however_many_are_seen()
    {
        foreach (var pattern in Enum.GetValues<Pattern>())
            for (var shift = 0; shift < 2; shift++)
                Block(z: 0, size: 1, Colour.White).Material = new() { Pattern = pattern, Offset = new(shift, 0) };
        // What is tall is drawn first, when none of the others has been yet.
        var tall = Renderer.Running.OfType<Box>().First();
        tall.Transform.LocalScale *= 2;
        tall.Object.SetActive(false);
        run.Frames(9);
        Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        Raylib.SetTraceLogCallback(&CountShaders);
        run.Frames(1);
        Assert.Equal(0, shaders);

        tall.Object.SetActive(true);
        run.Frames(1);

        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Assert.Equal(1, shaders);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void CountShaders(int level, sbyte* format, sbyte* values) => shaders += new string(format).Contains("Program shader loaded") ? 1 : 0;

    [WindowFact]
    public void Letters_look_the_same_after_hours_in_which_many_others_were_seen()
    {
        // Not drawn pixel by pixel, as on a screen that grows or stands in the world.
        var words = Write("Hive", 90);
        words.Transform.LocalScale = new(0.93f);
        var before = Shot();
        for (var size = 240; size < 1040; size += 40)
        {
            var others = Write("ABCDEFGHIJKLMNOPQRSTUVWXYZ", size);
            run.Frames(2);
            others.Object.Parent!.DestroyNow();
        }
        Assert.Equal(before, Shot());

        Label Write(string text, float size)
        {
            var screen = new SceneObject("Screen").Add<Canvas>();
            // The longest words come first.
            screen.Order = -text.Length;
            return WindowTests.Write(text, size, screen);
        }
    }

    [WindowFact]
    public void Whatever_a_screen_asks_for_is_drawn_however_much_that_is()
    {
        Write("Hive", 60, Layer(-1));
        Write("\nZorv", 60, Layer(1));
        var before = Shot();

        // Too faint to be seen, and more than the sheet takes at its largest.
        var crowd = Layer(0);
        for (var size = 200; size < 300; size += 4)
            Write(string.Concat(Enumerable.Range('!', 94).Select(letter => (char)letter)), size, crowd).Colour = Colour.White with { A = 0.001f };

        Assert.Equal(before, Shot());

        static Canvas Layer(int order)
        {
            var layer = new SceneObject("Layer").Add<Canvas>();
            layer.Order = order;
            return layer;
        }
    }

    [WindowFact]
    public void A_sign_right_beside_the_eye_leaves_the_screen_its_letters()
    {
        var screen = new SceneObject("Screen").Add<Canvas>();
        screen.Order = 1;
        Write("Hive", 60, screen);
        var before = Shot();

        var sign = new SceneObject("Sign").Add<Canvas>();
        sign.Space = CanvasSpace.World;
        (sign.Transform.Position, sign.Transform.LocalScale) = (new(50, 1, -4.6f), new(0.03f));
        Write(string.Concat(Enumerable.Range('!', 94).Concat(Enumerable.Range('¡', 94)).Select(letter => (char)letter)), 24, sign);
        run.Frames(2);

        Assert.Equal(before, Shot());
    }

    [WindowFact]
    public void Glass_blurs_what_lies_behind_it_and_nothing_before_it()
    {
        var screen = new SceneObject("Screen").Add<Canvas>();
        Pane(screen).Rect.AnchorHigh = new(0.5f, 1);
        Assert.InRange(Middle().G, 0, 20);
        var glass = Pane(screen);
        (glass.Tint, glass.Blur) = (Colour.Clear, 1);
        Assert.InRange(Middle().G, 80, 180);
        Pane(screen);
        Assert.Equal(255, Middle().G);
    }

    [WindowFact]
    public void Glass_spreads_a_line_without_gaps_in_a_tall_window_too()
    {
        Raylib.SetWindowSize(320, 1440);
        var screen = new SceneObject("Screen").Add<Canvas>();
        var line = Pane(screen);
        (line.Rect.AnchorLow, line.Rect.AnchorHigh) = (new(0, 0.5f), new(1, 0.51f));
        var glass = Pane(screen);
        (glass.Tint, glass.Blur) = (Colour.Clear, 1);

        var image = Raylib.LoadImageFromMemory(".png", Shot());
        var downwards = Enumerable.Range(image.Height / 2, 100).Select(y => (int)Raylib.GetImageColor(image, 160, y).G).ToList();
        Raylib.UnloadImage(image);

        Assert.Equal(1440, Screen.Height);
        Assert.InRange(downwards[0], 20, 200);
        Assert.All(downwards.Zip(downwards.Skip(1)), static pair => Assert.InRange(pair.Second, 0, pair.First));
    }

    [WindowFact]
    public void Every_pattern_can_be_drawn()
    {
        var block = Block(z: 0, size: 3, Colour.White);
        block.Material.Set("_BackgroundColour", Colour.White);
        block.Material.Set("_FlowColour", Colour.White);
        Assert.All(Enum.GetValues<Pattern>(), pattern =>
        {
            block.Material.Pattern = pattern;
            Assert.InRange(Middle().G, 60, 255);
        });
    }
}

/// <summary>A window that can't open ends the process, and all other tests with it.</summary>
sealed class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute([CallerFilePath] string? file = null, [CallerLineNumber] int line = -1) : base(file, line)
    {
        if (OperatingSystem.IsMacOS())
            Skip = "macOS opens windows on the main thread only.";
        else if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")))
            Skip = "There is no display; ./test brings one.";
    }

    /// <summary>It sends real clicks and keys.</summary>
    public bool OnlyOnLinux
    {
        get;
        set
        {
            if ((field = value) && !OperatingSystem.IsLinux())
                Skip = "Only an X display takes clicks from a test.";
        }
    }
}
