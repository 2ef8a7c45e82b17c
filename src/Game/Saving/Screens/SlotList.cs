using Tarnwick.Saving;

/// <summary>The saves as a column of rows, the newest first, and which of them is chosen.</summary>
public abstract class SlotList : Component
{
    /// <summary>Deletes the chosen slot.</summary>
    public Button deleteButton = null!, backButton = null!;

    readonly List<SlotButton> rows = [];

    /// <summary>The rows of the slots, in the order in which they are shown.</summary>
    public IReadOnlyList<SlotButton> slotButtons => rows;

    /// <summary>The row that was chosen last; none also while the chosen slot is one that is yet to be written.</summary>
    public SlotButton? lastSelectedSlot { get; private set; }

    /// <summary>The name of the chosen slot; empty when none is chosen.</summary>
    public string SelectedFileName { get; private set; } = "";

    protected abstract SlotButton? Template { get; }
    protected abstract Button FirstAction { get; }

    /// <summary>A row that stands above the slots.</summary>
    protected virtual Button? TopEntry => null;

    protected override void OnEnable() => UpdateButtons();
    protected override void OnDisable() => Deselect();

    public void UpdateButtons()
    {
        if (!Template.Alive())
            return;
        Deselect();
        rows.ForEach(row => row.Object.DestroyNow());
        rows.Clear();
        foreach (var name in ListedSlots())
            GenerateButton(name, Template);
        DetermineButtonNavigation();
    }

    public void Select(string fileName)
    {
        lastSelectedSlot.OrNone()?.ShowSelected(false);
        (SelectedFileName, lastSelectedSlot) = (fileName, fileName == "" ? null : rows.Find(row => row.fileName == fileName));
        lastSelectedSlot.OrNone()?.ShowSelected(true);
        FirstAction.Interactable = fileName != "";
        deleteButton.Interactable = lastSelectedSlot.Alive();
    }

    public void Deselect() => Select("");

    protected abstract List<string> ListedSlots();

    void GenerateButton(string fileName, SlotButton template)
    {
        var row = template.Object.Copy(Object).Get<SlotButton>()!;
        row.Object.Name = fileName;
        row.UpdateSlotInfo(SaveManager.GetSlotInfo(fileName), fileName, this);
        rows.Add(row);
    }

    /// <summary>The rows and the buttons below them are one ring from top to bottom, and those buttons one from side to side.</summary>
    void DetermineButtonNavigation()
    {
        var column = rows.Select(row => row.Button).Prepend(TopEntry).Living();
        Above<FirstChoice>().OrNone()?.control = column.FirstOrDefault();
        foreach (var (i, row) in column.Index())
            SetNavigation(row, column.GetSafe(i - 1).OrNone() ?? deleteButton, column.GetSafe(i + 1).OrNone() ?? deleteButton);
        Button[] actions = [deleteButton, FirstAction, backButton];
        foreach (var (i, action) in actions.Index())
            SetNavigation(action, column.LastOrDefault(action), column.FirstOrDefault(action),
                actions[(i + actions.Length - 1) % actions.Length], actions[(i + 1) % actions.Length]);
    }

    static void SetNavigation(Button button, Button up, Button down, Button? left = null, Button? right = null) =>
        (button.Up, button.Down, button.Left, button.Right, button.OnlyNamedSides) = (up, down, left, right, true);
}

/// <summary>The slots that can be written over. The wave save isn't among them: it would open on the wave map.</summary>
public sealed class PrepareSaveSlotButtons : SlotList
{
    /// <summary>The template of a row.</summary>
    public SaveSlotButton? saveSlotButton;

    /// <summary>The button that asks for a name, and the row for a new slot.</summary>
    public Button saveButton = null!, newSaveButton = null!;

    protected override SlotButton? Template => saveSlotButton;
    protected override Button FirstAction => saveButton;
    protected override Button TopEntry => newSaveButton;

    protected override List<string> ListedSlots() => SaveManager.GetSlotNamesByAge().FindAll(name => !SaveManager.IsOwnSlot(name));
}

/// <summary>All slots.</summary>
public sealed class PrepareLoadSlotButtons : SlotList
{
    /// <summary>The template of a row.</summary>
    public LoadSlotButton? slotButton;

    /// <summary>The button that asks whether to load.</summary>
    public Button loadButton = null!;

    /// <summary>Shown in place of an empty list.</summary>
    public SceneObject? noSavesText;

    protected override SlotButton? Template => slotButton;
    protected override Button FirstAction => loadButton;

    protected override List<string> ListedSlots()
    {
        var names = SaveManager.GetSlotNamesByAge();
        noSavesText.OrNone()?.SetActive(names.Count == 0);
        return names;
    }
}
