using Brisko.Widget;
using static Menus;

public sealed class HubTests : IDisposable
{
    readonly TestRun run = Hub();

    static WidgetManager Stack => WidgetManager.Instance!;
    static PlayerActions Actions => PlayerBindings.Instance.playerActions;

    public void Dispose() => run.Dispose();

    [Fact]
    public void Escape_acts_once_however_long_it_is_held()
    {
        foreach (var screens in (int[])[1, 0, 1])
        {
            Signals.Press(Key.Escape);
            run.Frames(20);
            Signals.Release(Key.Escape);
            run.Frames(2);
            Assert.Equal(screens, Stack.TotalCount);
        }
    }

    [Fact]
    public void Keys_alone_open_screens_and_come_back_to_where_they_were()
    {
        Press(Key.Down);
        Assert.Equal("Open", Interface.Selected.OrNone()?.Name);
        Press(Key.Right, Key.Up);
        var mail = Interface.Selected!;
        Press(Key.Enter);
        Assert.Equal(1, Stack.TotalCount);
        Press(Key.Escape);
        Assert.Equal((0, mail), (Stack.TotalCount, Interface.Selected));

        // A hint's button goes when it is pressed.
        Interface.Select(null);
        Press(Key.Down);
        Assert.Same(mail, Interface.Selected);

        Scenes.First<HubHUD>()!.sideMenuBtn!.Select();
        Press(Key.Enter, Key.Down);
        Assert.Equal("Quit", Interface.Selected.OrNone()?.Name);
        Press(Key.Escape);
        Assert.Equal((0, "More"), (Stack.TotalCount, Interface.Selected.OrNone()?.Name));

        void Press(params Key[] keys)
        {
            foreach (var key in keys)
            {
                run.Press(key);
                run.Seconds(0.7f);
            }
        }
    }

    [Theory]
    [InlineData("Ways/Mail")]
    [InlineData("Ways/Friends")]
    [InlineData("Ways/Leaderboard")]
    public void A_screens_cross_closes_it_as_soon_as_it_is_seen(string way)
    {
        run.Click(Named(way));
        run.Seconds(0.25f);
        run.Click(Named("Panel/Close"));
        run.Seconds(0.6f);
        Assert.Equal(0, Stack.TotalCount);
    }

    /// <summary>It would lie on what he reads, and light up what he hasn't chosen.</summary>
    [Fact]
    public void The_pointer_goes_when_a_player_steps_on_by_keys_and_comes_back_when_it_is_moved()
    {
        var (cursor, mail) = (TarnwickCursor.Instance!.cursorImage!, Named("Ways/Mail"));
        var hovered = 0;
        var trigger = mail.Object.Add<TarnwickEventTrigger>();
        trigger.onPointerEnterUnselected.Add(() => hovered++);
        trigger.onPointerExitUnselected.Add(() => hovered--);
        run.Point(Hand.MiddleOf(mail));
        Assert.Equal((true, 1), (cursor.enabled, hovered));

        run.Press(Key.Down);
        run.Frames(3);
        Assert.Equal((false, 0), (cursor.enabled, hovered));
        run.Hold(Key.J, 0.05f);
        run.Frames(3);
        Assert.Equal((true, 1), (cursor.enabled, hovered));
        run.Press(Key.Left);
        run.Frames(3);
        Assert.Equal((false, 0), (cursor.enabled, hovered));
        run.Point(Hand.MiddleOf(mail) + Vector2.One);
        run.Frames(3);
        Assert.Equal((true, 1), (cursor.enabled, hovered));
    }

    [Fact]
    public void A_frame_lies_around_what_the_keys_have_come_to_and_goes_with_the_mouse()
    {
        Push(WidgetName.OPTION);
        var frame = Scenes.First<ChosenFrame>()!.Get<Picture>()!;
        foreach (var row in (string[])["Tabs/Keys", "Music/Slider"])
        {
            Named(row).Select();
            run.Press(Key.LeftShift);
            Assert.Equal((true, Hand.MiddleOf(Named(row))), (frame.enabled, Hand.MiddleOf(frame)));
            Assert.True(frame.Rect.Size.X > Named(row).Rect.Size.X);
        }
        run.Press(Key.MouseMiddle);
        Assert.False(frame.enabled);
    }

    [Fact]
    public void A_kept_screen_that_is_pushed_while_it_leaves_stays_and_any_other_goes_with_its_pop()
    {
        var options = Push(WidgetName.OPTION);
        Stack.Pop();
        Assert.Same(options, Push(WidgetName.OPTION));
        Assert.True(options.Object.Active && options.CanvasGroup!.Alpha == 1);

        var popup = Push(WidgetName.FEEDBACK);
        Assert.False(options.Object.Active);
        Stack.Pop(WidgetName.FEEDBACK);
        run.Seconds(1);
        Assert.False(popup.Alive());
        Assert.True(options.Object.Active && options.CanvasGroup!.Interactable);
    }

