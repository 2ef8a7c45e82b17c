/// <summary>Brings a battle scene to life in a fixed order.</summary>
public sealed class InitialisationManager : Component
{
    /// <summary>True until the battle has started: whoever would announce its changes keeps quiet.</summary>
    public static bool initialising;

    /// <summary>How far the start has come, from 0 to 1.</summary>
    public static float progress;

    /// <summary>The hooks in their order. Units and environment follow the save, when there is one.</summary>
    public Action? onManagerInitialise;
    public Action? onTileInitialise;
    public Action? onFOWinit;
    public Action? onUnitInitialise;
    public Action? onEnviroInitialise;

    /// <summary>The battle starts for the first time, not from a save.</summary>
    public Action? onGameStartOnce;
    public Action? onGameStartEvery;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static InitialisationManager Instance { get; private set; } = null!;

    /// <summary>Everybody who finishes its set-up after the load, in the order of creation.</summary>
    public List<TarnwickBehaviour> tarnwickBehaviours { get; } = [];

    protected override void OnCreate()
    {
        if (Instance.Alive())
        {
            Object.SetActive(false);
            Object.Destroy();
        }
        else
        {
            Instance = this;
        }
        initialising = true;
        progress = 0;
    }
}
