namespace Engine;

/// <summary>Toggles of which one is on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>The player may switch off the one that is on.</summary>
    public bool AllowNone;

    static IEnumerable<Toggle> All => Control.Running.OfType<Toggle>();
    List<Toggle> Members => [.. All.Where(toggle => toggle.Group == this)];

    internal void LeaveOnly(Toggle chosen)
    {
        foreach (var toggle in Members)
            if (toggle != chosen)
                toggle.IsOn = false;
    }
}
