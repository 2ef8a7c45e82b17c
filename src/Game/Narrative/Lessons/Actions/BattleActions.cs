/// <summary>Holds the humans back while a lesson explains something.</summary>
public sealed class TutorialTurnAction : Component
{
    readonly Listening on = new();

    public void PauseTurn()
    {
        foreach (var human in LifeformManager.Instance.HumanEntities.Living())
            human.tutorialPause |= human.health.data.Value != 0;
        on.End();
        on.Add(GlobalEventsManager.Instance.onEntitySpawned,
            static unit => unit.tutorialPause |= unit.faction.HasFlag(Faction.Human));
    }

    public void ResumeTurn()
    {
        LifeformManager.Instance.HumanEntities.Living().ForEach(human => human.tutorialPause = false);
        on.End();
    }

    public void EndAlienTurn() => TurnManager.Instance.OnButtonPress();

    protected override void OnDestroy() => on.End();
}

/// <summary>The steps of a lesson that are about the battle's menu.</summary>
public sealed class TutorialGameplayHUDAction : TutorialChainAction
{
    public void OnRegisterPauseClickEvent(SceneObject? next) => AwaitClick(PauseMenuButton.pmb!.Get<Button>()!, next);

    /// <summary>Ends the lesson. The hub tells what it has brought.</summary>
    public void GoHome()
    {
        BattleTutorial.Instance.OrNone()?.CompleteTutorial();
        LoadLevel.Leave();
    }

    /// <summary>From now on the menu offers only the way out of the lesson.</summary>
    public void TutorialPauseMenu()
    {
        HUD.Instance.OrNone()?.pauseMenu.OrNone()?.EnableTutorialQuitButton();
        InGameMenu.Instance.OrNone()?.EnableTutorialQuitButton();
    }
}
