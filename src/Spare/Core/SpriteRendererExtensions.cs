/*
 * Replaces a sprite's opacity through its tint, whose colour stays.
 */
namespace Tarnwick;

public static class SpriteRendererExtensions
{
    public static void SetAlpha(this SpriteRenderer renderer, float alpha) =>
        renderer.Tint = renderer.Tint with { A = alpha };
}
