/// <summary>Brings a battle scene to life in a fixed order.</summary>
public class InitialisationManager
{
    /// <summary>True until the battle has started: whoever would announce its changes keeps quiet.</summary>
    public static bool initialising;
}
