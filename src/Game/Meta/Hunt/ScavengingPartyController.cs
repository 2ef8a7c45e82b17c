using Brisko.Widget;
using ZORV_HORDE;

/// <summary>Counts the hunt along, second by second, and claims it.</summary>
public sealed class ScavengingPartyController(ScavengingPartyView view) : BaseController<ScavengingPartyView>(view)
{
    /// <summary>Milliseconds of the hunt, as last shown: the player claims what the screen said.</summary>
    long timeProgress;
    bool isClaiming;
    Routine? timer;

    static PlayerState Player => PlayerState.Instance;

    /// <summary>Takes up the hunt that the player's data tells of.</summary>
    public void UpdateGatheredMutagen()
    {
        View.waitingIndicator.OrNone()?.SetActive(false);
        timer?.Stop();
        if (Hunt.Start is { } start)
            timer = View.Run(CountAlong(start));
        else
            Log.Info("key not found: timeDifference");
    }

    public void ClaimGatheredMutagen()
    {
        if (isClaiming)
            return;
        var (amount, overlay) = (Scavenging.Gathered(timeProgress), Overlay.Show(WidgetName.ACCESSORYLOADING));
        SetClaiming(true);
        Player.ClaimGatheredMutagen(amount, _ =>
        {
            Report(amount);
            overlay.Close(() =>
            {
                SetClaiming(false);
                UpdateGatheredMutagen();
            });
        }, _ => overlay.Close(() => SetClaiming(false)));
    }

    static void Report(int amount)
    {
        Log.Info($"Gathered {amount} mutagen");
        // Whoever has claimed by himself needs no lesson: it would ask him for a claim when there is nothing left.
        if (!Player.isHuntingGroundTutorialCompleted)
            TutorialFlags.Store(TutorialFlags.HuntingGround);
        Player.UserWallet.UpdateVirtualCurrency();
        ChallengeEventManager.LogChallengeEvent(ChallengeEventName.HUNTING_GROUNDS, "1");
        FbAnalytics.Instance.LogEvent(Tracking.InAppEvents.SCAVENGING_PARTY, "mutagen_gathered", $"{amount}");
        MainMenuEventManager.OnScavengingUpdate.Raise();
    }

    void SetClaiming(bool claims)
    {
        isClaiming = claims;
        SwitchClaim();
    }

    void SwitchClaim() => View.claimBtn.Interactable = !isClaiming && Scavenging.Gathered(timeProgress) > 0;

    IEnumerator CountAlong(long start)
    {
        Show(start);
        while (timeProgress < Scavenging.Length)
        {
            yield return Wait.Seconds(1);
            Show(start);
        }
    }

    /// <summary>The backend adds the hunters' share to the claim, so it is shown with the rest.</summary>
    void Show(long start)
    {
        timeProgress = Hunt.Elapsed(start);
        var share = (double)timeProgress / Scavenging.Length;
        View.timerText.Text = Countdown.Format(TimeSpan.FromMilliseconds(Scavenging.Length - timeProgress));
        (View.percentageText.Text, View.huntingBarFill.Fill) = ($"{share}", (float)share);
        View.mutagenGathered.Text = $"{Scavenging.Paid(Scavenging.Gathered(timeProgress), Player.huntingGroundsData.userHuntingunits.Count)}";
        SwitchClaim();
    }
}
