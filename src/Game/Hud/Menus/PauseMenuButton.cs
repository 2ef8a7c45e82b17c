using Brisko.Widget;

/// <summary>The button that opens the battle's menu, by a click or by its key. A cutscene has the screen without it.</summary>
public sealed class PauseMenuButton : Component
{
    static PauseMenuButton? first;

    /// <summary>It went down for the menu: not to close the console, or to call off a pick.</summary>
    bool isKeyDown;

    /// <summary>None where the battle can't be halted.</summary>
    public static PauseMenuButton? pmb => first;

    /// <summary>A last scene may end after the battle's last screen has come.</summary>
    public static bool IsVisible => !CutsceneManager.CutscenePlaying && !EndScreen.IsAnyOpen;

    /// <summary>The battle's menu is open, in a mission or in the wave mode: each has its own.</summary>
    public static bool IsMenuOpen => PauseMenu.IsPauseMenuActive || InGameMenu.IsMenuActive;

    protected override void OnCreate() => TheOne.FirstWinsOthersRest(ref first, this);

    public void UpdateVisibility() => Object.SetActive(IsVisible);

    /// <summary>An open menu is closed by the same key, but hears it itself: a film, over which this button rests, can have one.</summary>
    protected override void OnStep()
    {
        var key = PlayerBindings.Instance.playerActions.pause;
        var screen = WidgetManager.Instance.OrNone()?.Top.OrNone() is { IsActive: true } top ? top : null;
        // A controller goes back by the button that does so in all menus.
        if (key.Pressed || Input.Pressed(Key.PadEast) && screen.Alive())
            isKeyDown = TimeManager.Instance.paused || !AbilityUse.IsPicking;
        if (!(key.Released || Input.Released(Key.PadEast)) || !isKeyDown || first != this)
            return;
        isKeyDown = false;
        if (IsMenuOpen)
            return;
        if (screen.Alive())
            screen.Back();
        else if (Moment.Cover > Cover.Menu)
            Get<Button>()!.Click();
    }
}
