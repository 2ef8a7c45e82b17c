namespace Engine;

/// <summary>Fades and locks all elements below it together.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha = 1;
    public bool Interactable = true;

    /// <summary>False lets the pointer through to what lies behind.</summary>
    public bool BlocksPointer = true;
}
