using Tarnwick.Saving;

/// <summary>One save in a list of them.</summary>
public abstract class SlotButton : Component, IHoverListener, ISelectListener, IClickListener, ISubmitListener
{
    /// <summary>Show the name of the save, the time played and the date.</summary>
    public Label? saveNameText, gameTimeText, dateText;

    /// <summary>The row's ground.</summary>
    public Picture? slotImage;

    /// <summary>The row's ground at rest, when it is chosen, and under the pointer.</summary>
    public Sprite? normalSlotSprite, selectedSlotSprite, hoverSprite;

    /// <summary>The term before the time played.</summary>
    public string playedPrefix = "menus/saving/played";

    SlotList? list;
    bool isSelected;

    public SlotInfo SaveInfo { get; private set; } = new();
    public string fileName { get; private set; } = "";
    public Button Button => Get<Button>()!;

    public void UpdateSlotInfo(SlotInfo head, string file, SlotList owner)
    {
        (SaveInfo, fileName, list) = (head, file, owner);
        ShowSelected(false);
        if (!head.exists)
        {
            saveNameText.Show(LocaliseUtil.GetTerm("menus/saving/unreadable"));
            return;
        }
        // Nobody gave the wave save a name.
        saveNameText.Show(SaveManager.IsHordeSlot(file) ? LocaliseUtil.GetTerm("menus/saving/waves") : head.saveName);
        gameTimeText.Show(head.gameTime == "" ? "" : $"[{LocaliseUtil.GetTerm(playedPrefix)} {head.gameTime}]");
        dateText.Show(head.saveDate);
    }

    public void ShowSelected(bool selected)
    {
        isSelected = selected;
        SetSprite(normalSlotSprite);
    }

    public void OnPointerEnter() => SetSprite(hoverSprite);
    public void OnPointerExit() => SetSprite(normalSlotSprite);
    public void OnSelect() => OnPointerEnter();
    public void OnDeselect() => OnPointerExit();
    public void OnPointerClick() => list.OrNone()?.Select(fileName);
    public void OnSubmit() => OnPointerClick();

    void SetSprite(Sprite? unlessSelected) => slotImage.OrNone()?.Sprite = isSelected ? selectedSlotSprite : unlessSelected;
}

public sealed class SaveSlotButton : SlotButton;

public sealed class LoadSlotButton : SlotButton;

/// <summary>The row that stands for a slot that doesn't exist yet.</summary>
public sealed class NewSaveSlotButton : Component
{
    /// <summary>The list in which the row stands.</summary>
    public PrepareSaveSlotButtons? prepSaveSlot;

    public void OnClick() => prepSaveSlot.OrNone()?.Select(SaveManager.GenerateSaveFileName());
}
