namespace Engine;

/// <summary>A switch that stays as it was left.</summary>
public sealed class Toggle : Component
{
    public bool Interactable = true;
    public readonly EventList<bool> OnChange = new();

    bool isOn;

    /// <summary>Setting it tells the listeners, whoever sets it.</summary>
    [Data]
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            isOn = value;
            OnChange.Raise(value);
        }
    }
}
