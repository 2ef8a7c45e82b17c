/// <summary>Leaves a scene with the key that skips a cutscene.</summary>
public sealed class KeyPressExit : Component
{
    /// <summary>The way out.</summary>
    public LoadSceneByName? loadSceneByName;

    protected override void OnStep()
    {
        if (PlayerBindings.Instance.OrNone()?.playerActions.skipCutscene.Pressed == true)
            loadSceneByName.OrNone()?.LoadScene();
    }
}
