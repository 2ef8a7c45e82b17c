namespace Engine;

/// <summary>Shows one of several choices, and all of them after a click.</summary>
public sealed class Dropdown : Control, IClickListener, ISubmitListener
{
    /// <summary>Hears the number of every new choice.</summary>
    public readonly EventList<int> OnChange = new();

    /// <summary>Shows the words of the present choice.</summary>
    public Label? Caption;

    /// <summary>Holds a button with a label for each choice; seen only while the player chooses.</summary>
    public SceneObject? Choices;

    public int Value { get; private set; }
    public bool IsOpen => Choices.OrNone() is { ActiveSelf: true };

    List<Button> Buttons => Choices.OrNone()?.AllBelow<Button>(inactive: true) ?? [];

    public void OnSubmit() => OnPointerClick();
    public void Hide() => Choices.OrNone()?.SetActive(false);

    public void OnPointerClick()
    {
        if (IsUsable)
            Choices.OrNone()?.SetActive(!IsOpen);
    }

    public void Choose(int index)
    {
        Hide();
        Caption.OrNone()?.Text = Buttons.ElementAtOrDefault(index).OrNone()?.Below<Label>(inactive: true).OrNone()?.Text ?? "";
        if (index != Value)
            OnChange.Raise(Value = index);
    }

    protected internal override void OnFirstStep()
    {
        foreach (var (index, button) in Buttons.Index())
            button.OnClick.Add(() => Choose(index));
        Choose(Value);
    }
}
