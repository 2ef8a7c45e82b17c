using Tarnwick.Saving;

/// <summary>The first mission is drawn without shadows, every other with them.</summary>
public sealed class DisableM01Shadows : Component
{
    const string FirstMission = "Level_1_Mission01";

    /// <summary>Off, it leaves the shadows as they are.</summary>
    public bool doIt = true;

    protected override void OnCreate()
    {
        if (doIt)
            Screen.ShowsShadows = !IsFirstMission(Scenes.Active.Name) && !IsFirstMission(LoadLevelManager.sceneToLoad);
    }

    static bool IsFirstMission(string scene) => scene.Contains(FirstMission, StringComparison.Ordinal);
}
