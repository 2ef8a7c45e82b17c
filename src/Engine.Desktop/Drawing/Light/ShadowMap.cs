using Raylib_cs;

namespace Engine;

/// <summary>How the world looks from the light above: what lies behind that is in shadow.</summary>
sealed class ShadowMap
{
    const int Pixels = 2048;

    /// <summary>Metres from the nearest to the farthest that it tells apart.</summary>
    public const float Depth = 40;

    /// <summary>A view in which nothing is in shadow.</summary>
    public static readonly Matrix4x4 None = Matrix4x4.CreateScale(0) * Matrix4x4.CreateTranslation(0, 0, -1);

    /// <summary>Nobody reads its greys, but without a colour some drivers draw nothing at all.</summary>
    readonly Target target = new(Pixels, Pixels, hasDepth: true, PixelFormat.UncompressedGrayscale);

    public uint Texture => target.Depths;

    /// <summary>From the world to the map.</summary>
    public Matrix4x4 View { get; private set; }

    /// <summary>Looks along the light at a part of the floor.</summary>
    public void Aim(Vector3 direction, Vector3 centre, float radius)
    {
        var up = MathF.Abs(direction.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY;
        // Moved by whole pixels of the map only, else shadows shimmer while the camera moves.
        var turn = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, direction, up);
        var pixel = radius * 2 / Pixels;
        var place = Vector3.Transform(centre, turn) / pixel;
        place = new Vector3(MathF.Round(place.X), MathF.Round(place.Y), MathF.Round(place.Z)) * pixel;
        View = turn * Matrix4x4.CreateTranslation(-place + new Vector3(0, 0, Depth / 2)) * Camera.FlatProjection(radius, radius, 0, Depth);
    }

    public void Begin()
    {
        target.Begin();
        Rlgl.ClearScreenBuffers();
    }

    public static void End() => Rlgl.DisableFramebuffer();
}
