using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Works out once a frame which renderers are in view, and tells their objects when that changes.</summary>
static class Views
{
    static readonly List<(Frustum Frustum, int Mask)> views = [];
    static readonly List<Renderer> changed = [];

    public static void Step()
    {
        views.Clear();
        foreach (var camera in Camera.Running)
            if (!camera.Borrows.Alive())
                views.Add((camera.Frustum, camera.Mask));
        foreach (var renderer in Renderer.Running)
            if (renderer.InView != IsInView(renderer))
                changed.Add(renderer);

        // Listeners may switch renderers on and off, which changes the lists.
        for (var i = 0; i < changed.Count; i++)
            Tell(changed[i]);
        changed.Clear();
        for (var i = 0; i < Camera.Running.Count; i++)
            DescribeEffects(Camera.Running[i]);
    }

    static void DescribeEffects(Camera camera)
    {
        camera.Steps.Clear();
        var components = camera.Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is IPictureEffect effect and Component { IsActiveAndEnabled: true })
                effect.Describe(camera.Steps);
    }

    /// <summary>A renderer that is switched off leaves all views; its object hears of it in the next frame.</summary>
    public static void Leave(Renderer renderer) => changed.Add(renderer);

    static void Tell(Renderer renderer)
    {
        // A listener may have switched off or moved what comes after it.
        var inView = renderer.IsRunning && IsInView(renderer);
        if (renderer.InView == inView || renderer.IsDestroyed)
            return;
        renderer.InView = inView;
        renderer.Object.Tell(renderer.InView
            ? static component => component.OnBecameVisible()
            : static component => component.OnBecameInvisible());
    }

    static bool IsInView(Renderer renderer)
    {
        if (renderer.Shade == FogShade.Hidden || renderer.Shape is not { } bounds)
            return false;
        foreach (ref readonly var view in CollectionsMarshal.AsSpan(views))
            if (Layers.Holds(view.Mask, renderer.Object.Layer) && view.Frustum.Takes(bounds))
                return true;
        return false;
    }
}
