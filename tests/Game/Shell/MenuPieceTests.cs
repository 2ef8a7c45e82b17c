using QUON.Utils;

public sealed class MenuPieceTests : IDisposable
{
    readonly TestRun run = new("MainMenu");

    public void Dispose() => run.Dispose();

    static T Make<T>(SceneObject? on = null) where T : Component, new() => (on.OrNone() ?? new SceneObject(typeof(T).Name)).Add<T>();
    static Button Way(string name) => Scenes.All<Button>().First(way => way.Name == name);

    sealed class Delivery : IContentDelivery
    {
        public readonly TaskCompletionSource Second = new();

        public Task<long> GetDownloadSize(string label) => Task.FromResult(3L << 20);

        public Task Download(string label, Action<float> report)
        {
            report(0.5f);
            return label == "first" ? Task.CompletedTask : Second.Task;
        }
    }

    [Fact]
    public void A_download_counts_its_megabytes_and_ends_after_the_last_group()
    {
        var (download, delivery) = (Make<AddressableInitialize>(), new Delivery());
        (download.labelsToLoad, download.Delivery, download.richTextLabel) = (["first", "second"], delivery, Make<Label>());
        var ends = download.OnDownloadComplete.Counted();
        run.Frames(3);
        Assert.Equal(("04.50 MB / 06.00 MB", 0), (download.richTextLabel.Text, ends()));
        delivery.Second.SetResult();
        run.Until(() => ends() == 1);
    }

    [Theory]
    [InlineData("", 1, 1)]
    [InlineData("movies", 1, 1)]
    [InlineData("nothing", 0, 0)]
    public void What_is_local_needs_no_download_and_what_is_missing_never_ends(string label, float share, int ended)
    {
        var download = Make<AddressableInitialize>();
        (download.labelsToLoad, download.loadingBar) = (label == "" ? [] : [label], Make<LoadingBar>());
        var ends = download.OnDownloadComplete.Counted();
        run.Frames(5);
        Assert.Equal((share, ended, 1 - ended), (download.loadingBar.target, ends(), run.TakeErrors().Count));
    }

    [Fact]
    public void Views_show_what_their_keys_name_and_a_wrong_key_changes_nothing()
    {
        string[] keys = ["ZORV/Icons/ap.png", "pictures/none", "pictures/Ring"];
        var list = Make<AssetSpriteListLoader>();
        list.assetSprites = [.. keys
            .Select(key => new AssetSprite { image = Make<Picture>(), assetReference = key })];
        var pair = Make<TestDownlaod>();
        (pair.assetReference1, pair.assetReference2) = ("props/none", "interface/Panel");
        list.LoadNextSprite();
        run.Frames(4);
        Assert.Equal([true, false, true], list.assetSprites.Select(entry => entry.image!.Sprite is not null));
        Assert.Equal("Panel(Clone)", Assert.Single(pair.Object.Children).Name);
        Assert.Single(run.TakeErrors());
    }

    [Fact]
    public void A_movie_that_is_released_before_it_has_come_does_not_play()
    {
        var player = Make<MoviePlayer>();
        var loader = Make<AssetVideoLoader>(player.Object);
        loader.videoKey = "movies/Pulse";
        loader.Execute();
        loader.Release();
        run.Frames(3);
        Assert.False(player.IsPlaying);
        loader.Execute();
        run.Until(() => player.IsPlaying);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(3440, 1440)]
    [InlineData(1080, 1920)]
    public void A_movie_fills_the_width_or_the_height_of_the_screen(int width, int height)
    {
        run.Resize(width, height);
        var player = Templates.Get("screens/campaign/Movie")!.Copy(Make<Canvas>().Object).Get<MoviePlayer>()!;
        player.movie = Content.Get<Movie>("movies/Intro");
        player.Play();
        run.Frames(2);
        var (low, high) = FreePlace.Of(player.window!);
        Assert.Equal(1, MathF.Max((high.X - low.X) / width, (high.Y - low.Y) / height), 0.001f);
    }

