using Tarnwick;

/// <summary>
/// A new player who does what the lesson shows him, with whatever he has in hand. He knows no step: he sees the sign that leads
/// on, the hand and the mark, as anybody does.
/// </summary>
sealed class Pupil(TestRun run, Device device = Device.Mouse)
{
    readonly Grip grip = Grip.Of(device, run);

    static BattleTutorial Lesson => BattleTutorial.Instance!;

    /// <summary>None between two steps, and outside the first battle.</summary>
    public static string? Step => Scenes.First<LessonSteps>().OrNone()?.Current.OrNone()?.Name;

    /// <summary>From the start to the hub.</summary>
    public void SignIn()
    {
        run.Reach("GameState");
        run.UntilBack(() => Scenes.All<Button>().Exists(button => button.OrNone() is { Name: "Guest", IsUsable: true }));
        Choose("Guest");
        run.Reach(LoadLevel.MenuScene);
        run.UntilBack(() => !InitialisationManager.initialising);
        run.Seconds(1);
    }

    /// <summary>From the hub.</summary>
    public void StartBattle()
    {
        Choose("Battle/Open");
        run.UntilBack(() => Scenes.First<BattleView>().Alive());
        run.Seconds(1);
        Choose("Saved/New");
        run.ReachBattle();
    }

    public void FinishBattle()
    {
        FollowUntil(() => PlayerState.Instance.isTutorialComplete);
        run.Reach(LoadLevel.MenuScene);
    }

    public void FollowUntil(Func<bool> isThere)
    {
        for (var deeds = 0; deeds < 1500 && !isThere(); deeds++)
            Follow();
        Assert.True(isThere(), $"The lesson doesn't go on from {Step ?? "between two steps"}.");
    }

    /// <summary>One thing, or a moment's wait.</summary>
    public void Follow()
    {
        if (InGameMenu.IsMenuActive)
            grip.Choose(InGameMenu.Instance!.AllBelow<Button>().FindLast(button =>
                button.OrNone() is { IsUsable: true, Name: "Resume" or "Close" })!);
        else if (Lesson.promptObject!.Active && !FocusPointCam.Instance.IsOverriding)
            Obey();
        run.Seconds(0.2f);
    }

    void Obey()
    {
        if (Lesson.raycastBlocker!.Active)
            grip.Press(Hand.MiddleOf(Lesson.promptObject!.Transform));
        else if (Lesson.uiPrompter!.Object.Active)
            grip.Press(Lesson.uiPrompter.Transform.Position.AsVector2(), Lesson.uiPrompter.animator!.StateOf().Is("Hold") ? 2 : 0.05f);
        else if (Lesson.Below<ObjectiveHighlight>().OrNone() is { } mark)
            Tap(mark.Transform.Position);
        else
            grip.Look(Vector2.UnitX * Screen.Width / 4);
    }

    void Choose(string path)
    {
        run.Frames(1);
        grip.Choose(Menus.Named(path));
        run.Seconds(0.6f);
    }

    /// <summary>On the body of whoever stands there. What is out of view, or behind another, he first looks for.</summary>
    void Tap(Vector3 place)
    {
        var (taps, screen) = (Tarnwick.FindInteractableObjects.Instance, new Vector2(Screen.Width, Screen.Height));
        var isUnit = Lesson.activeSelectableObject!.Get<Entity>().Alive();
        var pixel = Camera.Main!.ToScreen(place + (isUnit ? 0.6f : 0) * Vector3.UnitY).AsVector2();
        if (pixel != Vector2.Clamp(pixel, screen * 0.25f, screen * 0.75f))
        {
            grip.Look(pixel - screen / 2);
            return;
        }
        if (taps.Under(Camera.Main.RayAt(pixel)).OrNone()?.HasAncestor(Lesson.activeSelectableObject) == true)
            grip.Press(pixel);
        else
            grip.Turn();
        run.Seconds(0.2f);
    }
}
