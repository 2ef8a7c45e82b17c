/// <summary>Marks what a saved level keeps: a member's value or, on a type, the existence of its objects.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field | AttributeTargets.Property)]
public sealed class GameSaveAttribute : Attribute
{
    /// <summary>A member so marked is missing from the records of derived classes, as a private one is.</summary>
    public bool OwnTypeOnly { get; init; }
}

/// <summary>Marks a type whose components are saved also where they sit on a template.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GameSavePrefabAttribute : Attribute;
