using Brisko.Widget;

/// <summary>
/// Holds the hub's lessons. Those below it are for a player who hasn't finished the first battle; for all others it starts
/// what is due, and goes.
/// </summary>
public sealed class TutorialTriggerManager : Component, IChecked
{
    /// <summary>Holds the hive's lesson, and is switched on once the hive is open.</summary>
    public SceneObject? hiveTutorialTriggerParent;

    /// <summary>Tells that the hive is open, and is switched off for a player who has read it: his lesson waits in the hive.</summary>
    public SceneObject? hiveNote;

    /// <summary>
    /// Holds the second half of the hunting grounds' lesson, and is switched on for a player who left between the two.
    /// </summary>
    public SceneObject? huntingGroundTutorialTriggerParent;

    /// <summary>Holds what is said about the player's account, and is switched on after the first battle.</summary>
    public SceneObject? accountTutorialTriggerParent;

    public void Check(Mistakes mistakes)
    {
        SceneObject?[] lessons = [hiveTutorialTriggerParent, huntingGroundTutorialTriggerParent, accountTutorialTriggerParent];
        foreach (var lesson in lessons.Living())
            if (lesson.HasAncestor(Object))
                mistakes.Add($"{lesson.Name} must not lie below it, or it is switched off with it");
    }

    protected override void OnCreate() => this.WhenPlayerIsKnown(StartWhatIsDue);

    public void UpdateTutorialStatus() => TutorialFlags.Store(TutorialFlags.FirstBattle);
    public void UpdateHiveTutorialStatus() => TutorialFlags.Store(TutorialFlags.Hive);
    public void UpdateHiveNoteStatus() => TutorialFlags.Store(TutorialFlags.HiveNote);
    public void UpdateAccountTutorialStatus() => TutorialFlags.Store(TutorialFlags.Account);
    public void UpdateHuntingGroundTutorialStatus() => TutorialFlags.Store(TutorialFlags.HuntingGround);

    /// <summary>Goes on from the hive's lesson to that of the hunt, unless the player has found his way there by himself.</summary>
    public void BeginHuntLesson()
    {
        if (!PlayerState.Instance.isHuntingGroundTutorialCompleted)
            huntingGroundTutorialTriggerParent.OrNone()?.SetActive(true);
    }

    public void BattleViewOverlayActivation() =>
        (WidgetManager.Instance.OrNone()?.GetWidget(WidgetName.BATTLE) as BattleView).OrNone()?.ActivateTutorialOverlay();

    void StartWhatIsDue()
    {
        var player = PlayerState.Instance;
        if (!player.isTutorialComplete)
            return;
        var (level, rules) = (player.userXP.PlayerAccountLevel, player.MetaData?.GameplayData);
        // One lesson at a time: a prompt that is added closes the one that is shown.
        if (!player.isHiveTutorialComplete && hiveTutorialTriggerParent.Alive() && level >= rules?.unlockHiveAt)
        {
            if (player.isHiveNoteRead)
                hiveNote.OrNone()?.SetActive(false);
            hiveTutorialTriggerParent.SetActive(true);
        }
        else if (player.isHiveTutorialComplete && !player.isHuntingGroundTutorialCompleted
            && huntingGroundTutorialTriggerParent.Alive() && level >= rules?.unlockHuntingGroundsAt)
            huntingGroundTutorialTriggerParent.SetActive(true);
        else if (!player.isAccountTutorialCompleted)
            accountTutorialTriggerParent.OrNone()?.SetActive(true);
        Object.SetActive(false);
    }
}

/// <summary>The lessons that a player has had, as the backend keeps them.</summary>
public static class TutorialFlags
{
    public sealed record Flag(string Key, Action<PlayerState> Set);

    public static Flag FirstBattle => new(PlayerState.TutorialCompleteKey, static player => player.isTutorialComplete = true);
    public static Flag Hive => new("TutorialHive", static player => player.isHiveTutorialComplete = true);
    public static Flag HiveNote => new("TutorialHiveNote", static player => player.isHiveNoteRead = true);
    public static Flag Account => new("TutorialAccount", static player => player.isAccountTutorialCompleted = true);
    public static Flag Dodge => new("TutorialDodge", static player => player.firstTimeDodgeDone = true);
    public static Flag Crit => new("TutorialCrit", static player => player.firstTimeCritDone = true);
    public static Flag LevelUnlock => new("TutorialLevelUnlock", static player => player.firstTimeLevelUnlockDone = true);

    public static Flag HuntingGround =>
        new("TutorialHuntingGround", static player => player.isHuntingGroundTutorialCompleted = true);

    public static void Store(Flag flag)
    {
        NetworkManager.Report(service => service.UpdateFirstLoginStatus(flag.Key, true));
        flag.Set(PlayerState.Instance);
    }
}
