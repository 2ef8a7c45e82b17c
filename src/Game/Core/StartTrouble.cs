/// <summary>Tells the player why the game or a battle doesn't start, and what can be done.</summary>
public sealed class StartTrouble : Component
{
    const float dataPatience = 30;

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

    /// <summary>Asks for the player's data, and offers another try when it is refused or takes too long.</summary>
    /// <param name="isPlayersMove">While this holds, the time doesn't count.</param>
    public IEnumerator WaitForPlayerData(Func<bool>? isPlayersMove = null)
    {
        var player = PlayerState.Instance;
        string? refusal = null;
        player.OnLoginFailed.Add(Remember);
        try
        {
            player.Initialize();
            while (!player.IsInitialized)
            {
                yield return Wait.Until(() =>
                    player.IsInitialized || refusal != null || IsPlayersMove(), dataPatience, "the player's data");
                if (IsPlayersMove())
                    yield return Wait.Until(() => !IsPlayersMove());
                else if (!player.IsInitialized)
                {
                    yield return Tell(refusal ?? LocaliseUtil.GetTerm("loading/trouble/no_data"), canRetry: true);
                    refusal = null;
                    player.TryAgain();
                }
            }
        }
        finally
        {
            player.OnLoginFailed.Remove(Remember);
        }

        void Remember(string why) => refusal = why;
        bool IsPlayersMove() => isPlayersMove?.Invoke() == true;
    }

    public void Retry() => wantsRetry = true;

    public void LeaveForMenu() => LoadLevel.LeaveForMenu();

    public void Quit() => Loop.Quit();
}
