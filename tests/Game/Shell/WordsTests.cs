public sealed class WordsTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData(Key.A, "End Turn", "<sprite=\"KeyboardAndMouse\" name=\"Enter\">")]
    [InlineData(Key.PadUp, "End Turn", "<sprite=\"Xbox One\" name=\"PadNorth\">")]
    [InlineData(Key.PadUp, "Select", "<sprite=\"Xbox One\" name=\"PadSouth\">")]
    [InlineData(Key.PadUp, "Use Ability 1", "<sprite=\"Xbox One\" name=\"Kp1\">")]
    [InlineData(Key.A, "Mouse Up", "-")]
    [InlineData(Key.A, "Dance", "action=Dance")]
    public void A_text_shows_what_does_an_action_on_the_last_device(Key last, string action, string shown)
    {
        Templates.Get("shell/Shell")!.Copy();
        run.Press(last);
        var text = $"Press ^&^action={action}^&^.";
        LocaliseUtil.CustomLocalization(ref text);
        Assert.Equal($"Press {shown}.", text);
    }

    [Theory]
    [InlineData(Key.A, "Rest the mouse on any")]
    [InlineData(Key.PadUp, "Point at any")]
    public void A_lesson_speaks_of_the_device_in_hand(Key last, string said)
    {
        Templates.Get("shell/Shell")!.Copy();
        run.Press(last);
        run.Frames(1);
        Assert.Contains(said, LocaliseUtil.LabelText("lessons/first/evolve"));
        Assert.Equal(last == Key.A, LocaliseUtil.LabelText("lessons/first/hide").Contains("Shift"));
    }

    [Fact]
    public void A_panel_is_filled_with_terms_and_with_plain_texts_and_shows_their_keys()
    {
        Templates.Get("shell/Shell")!.Copy();
        var panel = new SceneObject("Panel");
        var (title, hint) = (new SceneObject("Title", panel).Add<Label>(), new SceneObject("Hint", panel).Add<Label>());
        panel.Add<GenericUI>().uiConfig =
        [
            new() { elementName = "Title", elementText = "menus/ok" },
            new() { elementName = "Nowhere", elementText = "Lost" },
            new() { elementName = "Hint", elementText = "Hold ^&^action=End Turn^&^" },
        ];
        run.Frames(2);
        Assert.Equal(("OK", "Hold <sprite=\"KeyboardAndMouse\" name=\"Enter\">"), (title.Text, hint.Text));
    }

    [Fact]
    public void A_row_of_glyphs_and_a_label_follow_the_device_in_hand()
    {
        Templates.Get("shell/Shell")!.Copy();
        var label = new SceneObject("Prompt").Add<Label>();
        label.Object.Add<Localize>();
        label.Object.Add<InputLocalise>().inputText = [new() { type = Device.Controller, term = "ZORV/menus/ok" }];
        var glyphs = label.Object.Add<BindingGlyphUI>();
        (glyphs.actionName, glyphs.targetRect) = ("Select", (RectTransform)label.Transform);
        run.Frames(2);
        Assert.Equal(("", "MouseLeft (Sprite)"), (label.Text, Assert.Single(label.AllBelow<Picture>()).Name));

        run.Press(Key.PadUp);
        Assert.Equal(("OK", "PadSouth (Sprite)"), (label.Text, Assert.Single(label.AllBelow<Picture>()).Name));
    }

    /// <summary>The first battle says how keys and controllers click.</summary>
    [Fact]
    public void Only_the_first_battle_and_words_for_the_mouse_alone_speak_of_clicks() =>
        Assert.DoesNotContain(Content.In(Terms.Folder).SelectMany(file => Content.Get<Terms>(file).Texts),
            text => text.Value.Contains("click", StringComparison.OrdinalIgnoreCase)
                && !text.Key.StartsWith("lessons/first/", StringComparison.Ordinal) && !LocaliseUtil.HasTerm(text.Key + "/controller"));

    [Theory]
    [InlineData("Controller")]
    [InlineData("Wireless Controller")]
    public void Every_control_has_a_picture(string device) =>
        Assert.DoesNotContain(Enum.GetValues<Key>(), key => key is not (Key.None or Key.Finger)
            && (InputGlyph.GetGlyph(device, $"{key}") is null
                || key >= Key.PadSouth && SpriteSet.Find(InputGlyph.GetGlyphDeviceFolderName(device), $"{key}") is null));

    [Theory]
    [InlineData("Sony Interactive Entertainment Wireless Controller", "Cross")]
    [InlineData("DualSense Wireless Controller", "Cross")]
    [InlineData("PS4 Controller", "Cross")]
    [InlineData("Wireless Controller", "Cross")]
    [InlineData("Xbox Wireless Controller", "A")]
    [InlineData("XInput Gamepad (PlayStation 4)", "A")]
    public void A_controller_is_known_by_the_name_that_its_system_gives_it(string device, string button) =>
        Assert.Equal(button == "Cross", InputGlyph.GetGlyph(device, "PadSouth") == Content.Get<Sprite>("pictures/glyphs/Cross"));

    [Fact]
    public void A_second_language_is_chosen_kept_and_falls_back_to_English()
    {
        var (shipped, folder) = (Content.Folder, Directory.CreateTempSubdirectory());
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory("terms/English").FullName, "All.yaml"),
            "yes: Yes\nnever: Never");
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory("terms/Korean").FullName, "All.yaml"),
            "language/code: ko\nyes: Ne");
        var label = new SceneObject("Label").Add<Label>();
        try
        {
            Content.Folder = folder.FullName;
            label.Object.Add<Localize>().Term = "ZORV/yes";
            Assert.Equal("Yes", label.Text);
            LocaliseUtil.SetLanguageFromCode("ko");
            Assert.Equal("<voffset=0.3em>Ne</voffset>", label.Text);
            Assert.Equal(("Never", "", "Korean"), (LocaliseUtil.GetTerm("never"), LocaliseUtil.GetTerm("other"),
                LocaliseUtil.Choice.Value));
        }
        finally
        {
            Content.Folder = shipped;
            folder.Delete(recursive: true);
        }
    }

    [Theory]
    [InlineData("props/Gate.yaml:1:32", "components: [Localize: { term: gate/opne }]")]
    [InlineData("props/Gate.yaml:1:98",
        "components: [Localize, GameStartTrigger: { onTriggered: [{ target: /, call: Localize.Term, with: gate/opne }] }]")]
    [InlineData("movies/Gate.yaml:2:16", "shots:\n  - { caption: gate/opne }")]
    [InlineData("dialogue/Gate.xml:3:1",
        "<all><pool category='Gate'><variation>\n<line delay='1'>gate/open</line>\n<line delay='1'>gate/opne</line></variation></pool></all>")]
    public void A_term_that_nobody_has_written_is_told_by_the_check(string place, string text)
    {
        using var content = new TestContent((place.Split(':')[0], text), ("terms/English/All", "gate/open: Open\ngate/shut: Shut"));

        Content.Check();

        Assert.Equal($"content/{place}: no term 'gate/opne'; nearest: gate/open", Assert.Single(Content.Problems));
        run.TakeErrors();
    }

    [Fact]
    public void Runs_of_characters_are_wrapped()
    {
        Assert.Equal("ab<size=80%>12</size>", LocaliseUtil.ForceFontSize("ab12", 80, "0123456789"));
        Assert.Equal("[a] [bc]", LocaliseUtil.ApplyRichText("a bc", "[", "]", " "));
        Assert.Equal("FF000080", HexConverter.ColorToHex(HexConverter.HexToColor("ff000080")));
    }

    [Fact]
    public void A_long_text_is_typed_as_fast_on_a_slow_machine()
    {
        var (usual, writer) = (TestRun.FrameTime, new SceneObject("Label").Add<Label>().Object.Add<TypeWriterEffect>());
        TestRun.FrameTime = 0.25f;
        writer.InitializeEffectWithText(string.Join(' ', Enumerable.Repeat("word", 40)));
        run.Seconds(40 * writer.wordDelay + 0.5f);
        TestRun.FrameTime = usual;
        Assert.True(writer.textComplete);
    }

    [Theory]
    [InlineData("One, two.", true, new[] { "One, ", "One, two." }, 1.5f)]
    [InlineData("Go <b>now</b>", true, new[] { "Go ", "Go now" }, 0.15f)]
    [InlineData("a<b", false, new[] { "a", "a<", "a<b" }, 0.225f)]
    [InlineData("<sprite name=\"ap\"> left", true, new[] { "  ", "  left" }, 0.15f)]
    public void The_typewriter_releases_whole_words_also_in_a_paused_game(string text, bool byWords, string[] steps,
        float seconds)
    {
        var label = new SceneObject("Label").Add<Label>();
        var writer = label.Object.Add<TypeWriterEffect>();
        (writer.wordByWordMode, Time.Scale) = (byWords, 0);
        var start = Time.RealNow;
        writer.InitializeEffectWithText(text);
        List<string> seen = [];
        run.Until(() =>
        {
            var letters = RichText.Read(label.Text, new(16, false), 1000);
            seen.Add(string.Concat(letters.Select(letter => letter.Character)));
            Assert.True(letters[^1].Style.Alpha < 1);
            return writer.textComplete;
        });
        Assert.Equal(steps, seen.Distinct());
        Assert.Equal(seconds, Time.RealNow - start, tolerance: 0.05);
        run.Seconds(1);
        Assert.Equal(text, label.Text);
    }
}
