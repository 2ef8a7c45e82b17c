/// <summary>What the walls are made of that a level gets by itself.</summary>
public sealed class GreyboxManager : Component
{
    /// <summary>The look of the cubes that go with the fog.</summary>
    public Material wallMaterial = Material.Standard;

    /// <summary>The look of the cubes that stop sight.</summary>
    public Material visionMaterial = Material.Standard;
}
