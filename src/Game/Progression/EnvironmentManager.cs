namespace ZORV_HORDE.Environment;

/// <summary>The wave mode's map, which opens section by section.</summary>
public sealed class EnvironmentManager : GameBehaviour
{
    /// <summary>None outside the wave mode.</summary>
    public static EnvironmentManager? Instance { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }
}