    [Fact]
    public void A_push_that_fails_gives_the_screen_below_back()
    {
        var options = Push(WidgetName.OPTION);
        Stack.Push(WidgetName.CHARACTER_SELECTION);
        run.Seconds(1);
        Assert.Contains("CHARACTER_SELECTION", Assert.Single(run.TakeErrors()));
        Assert.True(options.Object.Active && options.CanvasGroup.OrNone() is { Alpha: 1, Interactable: true });
    }

    [Fact]
    public void A_screen_that_is_uncovered_while_it_still_comes_reaches_its_full_size()
    {
        var options = Push(WidgetName.OPTION);
        options.Tweens = new() { IsScale = true, sScale = new() { Time = 1, To = Vector3.One } };
        options.Hide(false, false, true);
        options.Show(true);
        Stack.Push(WidgetName.FEEDBACK, lastActive: true);
        run.Frames(5);
        Stack.Pop(isPlayShowTween: false);
        run.Seconds(1.1f);
        Assert.Equal(1, options.Transform.LocalScale.X, tolerance: 0.001f);
    }

    [Fact]
    public void Two_lost_connections_show_one_popup_that_only_the_connection_closes()
    {
        NetworkManager.OnConnectionInterrupted.Raise("Check");
        NetworkManager.OnConnectionInterrupted.Raise("Check");
        run.Seconds(3);
        run.Press(Key.Escape);
        Assert.Equal(1, Stack.TotalCount);
        Assert.True(Shows("Check") && !Shows("OK"));
        NetworkManager.OnConnectionRestored.Raise();
        Assert.Equal(0, Stack.TotalCount);
    }

    [Fact]
    public void A_notification_goes_by_itself()
    {
        ((FeedbackView)Push(WidgetName.NOTIFICATION)).ShowMessage("Done", isNotification: true);
        run.Seconds(1.9f);
        Assert.Equal(1, Stack.TotalCount);
        run.Seconds(0.2f);
        Assert.Equal(0, Stack.TotalCount);
    }

    [Fact]
    public void A_counter_follows_the_wallet_until_it_is_gone()
    {
        run.Seconds(1);
        var counter = Scenes.First<ZORV_HORDE.View.MutagenAvailable>()!;
        var (label, wallet) = (counter.text!, PlayerState.Instance.Mutagen.data);
        wallet.Value = 7;
        counter.DestroyNow();
        wallet.Value = 8;
        Assert.Equal("7", label.Text);
    }

    [Fact]
    public void Levels_locks_and_the_open_prompt_are_written_anew_with_the_language()
    {
        var buildings = Scenes.First<UI.MainMenu.BuildingWidget>()!;
        run.Until(() => Scenes.First<TypeWriterEffect>().OrNone()?.textComplete == true);
        run.Seconds(1);
        Label[] labels = [buildings.playerInfo!.currentAccountLevel!, buildings.hive!.unlockRequirementText!,
            Scenes.First<TypeWriterEffect>()!.Get<Label>()!];
        var texts = Array.ConvertAll(labels, label => label.Text);
        Assert.DoesNotContain("", texts);
        Array.ForEach(labels, label => label.Text = "as it was in another language");
        LocaliseUtil.Relocalise();
        run.Until(() => texts.SequenceEqual(labels.Select(label => label.Text)));
    }

    [Fact]
    public void The_side_menu_ends_a_slide_before_it_turns_round()
    {
        var menu = Scenes.First<SideMenuView>(inactive: true)!;
        run.Choose("More", seconds: 0.1f);
        run.Choose("More", seconds: 0);
        run.Until(() => menu.sideMenuPanel.Place.X < 1, seconds: 0.5f);
        run.Until(() => !menu.Object.Active, seconds: 0.8f);
    }

    [Theory]
    [InlineData("Master", AudioSettings.AudioVolume.Master)]
    [InlineData("Music", AudioSettings.AudioVolume.Music)]
    [InlineData("Effects", AudioSettings.AudioVolume.SFX)]
    [InlineData("Menus", AudioSettings.AudioVolume.UI)]
    public void Each_slider_keeps_its_own_volume_by_mouse_and_by_controller(string row, AudioSettings.AudioVolume volume)
    {
        var before = Enum.GetValues<AudioSettings.AudioVolume>().ToDictionary(one => one, AudioSettings.GetVolume);
        Push(WidgetName.OPTION);
        run.Choose($"{row}/Slider");
        Array.ForEach([Key.RightBumper, Key.RightBumper, Key.LeftBumper], run.Press);
        run.Choose("Mute");
        Assert.True(AudioSettings.GetMuteState());
        Assert.Equal(60, new Preference<float>($"Audio/RTPC_{volume}Volume", 0).Value, tolerance: 1);
        Assert.All(before.Keys.Except([volume]), other => Assert.Equal(before[other], AudioSettings.GetVolume(other)));
    }

