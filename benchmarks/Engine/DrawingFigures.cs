/// <summary>A frame of a lit stage. It needs a display; a virtual one will do: <c>xvfb-run -a dotnet run …</c></summary>
static class DrawingFigures
{
    static Window? window;

    static bool HasDisplay =>
        !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    public static IEnumerable<Figure> Figures => HasDisplay
        ? [new("A frame at 1280 × 720: 5 figures, 4 lamps, shadows", TimeSpan.FromMilliseconds(55), () => Loop.Frame(1 / 60f), Open)]
        : [];

    static void Open()
    {
        if (window is not null)
            return;
        window = new(new() { Title = "Stage", Frames = int.MaxValue });
        Loop.Start(1);
        Build();
    }

    static void Build()
    {
        var floor = new Material { Pattern = Pattern.Stone, Colour = new(0.6f, 0.6f, 0.65f) };
        var wall = new Material { Colour = new(0.4f, 0.43f, 0.5f) };
        Add("Floor", new(0, -0.05f, 0), new(14, 0.1f, 14), floor);
        for (var i = -3; i <= 3; i++)
        {
            Add("Wall", new(i, 0.75f, 2.5f), new(1, 1.5f, 0.12f), wall);
            Add("Wall", new(-3.5f, 0.75f, i), new(0.12f, 1.5f, 1), wall);
        }
        AddFigure("models/LowGuard", new(2, 0, 1));
        AddFigure("models/LowGuard", new(1, 0, 2));
        AddFigure("models/LowGuard", new(-1, 0, -2));
        AddFigure("models/Grunt", new(0, 0, -1));
        AddFigure("models/Grunt", new(-2, 0, 0));

        AddLight(new(0, 2.6f, 0), new(1, 0.8f, 0.6f));
        AddLight(new(3.5f, 2.2f, 2.5f), new(0.3f, 0.6f, 1));
        AddLight(new(-3.5f, 2, -2), new(1, 0.3f, 0.2f));
        AddLight(new(-2, 2.2f, 4), new(0.5f, 0.7f, 1));
        var sky = AddLight(new(0, 5, 0), new(0.75f, 0.85f, 1));
        (sky.Kind, sky.Shadows, sky.Strength) = (LightKind.Directional, true, 0.28f);
        sky.Transform.LookAlong(new(-0.45f, -1, 0.3f));

        var camera = new SceneObject("Camera").Add<Camera>();
        camera.FieldOfView = 35;
        camera.Transform.Position = new(4.6f, 5.4f, -5.6f);
        camera.Transform.LookAlong(-camera.Transform.Position);
    }

    static void Add(string name, Vector3 at, Vector3 size, Material material)
    {
        var box = new SceneObject(name).Add<Box>();
        box.Material = material;
        box.Transform.Position = at;
        box.Transform.LocalScale = size;
    }

    static void AddFigure(string model, Vector3 at)
    {
        var figure = new SceneObject(model);
        figure.Transform.Position = at;
        figure.Add<SkinnedRenderer>().Mesh = Content.Get<Mesh>(model);
        figure.Add<Nod>();
    }

    static Light AddLight(Vector3 at, Colour colour)
    {
        var light = new SceneObject("Light").Add<Light>();
        light.Transform.Position = at;
        (light.Colour, light.Strength) = (colour, 3);
        return light;
    }

    /// <summary>Keeps every joint of a figure on the move.</summary>
    sealed class Nod : Component
    {
        List<Transform> joints = [];

        protected internal override void OnFirstStep() => joints = AllBelow<Transform>()[1..];

        protected internal override void OnStep()
        {
            foreach (var joint in joints)
                joint.LocalAngles = new(MathF.Sin((float)Time.Now * 5) * 10, 0, 0);
        }
    }
}
