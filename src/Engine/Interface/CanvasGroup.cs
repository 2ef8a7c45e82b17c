namespace Engine;

/// <summary>Fades and locks all elements below it together.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>From 0 (unseen) to 1; multiplied with that of the groups above.</summary>
    public float Alpha = 1;

    /// <summary>False locks every control below.</summary>
    public bool Interactable = true;

    /// <summary>False lets the pointer through to what lies behind.</summary>
    public bool BlocksPointer = true;
}
