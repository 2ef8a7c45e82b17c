public sealed class InputLocaliseConfig
{
    /// <summary>The kind of device.</summary>
    public Device type;

    /// <summary>What the label says to a player who used it last.</summary>
    [Term] public string term = "";
}
