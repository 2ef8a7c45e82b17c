using Tarnwick.Saving;

/// <summary>
/// What lies between the player and the battle; of several, the first. Dark: it goes on, and can't be seen. Menu: it stands still.
/// End: it can only be left. Screen: that has the keys, but what is seen of the battle beside it can be clicked.
/// </summary>
public enum Cover { Load, Film, Dark, Menu, End, Screen, None }

/// <summary>What the moment is. Whoever begins something by the player's wish asks here whether that may be.</summary>
public static class Moment
{
    public static Cover Cover =>
        LoadLevelManager.loadingFromMenu || InitialisationManager.initialising ? Cover.Load
        : CutsceneManager.IsAnyDue ? Cover.Film
        : BesideFilm;

    static Cover BesideFilm =>
        InitialisationManager.IsLoadingActive || Singleton.GetSingletonOfType<FadePanel>().OrNone() is { HidesScreen: true } ? Cover.Dark
        : TimeManager.Instance.OrNone() is { paused: true } ? Cover.Menu
        : GameStateManager.IsOver ? Cover.End
        : FirstChoice.IsAnyOpen || BattleTutorial.IsToBeRead ? Cover.Screen
        : Cover.None;

    /// <summary>It is the player's turn, and he has it before him.</summary>
    public static bool IsPlayers => TurnManager.IsPlayersTurn && Cover > Cover.End;

    /// <summary>The view is his then, too. Some films leave it to him, but no menu over them does.</summary>
    public static bool IsViewPlayers => TurnManager.IsPlayersTurn
        && (Cover == Cover.Film && Cutscene.current.OrNone() is { allowInput: true } ? BesideFilm : Cover) > Cover.End;

    /// <summary>Nobody acts, and the camera has nothing to show.</summary>
    public static bool IsAtRest => FocusPointCam.Instance.OrNone() is not { IsOverriding: true }
        && !(TurnManager.Instance.Alive() && TurnManager.IsSomeoneDoingSomething);
}
