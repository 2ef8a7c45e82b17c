using Brisko.Widget;

/// <summary>The button that opens the battle's menu, by a click or by its key. A cutscene has the screen without it.</summary>
public sealed class PauseMenuButton : WayBack
{
    static PauseMenuButton? first;

    /// <summary>None where the battle can't be halted.</summary>
    public static PauseMenuButton? pmb => first;

    /// <summary>A last scene may end after the battle's last screen has come.</summary>
    public static bool IsVisible => !CutsceneManager.CutscenePlaying && !EndScreen.IsAnyOpen;

    /// <summary>The battle's menu is open, in a mission or in the wave mode: each has its own.</summary>
    public static bool IsMenuOpen => PauseMenu.IsPauseMenuActive || InGameMenu.IsMenuActive;

    protected override bool IsGround => true;

    /// <summary>What lies over the battle and is left before its menu opens.</summary>
    static Widget? Screen => WidgetManager.Instance.OrNone()?.Top.OrNone() is { IsActive: true } top ? top : null;

    protected override void OnCreate() => TheOne.FirstWinsOthersRest(ref first, this);

    public void UpdateVisibility() => Object.SetActive(IsVisible);

    /// <summary>Who aims calls that off by the same key. A controller opens the menu by another than the one that leads back.</summary>
    protected override bool WantsKey => first == this && !AbilityUse.IsPicking && (MenuKey is { Pressed: true } || Screen.Alive());

    protected override void GoBack()
    {
        if (Screen.OrNone() is { } screen)
            screen.Back();
        else if (!PlayerBindings.IsController && Moment.IsPlayers && FindInteractableObjects.Instance.OrNone() is { IsOrderShown: true } pointer)
        {
            pointer.ResetSelections();
            // While a group attack is planned, the way would stay.
            PathPrediction.HidePath();
        }
        else if (Moment.Cover > Cover.Menu)
            Get<Button>()!.Click();
    }
}
