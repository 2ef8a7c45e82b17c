using static Script;

public sealed class InputTriggerTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData(InputTrigger.KeyUpDown.OnDown, 1)]
    [InlineData(InputTrigger.KeyUpDown.OnUp, 1)]
    [InlineData(InputTrigger.KeyUpDown.Pressed, 3)]
    [InlineData(InputTrigger.KeyUpDown.Released, 5)]
    public void A_key_held_for_three_frames_of_eight_counts_as_a_moment_or_a_state(InputTrigger.KeyUpDown when, int expected)
    {
        var times = Make<InputTrigger>(it =>
            (it.buttons, it.keyUpDown, it.repeatingTrigger) = ([Key.G], when, true)).onTriggered.Counted();

        Signals.Press(Key.G);
        run.Frames(3);
        Signals.Release(Key.G);
        run.Frames(5);

        Assert.Equal(expected, times());
    }

    [Fact]
    public void The_wheel_is_heard_unless_the_battle_is_paused()
    {
        new SceneObject("Clock").Add<TimeManager>().Pause();
        AxisTrigger[] triggers = [Make<AxisTrigger>(), Make<AxisTrigger>(it => it.allowTriggerDuringPause = true),
            Make<AxisTrigger>(it => (it.allowTriggerDuringPause, it.axes) = (true, ["Rudder"]))];
        run.Frames(2);
        Assert.False(triggers[1].triggered);

        run.Press(Key.WheelUp);

        Assert.Equal([false, true, false], triggers.Select(trigger => trigger.triggered));
    }

    [Fact]
    public void A_control_is_found_by_its_key_in_the_frame_of_its_creation_and_heard_once()
    {
        var button = Make<Button>(it => it.Object.Add<TutButton>().tutKey = TutButtonNames.HUD_ENDTURN);
        var byKey = Make<UIButtonTrigger>(it =>
            (it.button, it.repeatingTrigger) = (TutButtonNames.HUD_ENDTURN, true)).onTriggered.Counted();
        var direct = Make<PointerDownTrigger>(it => (it.selectable, it.repeatingTrigger) = (button, true)).onTriggered.Counted();

        button.Click();
        button.Click();

        Assert.Equal((1, 2), (byKey(), direct()));
    }

    [Fact]
    public void The_registry_follows_a_control_to_its_new_key_and_passes_over_the_destroyed()
    {
        var registry = TutorialUIElementsManager.Instance;
        var button = Make<Button>(it => it.Object.Add<TutButton>().tutKey = TutButtonNames.HUD_ENTITYABILITY);
        registry.AddElement(TutorialUIRef.HUD, button);

        button.Get<TutButton>()!.UpdateTutKey(TutButtonNames.HUD_ENTITYABILITY_OVERWATCH);
        Assert.Null(registry.GetUIElement(TutButtonNames.HUD_ENTITYABILITY));
        Assert.Equal(button, registry.GetUIElement(TutButtonNames.HUD_ENTITYABILITY_OVERWATCH));
        Assert.Equal([button], registry.GetElements(TutorialUIRef.HUD));
        button.Object.DestroyNow();

        Assert.Empty(registry.GetElements(TutorialUIRef.HUD));
    }

    [Fact]
    public void Lessons_hear_of_their_own_object_and_side_and_leave_the_hub_with_their_level()
    {
        var (guard, other) = (Make<TutObject>(), new SceneObject("Other"));
        var level = new SceneObject("Level");
        TutorialManager.Instance.updateCurrentStep(Make<TutorialStep>(it => it.selectable = guard));
        Trigger[] triggers =
        [
            Make<OnTutSelectableKilled>(parent: level), Make<TutObjectSelectedTrigger>(parent: level),
            Make<KillEnemyTrigger>(it => it.selectable = guard.Object, level),
            Make<EnemyHoverTrigger>(it => it.selectable = guard.Object, level),
            Make<EndTurnTrigger>(it => it._type = TurnManager.TurnType.Alien, level),
        ];
        run.Frames(1);

        foreach (var (thing, turn) in new[] { (other, TurnManager.TurnType.Human), (guard.Object, TurnManager.TurnType.Alien) })
        {
            TutorialEvents.onKill.Raise(thing);
            TutorialEvents.onTutObjectSelected.Raise(thing);
            TutorialEvents.onHover.Raise(thing);
            TutorialEvents.onEndTurn.Raise(turn);
            Assert.All(triggers, trigger => Assert.Equal(thing != other, trigger.triggered));
        }
        level.DestroyNow();

        Assert.Equal((false, false, false), (TutorialEvents.onKill.HasListeners, TutorialEvents.onTutObjectSelected.HasListeners,
            TutorialEvents.onHover.HasListeners));
        Assert.True(Make<TutorialStepCountTrigger>(it => it.triggerAfterSteps = 1).triggered);
        Assert.False(Make<TutorialStepCountTrigger>(it => it.triggerAfterSteps = 2).triggered);
    }

    [Fact]
    public void Each_tap_runs_the_next_list_while_taps_count()
    {
        var lesson = Make<OnClickTutTrigger>(it => it.onTutClickedEventList = [new(), new()]);
        var lists = lesson.onTutClickedEventList.ConvertAll(tap => tap.onTap.Counted());

        foreach (var counts in new[] { true, false })
        {
            lesson.AllowClickTrigger(counts);
            lesson.TriggerEvent(null);
        }
        Assert.Equal((1, 0), (lists[0](), lists[1]()));
        lesson.AllowClickTrigger(true);
        lesson.TriggerEvent(null);
        lesson.TriggerEvent(null);

        Assert.Equal((1, 1), (lists[0](), lists[1]()));
    }

    [Fact]
    public void A_selection_is_matched_by_object_or_name_or_not_at_all()
    {
        var (vent, locker) = (new SceneObject("Vent"), new SceneObject("Locker"));
        Trigger[] triggers =
        [
            Make<SceneObjectSelectedTrigger>(), Make<SceneObjectSelectedTrigger>(it => it.selectable = vent),
            Make<SceneObjectSelectedTrigger>(it => it.name = "Vent"), Make<SceneObjectNameTrigger>(it => it.selectable = "Vent"),
        ];

        foreach (var (selected, expected) in new (SceneObject?, int)[] { (null, 0), (locker, 1), (vent, 4) })
        {
            Bus.onSelect.Raise(selected);
            Assert.Equal(expected, triggers.Count(trigger => trigger.triggered));
        }
    }

    [Theory]
    [InlineData(6, false, "Usual")]
    [InlineData(10, true, "Boss")]
    [InlineData(11, true, null)]
    [InlineData(10, false, null)]
    public void Waves_change_the_music_and_are_counted_from_one(int number, bool hasBoss, string? expected)
    {
        var music = Make<BackgroundMusicManager>();
        Make<WaveAudioTrigger>(it => (it.audio, it.audiosList) =
            (Make<LevelAudio>(),
                [.. "Usual - - Boss".Split(' ').Select(name => Make<AudioLibrary>(piece => piece.name = name))]));
        var tenth = Make<WaveCheckTrigger>(it => it.value = 10);

        Bus.onWaveSpawn.Raise(new() { currentWaveNumber = number - 1, flag = hasBoss ? Wave.WaveFlag.HasBoss : 0 });

        Assert.Equal((expected, number == 10), (music.CurrentSong.OrNone()?.name, tenth.triggered));
    }
}
