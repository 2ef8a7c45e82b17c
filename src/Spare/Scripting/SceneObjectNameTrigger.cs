/// <summary>Goes off when the player selects something of a certain name.</summary>
public sealed class SceneObjectNameTrigger : Trigger
{
    /// <summary>The object's name.</summary>
    public string selectable = "";

    protected override void OnEnable()
    {
        // It stays while it is off, and must not hear twice after that.
        StopListening();
        Listen(Bus.onSelect, OnSelected);
    }

    public void OnSelected(SceneObject? selected)
    {
        if (selected.Alive() && selected.Name == selectable)
            SetOffIfActive();
    }
}
