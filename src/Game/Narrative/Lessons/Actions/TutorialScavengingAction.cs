/*
 * Takes the player through a first hunt by showing either the start button or the claim button,
 * never both. When the awaited screen opens, OfferStart shows the start button and hooks StartHunt
 * to it; the click then stores the lesson's flag, updates the gathered mutagen and shows the claim
 * button.
 */
using Brisko.Widget;

/// <summary>The steps of the hunting grounds' lesson. It waits for one thing at a time: use one for each event.</summary>
public sealed class TutorialScavengingAction : TutorialChainAction
{
    static ScavengingPartyView Hunt => (MainUIHandler.Instance.OrNone()?.GetHuntingGround as ScavengingPartyView).OrNone()
        ?? throw new InvalidOperationException("A step of the hunt's lesson needs the hunting grounds' screen open.");

    /// <summary>
    /// OfferStart runs after the next trigger has been set off, and once for each registration, as
    /// AwaitScreen stops listening first.
    /// </summary>
    public void OnRegisterEnterHuntingGroundsEvent(SceneObject? next) => AwaitScreen(WidgetName.SCAVENGINGHUNT, next, OfferStart);
    public void OnRegisterStartHuntEvent(SceneObject? next) => AwaitClick(Hunt.StartHuntButton, next);
    public void OnRegisterClaimEvent(SceneObject? next) => AwaitClick(Hunt.claimBtn, next);
    public void EnableStartHuntButtonTutUIGlow(bool on) => ShowGlowImage(Hunt.StartHuntButton.Object, on);
    public void EnableClaimButtonTutUIGlow(bool on) => ShowGlowImage(Hunt.claimBtn.Object, on);

    static void OfferStart()
    {
        ShowHunt(hasBegun: false);
        // Taken off first, so that entering the screen again before a hunt starts leaves StartHunt
        // on the button once, not twice.
        Hunt.StartHuntButton.OnClick.Remove(StartHunt);
        Hunt.StartHuntButton.OnClick.Add(StartHunt);
    }

    static void StartHunt()
    {
        TutorialFlags.Store(TutorialFlags.HuntingGround);
        Hunt.scavengingPartyController.UpdateGatheredMutagen();
        ShowHunt(hasBegun: true);
        Hunt.StartHuntButton.OnClick.Remove(StartHunt);
    }

    static void ShowHunt(bool hasBegun)
    {
        Hunt.StartHuntButton.Object.SetActive(!hasBegun);
        Hunt.claimBtn.Object.SetActive(hasBegun);
        Hunt.StartMuatgenGen.SetActive(hasBegun);
    }
}
