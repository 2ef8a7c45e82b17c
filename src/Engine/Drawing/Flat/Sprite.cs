using System.Threading;

namespace Engine;

/// <summary>Red, green, blue and opacity of each pixel from the top left; the colours are already multiplied by the opacity.</summary>
sealed record Painting(int Width, int Height, byte[] Pixels);

/// <summary>
/// A flat picture, for the interface and for marks in the world. It is drawn from a list of simple shapes, so that a
/// person can write it; lengths are hundredths of its height, from the lower left corner.
/// </summary>
public sealed class Sprite : IAsset<Sprite>
{
    readonly List<Func<Vector4, Vector2, float, Vector4>> shapes = [];
    readonly List<Portrait> portraits = [];
    readonly Lock brush = new();
    Painting? painting;
    Task? ahead;

    public static string Folder => "pictures";

    public static Sprite Read(Node file) => new(file);

    Sprite(Node file)
    {
        var pixels = SizeOf(file);
        Name = file.Name;
        (Width, Height) = ((int)Math.Clamp(pixels.X, 1, 2048), (int)Math.Clamp(pixels.Y, 1, 2048));
        var colour = file["colour"].Colour(Colour.White);
        var middle = new Vector2(50f * Width / Height, 50);
        foreach (var shape in file["shapes"].Items)
            if (shape["picture"].Exists)
                shapes.Add(new Inset(shape, colour, middle).Over);
            else if (!shape["figure"].Exists)
                shapes.Add(FlatShape.Read(shape, colour, middle).Over);
            else if (Portrait.Read(shape, middle) is { } portrait)
            {
                shapes.Add(portrait.Over);
                portraits.Add(portrait);
            }
    }

    Sprite(Sprite under) => (Width, Height, shapes) = (under.Width, under.Height, [.. under.shapes]);

    /// <summary>Another picture: this one with one more shape.</summary>
    internal Sprite With(Func<Vector4, Vector2, float, Vector4> shape) => new(this) { shapes = { shape } };

    internal static Vector2 SizeOf(Node file) => file["size"].IsList ? file["size"].Vector2() : new(file["size"].Float(128));

    /// <summary>The name of the picture's file.</summary>
    public string Name { get; } = "";

    public int Width { get; }
    public int Height { get; }

    /// <summary>At its own size, unless it was painted ahead.</summary>
    internal Painting Painting => painting ??= PaintFor(1);

    /// <summary>
    /// For the graphics card, which keeps it. What was painted ahead is a film's, large and seen once: nobody else asks for it.
    /// </summary>
    internal Painting HandOver()
    {
        var given = Painting;
        if (ahead is { IsCompleted: true })
            (painting, ahead) = (null, null);
        return given;
    }

    /// <summary>
    /// Paints it beside the frames, so that none has to wait for it later. On a large screen it gets more pixels; beyond twice its
    /// own size nobody sees them. Without a window nobody will ask.
    /// </summary>
    public Task PaintAhead() =>
        Loop.Draw is null ? Task.CompletedTask : ahead ??= Task.Run(() =>
        {
            painting = PaintFor(Math.Clamp(Screen.Scale, 1, 2));
        });

    Painting PaintFor(float scale)
    {
        var (width, height) = ((int)(Width * scale), (int)(Height * scale));
        return new(width, height, Paint(width, height));
    }

    /// <summary>The pixels of the picture at another size, as sharp.</summary>
    internal byte[] Paint(int width, int height)
    {
        using var alone = brush.EnterScope();
        var painted = new byte[width * height * 4];
        var pixel = 100f / height;
        // The first row alone: a portrait is drawn when it is first asked. Then all at once, for the frame waits.
        PaintRow(0);
        Parallel.For(1, height, PaintRow);
        portraits.ForEach(portrait => portrait.Forget());
        return painted;

        void PaintRow(int y)
        {
            for (var x = 0; x < width; x++)
            {
                var sum = Vector4.Zero;
                foreach (var shape in shapes)
                    sum = shape(sum, new Vector2(x + 0.5f, height - y - 0.5f) * pixel, pixel);
                sum = Vector4.Clamp(sum, Vector4.Zero, Vector4.One) * 255;
                var at = (y * width + x) * 4;
                for (var part = 0; part < 4; part++)
                    painted[at + part] = (byte)MathF.Round(sum[part]);
            }
        }
    }
}
