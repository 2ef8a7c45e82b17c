using Raylib_cs;

namespace Engine;

/// <summary>
/// Lights that come and go. Ten blasts at once would take the place of the lamps, of which each object knows only a few, and
/// leave their rooms dark. So they brighten the finished picture instead, by its depths.
/// </summary>
sealed class Flashes
{
    const int Most = 12;

    readonly Cover cover = new($"MOST {Most}", "flash.fs");
    readonly Vector4[] places = new Vector4[Most];
    readonly Vector3[] colours = new Vector3[Most];

    /// <param name="glow">What is added to the picture in the end.</param>
    public void Draw(Target picture, Target glow)
    {
        if (Camera.Main.OrNone() is not { } camera || Gather(camera.Frustum) is not (> 0 and var count)
            || !Matrix4x4.Invert(camera.View * camera.Projection, out var toWorld))
            return;
        // First, for the library lets go of the shader when the mode changes.
        Rlgl.SetBlendMode(BlendMode.AddColors);
        glow.Begin();
        var shader = cover.Shader;
        shader.Use();
        shader.SetTexture("picture", 9, picture.Texture);
        shader.SetTexture("depths", 8, picture.Depths);
        shader.Set("toWorld", toWorld);
        shader.Set("grey", camera.Grey);
        shader.Set("count", count);
        shader.Set("places", places.AsSpan(0, count));
        shader.Set("colours", colours.AsSpan(0, count));
        cover.Draw(blends: true);
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    int Gather(in Frustum frustum)
    {
        var count = 0;
        foreach (var light in Light.Running)
            if (light.Kind == LightKind.Flash && count < Most && light.Transform.Position is var at
                && frustum.Takes(new Bounds(at, at).Grown(light.Reach)))
                (places[count], colours[count++]) = (new(at, 1 / (light.Reach * light.Reach)), Lamps.Shine(light));
        return count;
    }
}
