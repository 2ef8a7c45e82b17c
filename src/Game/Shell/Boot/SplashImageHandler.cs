/// <summary>Lets the game's sign stand for a moment.</summary>
public sealed class SplashImageHandler : Component
{
    const float seconds = 2;

    protected override void OnFirstStep() => After(seconds, () =>
    {
        Log.Info("DONES");
        Scenes.Load(LoadGameStateScene.Scene);
    });
}

/// <summary>Goes straight on to the player's data.</summary>
public sealed class LoadGameStateScene : Component
{
    public const string Scene = "GameState";

    protected override void OnFirstStep() => Scenes.Load(Scene);
}
