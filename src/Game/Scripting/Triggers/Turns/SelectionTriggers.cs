/// <summary>Goes off when the player selects a certain object or one of a certain name; with neither given, anything.</summary>
public sealed class SceneObjectSelectedTrigger : EnabledTrigger
{
    /// <summary>The object that must be selected.</summary>
    public SceneObject? selectable;

    /// <summary>The name of what must be selected.</summary>
    public string name = "";

    protected override void StartListening() => Listen(Bus.onSelect, OnSelected);

    public void OnSelected(SceneObject? selected)
    {
        if (selected.Alive() && !IsSpent && Object.Active
            && (!selectable.Alive() && name == "" || selected == selectable || selected.Name == name))
            Trigger();
    }

    public void Trigger()
    {
        SetOffTrigger();
        if (!repeatingTrigger)
            StopListening();
    }
}
