/*
 * Locks or opens the hub's buildings by holding the player's level against the levels in the
 * game's metadata. The first step, showing and a change of language all lead to Rewrite, which
 * puts UpdateWidget off until the player is known. Each Building then switches its two looks and
 * writes its own text.
 */
using Brisko.Widget;

namespace UI.MainMenu;

/// <summary>The hub's buildings, each open or locked by the player's level.</summary>
public sealed class BuildingWidget : Widget
{
    /// <summary>The player's name and level.</summary>
    public PlayerInfo? playerInfo;

    /// <summary>The five ways on.</summary>
    public Building? battle, hive, challenges, store, huntingGrounds;

    public override void Show(bool IsPlayTween)
    {
        base.Show(IsPlayTween);
        Rewrite();
    }

    public override void UpdateWidget()
    {
        playerInfo.OrNone()?.UpdateView();
        // Without the rules the locks stay as they were, though the name and level above are
        // already renewed.
        if (PlayerState.Instance.MetaData?.GameplayData is not { } rules)
            return;
        var level = PlayerState.Instance.userXP.PlayerAccountLevel;
        battle.OrNone()?.UpdateLockStatus(level, rules.unlockBattleAt);
        hive.OrNone()?.UpdateLockStatus(level, rules.unlockHiveAt);
        challenges.OrNone()?.UpdateLockStatus(level, rules.unlockChallengesAt);
        store.OrNone()?.UpdateLockStatus(level, rules.unlockStoreAt);
        huntingGrounds.OrNone()?.UpdateLockStatus(level, rules.unlockHuntingGroundsAt);
    }

    protected override void OnEnable() => LocaliseUtil.AddOnLocaliseEvent(Rewrite);
    protected override void OnDisable() => LocaliseUtil.RemoveOnLocaliseEvent(Rewrite);

    void Rewrite() => this.WhenPlayerIsKnown(UpdateWidget);

    protected override void OnFirstStep()
    {
        Show(true);
        TutorialEvents.onMasterHudInitialize.Raise();
    }
}

public sealed class Building : Component
{
    /// <summary>
    /// Needs its own test: no level from 0 up is below -1, so the comparison alone would open the
    /// building.
    /// </summary>
    const long never = -1;

    /// <summary>What is seen of the building while it is locked, and while it is open.</summary>
    public SceneObject? lockedUI, unlockedUI;

    /// <summary>Says when the building opens.</summary>
    public Label? unlockRequirementText;

    /// <summary>
    /// The level itself is enough: with unlockAt 5, level 4 is locked and 5 is open. The text is
    /// written either way.
    /// </summary>
    public void UpdateLockStatus(long level, long unlockAt)
    {
        ShowLockUI(unlockAt == never || level < unlockAt);
        unlockRequirementText.OrNone()?.Text = LocaliseUtil.Format(unlockAt == never
            ? "hub/coming_soon" : "hub/unlocks_at", unlockAt);
    }

    public void ShowLockUI(bool show)
    {
        lockedUI.OrNone()?.SetActive(show);
        unlockedUI.OrNone()?.SetActive(!show);
    }
}
