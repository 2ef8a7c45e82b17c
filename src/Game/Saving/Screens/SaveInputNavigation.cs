/// <summary>Keeps a controller, which can't write, from getting caught in the field for a save's name.</summary>
public sealed class SaveInputNavigation : Component
{
    /// <summary>The field for the name, which is entered only on purpose.</summary>
    public InputField? inputField;

    /// <summary>Where the controller goes from the field, and where it begins.</summary>
    public Button? acceptButton, cancelButton;

    protected override void OnFirstStep()
    {
        // With a keyboard the field has just been selected for typing.
        if (PlayerBindings.IsController)
            cancelButton.OrNone()?.Select();
    }

    protected override void OnEnable()
    {
        DisableInputField(Input.LastDevice);
        Input.WhenDeviceChanged.Add(DisableInputField);
    }

    protected override void OnDisable() => Input.WhenDeviceChanged.Remove(DisableInputField);
    protected override void OnStep() => ControllerInput();

    public void DisableInputField(Device type) =>
        inputField.OrNone()?.enabled = type != Device.Controller || Interface.Selected == inputField!.Object;

    public void ControllerInput()
    {
        if (!PlayerBindings.IsController)
            return;
        // Actions are deaf while a field is selected, so the way out of it is asked of the keys.
        if (PlayerBindings.Instance.playerActions.navigateInputMenuDown.Pressed || Interface.IsTyping && Input.Pressed(Key.PadDown))
        {
            inputField.OrNone()?.enabled = false;
            acceptButton.OrNone()?.Select();
        }
        else if (PlayerBindings.Instance.playerActions.navigateInputMenuUp.Pressed && inputField.Alive())
        {
            inputField.enabled = true;
            inputField.Select();
        }
    }
}