    [Theory]
    [InlineData(Key.T, Key.T)]
    [InlineData(Key.X, Key.X)]
    [InlineData(Key.W, Key.Enter, "View forward")]
    [InlineData(Key.J, Key.Enter, "Pointer left")]
    [InlineData(Key.Escape, Key.Enter)]
    [InlineData(Key.PadWest, Key.Enter)]
    [InlineData(Key.MouseMiddle, Key.Enter)]
    public void Only_a_free_key_takes_the_place_of_a_key_and_any_other_is_said_to_belong_to_its_action(
        Key pressed, Key bound, string owner = "")
    {
        Push(WidgetName.OPTION);
        run.Choose("Tabs/Keys");
        run.Choose("End Turn/First/Button");
        Assert.True(Shows("Press a key"));
        run.Press(pressed);
        run.Frames(4);

        Assert.Equal(bound, Actions.endTurn.Bindings[0].Key);
        var taker = Scenes.All<KeybindUI>().Find(row => row.actionName == "End Turn")!.Below<KeybindUIElement>()!.taker!;
        Assert.Equal(owner, taker.Object.Active ? taker.Text : "");
        Assert.Equal(WidgetName.OPTION, Stack.ActiveWidgetId);
        Interface.Select(null);
        Signals.Press(bound);
        run.Frames(1);
        Assert.True(Actions.endTurn.Pressed);
    }

    [Fact]
    public void Whatever_a_key_or_button_does_in_battle_can_be_bound()
    {
        Push(WidgetName.OPTION);
        run.Choose("Tabs/Keys");
        // The mouse selects and commands, and nothing is let go of by a key.
        var unkeyed = new[] { "Select", "Issue Command", "Deselect" };
        string[] pointer = ["Cursor Up", "Cursor Down", "Cursor Left", "Cursor Right"];
        Assert.Equal(new PlayerActions().All.Where(action => !action.IsSystem).Select(action => action.Name).Except(unkeyed)
            .Concat(pointer).Order(), Scenes.All<KeybindUI>().Select(row => row.actionName).Order());
    }

    [Fact]
    public void The_keys_page_shows_the_buttons_of_a_controller_that_is_plugged_in_meanwhile()
    {
        Push(WidgetName.OPTION);
        run.Choose("Tabs/Keys");
        var slot = Scenes.All<KeybindUIElement>().First(slot => slot.Binding is { Key: Key.PadSouth });
        Input.ControllerName = "DualSense Wireless Controller";
        run.Frames(1);
        Assert.Contains(slot.AllBelow<Picture>(), picture => picture.Sprite == Content.Get<Sprite>("pictures/glyphs/Cross"));
    }

    [Fact]
    public void The_keys_page_shows_what_stands_on_a_key_when_the_player_turns_to_another_language()
    {
        Push(WidgetName.OPTION);
        run.Choose("Tabs/Keys");
        var slot = Scenes.All<KeybindUI>().First(row => row.actionName == "Pan Up").Below<KeybindUIElement>()!;
        Actions.panUp.Bindings[0] = Key.Semicolon;
        KeyNames.Hear("abcdefghijklmnopqrstuvwxzy,.ß\0-#öä\0ü+");
        run.Frames(1);
        var sign = InputGlyph.GetGlyph(InputGlyph.Keyboard, "Ö");
        Assert.NotNull(sign);
        Assert.Contains(slot.AllBelow<Picture>(), picture => picture.Sprite == sign);
    }

    [Fact]
    public void The_press_that_begins_the_listening_is_not_taken_for_the_answer()
    {
        Push(WidgetName.OPTION);
        run.Choose("Tabs/Keys");
        var slot = Scenes.All<KeybindUI>().First(row => row.actionName == "Pan Up").Below<KeybindUIElement>()!;
        slot.Below<Button>()!.Select();
        run.Press(Key.Enter);
        run.Frames(5);
        Assert.True(slot.waitingForKeybind);
        Stack.Pop();
        run.Seconds(1);
        Assert.False(Input.IsCaptured);
    }

    Widget Push(WidgetName id)
    {
        Stack.Push(id);
        run.Seconds(0.5f);
        return Stack.GetWidget(id)!;
    }
}
