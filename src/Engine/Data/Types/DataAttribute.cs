namespace Engine;

/// <summary>Lets content set a member that isn't a public field.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DataAttribute : Attribute
{
}
