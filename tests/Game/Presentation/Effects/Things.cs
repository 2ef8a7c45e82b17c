/// <summary>Objects for an effect to be tried on.</summary>
static class Things
{
    public static Transform At(float x, float y, float z) => new SceneObject("Anchor") { Transform = { Position = new(x, y, z) } }.Transform;

    /// <summary>A box whose south face lies so far north.</summary>
    public static Transform Wall(float z) => At(0, 0, z + 0.5f).Object.Add<BoxCollider>().Transform;

    public static SceneObject Template(string name) => new(name, new Transform());
}
