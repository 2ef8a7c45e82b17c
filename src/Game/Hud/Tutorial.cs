/// <summary>Shows a lesson on the battle's screen.</summary>
public sealed class Tutorial : GameBehaviour
{
    public static bool IsTutorialDisplaying { get; set; }

    /// <summary>None where nothing is taught.</summary>
    public static Tutorial? Instance { get; private set; }

    /// <summary>The panel of the prompt that was shown last.</summary>
    public SceneObject? lastTut { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }
}
