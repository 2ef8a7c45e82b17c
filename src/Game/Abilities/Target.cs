namespace Game.Abilities;

public enum TargetType { User, PickTarget, Attacker, Defender, TriggerTarget, CursorTile }

/// <summary>Something that an ability works on, and the part that it plays.</summary>
public sealed record Target(SceneObject? targetGO, TargetType targetType);
