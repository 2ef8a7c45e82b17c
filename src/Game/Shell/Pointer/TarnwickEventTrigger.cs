/// <summary>Passes on what happens to an element. While it is selected the pointer's coming and going means nothing.</summary>
public sealed class TarnwickEventTrigger : Component, IHoverListener, ISelectListener
{
    public readonly EventList onAwake = new(), onPointerEnterUnselected = new(), onPointerExitUnselected = new();
    public readonly EventList onSelect = new(), onDeselect = new();

    bool isSelected;

    public void OnPointerEnter()
    {
        if (!isSelected)
            onPointerEnterUnselected.Raise();
    }

    public void OnPointerExit()
    {
        if (!isSelected)
            onPointerExitUnselected.Raise();
    }

    public void OnSelect()
    {
        isSelected = true;
        onSelect.Raise();
    }

    public void OnDeselect()
    {
        isSelected = false;
        onDeselect.Raise();
    }

    protected override void OnCreate() => onAwake.Raise();
}
