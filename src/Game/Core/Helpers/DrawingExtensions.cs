namespace Tarnwick;

public static class CameraExtensions
{
    public static void ShowLayer(this Camera camera, string layer) => camera.Mask = camera.Mask.Show(layer);
    public static void HideLayer(this Camera camera, string layer) => camera.Mask = camera.Mask.Hide(layer);
}

/// <summary>Sets of layers, as cameras and rays have them.</summary>
public static class LayerMaskExtensions
{
    public static int Show(this int mask, string layer) => mask | Layers.Mask(layer);
    public static int Hide(this int mask, string layer) => mask & ~Layers.Mask(layer);
    public static int Toggle(this int mask, string layer) => mask ^ Layers.Mask(layer);
    public static bool GetLayer(this int mask, string layer) => (mask & Layers.Mask(layer)) != 0;
}
