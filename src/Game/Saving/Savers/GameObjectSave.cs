/// <summary>Lets a save keep whether its object is active, though nothing else on it is saved.</summary>
[GameSave]
public sealed class GameObjectSave : Component;
