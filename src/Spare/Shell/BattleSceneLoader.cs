using Tarnwick.Saving;

namespace UI.MainMenu;

/// <summary>A button's way into a battle.</summary>
public sealed class BattleSceneLoader : Component
{
    /// <summary>The scene of the level.</summary>
    public string mission = "";

    /// <summary>The scene that loads the level.</summary>
    public string sceneName = "";

    /// <summary>The name of the transition that covers the change.</summary>
    public string transitionType = Transitions.defaultTransition;

    /// <param name="newGame">False keeps the slot that was last asked for.</param>
    public void Load(bool newGame)
    {
        if (!Transitions.AllowNewTransition)
            return;
        LoadLevelManager.sceneToLoad = mission;
        if (newGame)
            LoadLevelManager.slotToLoad = "";
        Transitions.LoadSceneWithTransition(transitionType, sceneName, isAddressable: true);
    }
}