    [Theory]
    [InlineData(MovieLoop.NoLoop, "1 -")]
    [InlineData(MovieLoop.LoopCurrent, "0 0")]
    [InlineData(MovieLoop.LoopLast, "1 1")]
    [InlineData(MovieLoop.LoopAll, "1 0")]
    public void A_play_list_goes_on_by_its_rule_and_gives_the_display_back(MovieLoop rule, string order)
    {
        var video = Make<VideoPlayer>(Make<MoviePlayer>().Object);
        (video.movieLoopParam, video.movieMaterialsList) = (rule, [new([new() { seconds = 1 }]), new([new() { seconds = 1 }])]);
        video.PlayMovie();
        run.Seconds(0.5f);
        Assert.True(video.moviePlaying && !Screen.IsSynchronised);
        Assert.Equal(order, $"{Next()} {Next()}");
        run.Seconds(1.1f);
        Assert.True(!video.moviePlaying && Screen.IsSynchronised);

        string Next()
        {
            video.NextMovie();
            return video.moviePlaying ? $"{video.currentIndex}" : "-";
        }
    }

    [Fact]
    public void A_paused_movie_waits_and_a_skipped_one_ends_with_its_sound()
    {
        var sound = Make<CutsceneAudio>(Make<MoviePlayer>().Object);
        (sound.audLib = Make<AudioLibrary>()).clips = [Content.Get<AudioClip>("sounds/music/Menu")];
        var video = Make<VideoPlayer>(sound.Object);
        video.movieMaterialsList = [new([new() { seconds = 1 }])];
        video.PlayMovie();
        video.PauseMovie();
        run.Seconds(2);
        Assert.True(video.moviePlaying && sound.audiosource!.Playing);
        video.SkipMovie();
        run.Frames(2);
        Assert.False(video.moviePlaying || sound.audiosource.OrNone() is { Playing: true });
    }

    [Fact]
    public void A_group_fades_in_a_halted_game_and_the_later_call_decides()
    {
        var fader = Make<FadeCanvasGroup>();
        (fader.canvasGroup, Time.Scale) = (Make<CanvasGroup>(), 0);
        var (ins, outs) = (fader.onFadeIn.Counted(), fader.onFadeOut.Counted());
        fader.FadeOut();
        run.Seconds(0.5f);
        Assert.Equal(0.5, fader.canvasGroup.Alpha, 0.05);
        fader.FadeIn();
        run.Seconds(1);
        Assert.Equal((1, 1, 0), (fader.canvasGroup.Alpha, ins(), outs()));
    }

    [Fact]
    public void Only_a_controller_is_given_the_first_control_that_is_shown()
    {
        run.Frames(2);
        Scenes.First<FirstChoice>()!.enabled = false;
        var (hidden, shown) = (Way("New"), Way("Credits"));
        hidden.Object.SetActive(false);
        var help = Make<DefaultSelectedUI>();
        help.defaultSelectedObjects = [hidden, shown];
        help.SetDefaultSelection();
        run.Frames(3);
        Assert.False(Interface.Selected.Alive());

        run.Press(Key.PadNorth);
        run.Frames(3);
        Assert.Equal(shown.Object, Interface.Selected);
        Assert.Equal(1, shown.Below<Label>()!.Colour.A);
    }

    [Fact]
    public void The_question_about_a_key_names_both_actions()
    {
        var message = Make<UnbindingMessageGlyphs>();
        (UnbindingMessageGlyphs.newBindAction, UnbindingMessageGlyphs.duplicateBindAction) =
            (PlayerBindings.GetAction("Pan Up"), PlayerBindings.GetAction("End Turn"));
        (message.text = Make<Label>()).Text = "&^&NEW_ACTION_NAME&^& takes it from &^&UNBIND_ACTION_NAME&^&&^& NEW_ACTION_NAME &^&BINDING_GLYPH";
        message.UpdateText();
        Assert.StartsWith("Pan Up takes it from End Turn NEW_ACTION_NAME <", message.text.Text);
    }

    [Fact]
    public void A_dropdown_tells_its_choice_and_is_closed_when_its_page_comes_back()
    {
        var dropdown = Make<Dropdown>();
        var help = Way("Help");
        (dropdown.Choices, dropdown.Caption) = (help.Object.Parent, Make<Label>());
        Make<CloseDropdownOnEnable>(dropdown.Object);
        run.Frames(2);
        dropdown.OnPointerClick();
        help.Click();
        Assert.Equal(("How to play", false), (dropdown.Caption.Text, dropdown.IsOpen));

        dropdown.OnPointerClick();
        dropdown.Object.SetActive(false);
        dropdown.Object.SetActive(true);
        Assert.False(dropdown.IsOpen);
    }
}
