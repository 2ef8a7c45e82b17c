/// <summary>Tells the player why a battle doesn't start, and what can be done.</summary>
public sealed class StartTrouble : Component
{
    /// <summary>Says what went wrong.</summary>
    public Label? reason;

    /// <summary>Seen where another try may help.</summary>
    public Button? retry;

    bool wantsRetry;

    /// <summary>Goes on with the next try. Whoever leaves for the menu instead ends the battle, and this with it.</summary>
    public IEnumerator Tell(string why, bool canRetry = false)
    {
        Log.Warning(why);
        if (reason.Alive())
            reason.Text = why;
        retry.OrNone()?.Object.SetActive(canRetry);
        wantsRetry = false;
        Object.SetActive(true);
        yield return Wait.Until(() => wantsRetry);
        Object.SetActive(false);
    }

    public void Retry() => wantsRetry = true;

    public void LeaveForMenu() => LoadLevel.LeaveForMenu();
}
