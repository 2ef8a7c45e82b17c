/// <summary>One mission of the campaign and what the player has done in it.</summary>
[GameSavePrefab]
public sealed class Mission : Component
{
    public string missionName = "";

    /// <summary>The level's scene.</summary>
    public string sceneName = "";

    [GameSave] public bool played;
    [GameSave] public bool completed;
}
