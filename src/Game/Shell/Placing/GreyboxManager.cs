/// <summary>What the walls are made of that a level gets by itself.</summary>
public sealed class GreyboxManager : Component
{
    /// <summary>Of the cubes that go with the fog.</summary>
    public Material wallMaterial = Material.Standard;

    /// <summary>Of those that stop sight.</summary>
    public Material visionMaterial = Material.Standard;
}
