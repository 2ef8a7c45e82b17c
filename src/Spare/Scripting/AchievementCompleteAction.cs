/// <summary>Gives the player an achievement, without delay.</summary>
public sealed class AchievementCompleteAction : GameAction
{
    /// <summary>The achievement's name.</summary>
    public string achievementKey = "";

    public override void DoAction()
    {
        if (enabled)
            Achievements.Instance.OrNone()?.CompleteAchievement(achievementKey);
    }
}
