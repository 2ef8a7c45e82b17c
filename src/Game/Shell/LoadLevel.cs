/// <summary>Loads a level behind the loading screen.</summary>
public sealed class LoadLevel : Component
{
    /// <summary>Until the level's scene is there and active.</summary>
    public static bool isLoadingSceneLevel;
}
