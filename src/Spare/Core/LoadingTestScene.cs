/// <summary>Goes straight on into a fresh level.</summary>
public sealed class LoadingTestScene : Component
{
    /// <summary>The scene of the level that it opens.</summary>
    public string sceneName = "";

    protected override void OnFirstStep()
    {
        Log.Info("Start Loading");
        LoadLevel.Open(sceneName);
    }
}
