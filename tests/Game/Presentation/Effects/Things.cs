/// <summary>Objects for an effect to be tried on.</summary>
static class Things
{
    /// <summary>Its data lands before it is created, as in a scene.</summary>
    public static T Make<T>(Action<T>? setUp = null, SceneObject? parent = null) where T : Component, new()
    {
        var made = new SceneObject(typeof(T).Name, parent);
        made.SetActive(false);
        var component = made.Add<T>();
        setUp?.Invoke(component);
        made.SetActive(true);
        return component;
    }

    public static Transform At(float x, float y, float z) => new SceneObject("Anchor") { Transform = { Position = new(x, y, z) } }.Transform;

    /// <summary>A box whose south face lies so far north.</summary>
    public static Transform Wall(float z) => At(0, 0, z + 0.5f).Object.Add<BoxCollider>().Transform;

    public static SceneObject Template(string name) => new(name, new Transform());
}
