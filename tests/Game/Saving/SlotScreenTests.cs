using Tarnwick.Saving;
using static Menus;

public class SlotScreenTests
{
    const string WaveSlot = "me_ZORV_HORDE_SAVE";

    static SlotList List => Scenes.First<SlotList>()!;
    static InputField Field => Scenes.First<InputField>()!;
    static List<string> Rows => [.. List.slotButtons.Select(row => row.saveNameText!.Text)];

    [Fact]
    public void A_mission_is_saved_from_its_pause_menu_and_comes_back_by_Continue()
    {
        using var run = new TestRun(Campaign.OutpostScene);
        run.ReachBattle();
        run.Seconds(2);
        Grunt().ap.data.Value = 3;
        run.Press(Key.Escape);
        run.Choose("Panel/Save");
        run.Choose("Rows/New");
        Assert.Equal("The Outpost", Field.Text);
        run.Type(" \"é\" <b>");
        run.Press(Key.Enter);
        run.Frames(2);

        Assert.Equal(["The Outpost \"é\" <b>"], Rows);
        Assert.False(List.slotButtons[0].saveNameText!.Rich);
        Assert.True(Shows("The game is saved"));
        run.Seconds(3.5f);
        Assert.False(Shows("The game is saved"));

        run.Press(Key.Escape);
        Assert.True(PauseMenu.IsPauseMenuActive && !Scenes.First<SlotList>().Alive());
        run.Press(Key.Escape);
        Assert.False(PauseMenu.IsPauseMenuActive);

        run.Open("MainMenu");
        run.Choose("Continue");
        run.ReachBattle();
        Assert.Equal(3, Grunt().ap.data.Value);

        static Entity Grunt() => Scenes.All<Entity>().First(unit => unit.Name == "Grunt");
    }

    [Fact]
    public void Slots_are_listed_newest_first_and_the_wave_save_only_for_loading()
    {
        using var run = WithSlots();
        File.WriteAllText(SaveManager.GetSlotPath("broken"), "{ \"SLOT");
        run.Choose("Ways/Load");
        Assert.Equal(["This save can't be read", "Battle against the waves", "Autosave", "Old"], Rows);
        Assert.Equal("[Played   0h  0m]", List.slotButtons[^1].gameTimeText!.Text);
        Assert.Equal("a", SaveManager.MostRecentCampaignSlot);

        run.Choose("LoadScreen/Panel/Back");
        run.Choose("Ways/Save");
        Assert.Equal(["broken", "a", "z"], List.slotButtons.Select(row => row.fileName));
    }

    [Theory]
    [InlineData("z", "Old", "Write over")]
    [InlineData("a", "The valley", "Write over")]
    [InlineData(null, "The valley", "Name the new")]
    public void The_proposed_name_is_the_slots_own_unless_it_is_new_or_an_autosave(string? slot, string proposal, string title)
    {
        using var run = WithSlots();
        run.Choose("Ways/Save");
        run.Choose($"Rows/{slot ?? "New"}");
        if (slot is not null)
            run.Choose("Panel/Do");
        Assert.Equal(proposal, Field.Text);
        Assert.True(Shows(title));

        run.Choose("Naming/Panel/Answers/Yes");
        Assert.Equal((proposal, slot is null ? 3 : 2), (Rows[0], Rows.Count));
        Assert.Empty(List.SelectedFileName);
    }

    [Theory]
    [InlineData("  ", "needs a name")]
    [InlineData("Mine", "could not be saved")]
    public void A_blank_name_and_a_disk_that_refuses_are_told_and_are_no_success(string name, string note)
    {
        using var run = Campaign.Board();
        if (name == "Mine")
            SafeFile.Write(SaveManager.folderPath, "a file where the folder should be");
        run.Choose("Ways/Save");
        run.Choose("Rows/New");
        Field.Text = name;
        run.Press(Key.Enter);
        run.Frames(2);
        Assert.True(Shows(note) && !Shows("The game is saved"));
        Assert.Empty(SaveManager.GetSlotNames());
    }

    [Fact]
    public void Deleting_asks_first_and_leaves_nothing_chosen()
    {
        using var run = WithSlots();
        run.Choose("Ways/Load");
        run.Choose("Panel/Delete");
        Assert.False(Shows("for good"));

        run.Choose("Rows/a");
        run.Choose("Rows/z");
        run.Choose("Panel/Delete");
        run.Press(Key.Escape);
        Assert.Equal(3, Rows.Count);

        run.Choose("Panel/Delete");
        run.Choose("DeleteQuestion/Panel/Answers/Yes");
        Assert.Equal(["a", WaveSlot], SaveManager.GetSlotNames());
        Assert.Equal((2, ""), (Rows.Count, List.SelectedFileName));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_older_slot_brings_its_board_back_unless_Control_is_held(bool holdsControl)
    {
        using var run = WithSlots();
        var outpost = Campaign.Of(Campaign.OutpostScene);
        outpost.Win();
        run.Choose("Ways/Load");
        run.Choose("Rows/z");
        run.Choose("Panel/Do");
        Signals.Set(Key.LeftControl, holdsControl ? 1 : 0);
        run.Choose("LoadQuestion/Panel/Answers/Yes");
        run.UntilBack(() => IsIn("CampaignMenu") && !IsIn("Loading"));
        run.Seconds(2);

        Assert.Equal(holdsControl, outpost.completed);
        Assert.False(Scenes.First<SlotList>().Alive());
    }

    [Theory]
    [InlineData("Save", "New")]
    [InlineData("Load", WaveSlot)]
    public void The_keys_begin_at_the_newest_and_lead_round_the_rows_and_the_buttons(string screen, string first)
    {
        using var run = WithSlots();
        run.Choose($"Ways/{screen}");
        run.Press(Key.PadNorth);
        run.Frames(2);
        List<string> way = [Interface.Selected!.Name];
        foreach (var key in (Key[])[Key.PadDown, Key.PadDown, Key.PadDown, Key.PadRight, Key.PadRight, Key.PadRight, Key.PadUp])
        {
            run.Press(key);
            way.Add(Interface.Selected!.Name);
        }
        Assert.Equal([first, "a", "z", "Delete", "Do", "Back", "Delete", "z"], way);
    }

    /// <summary>It can't write, so this is all that it has.</summary>
    [Fact]
    public void A_controller_sees_the_proposed_name_and_saves_by_it()
    {
        using var run = Campaign.Board();
        run.Grip = Grip.Of(Device.Controller, run);
        run.Choose("Ways/Save");
        run.Choose("Rows/New");
        Assert.Equal(("The valley", false, false), (Field.Label!.Text, Field.Hint!.enabled, Field.Caret!.enabled));
        run.Choose("Naming/Panel/Answers/Yes");
        Assert.Equal(["The valley"], Rows);
    }

    static TestRun WithSlots()
    {
        var run = Campaign.Board();
        foreach (var (age, slot, name) in new[] { (3, "z", "Old"), (2, "a", "Autosave"), (1, WaveSlot, "") })
        {
            _ = SaveManager.SaveGameToSlot(slot, name, isAutosave: slot == "a", pretty: true);
            File.SetLastWriteTimeUtc(SaveManager.GetSlotPath(slot), DateTime.UtcNow.AddHours(-age));
        }
        return run;
    }
}
