/// <summary>What the walls are made of that a level gets by itself.</summary>
public sealed class GreyboxManager : Component
{
    public Material wallMaterial = Material.Standard;
    public Material visionMaterial = Material.Standard;
}
