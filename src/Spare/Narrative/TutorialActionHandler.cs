/// <summary>Switches the prompts below it off for a player who has finished the first battle.</summary>
public sealed class TutorialActionHandler : Component
{
    protected override void OnCreate()
    {
        if (PlayerState.Instance.isTutorialComplete)
            Object.SetActive(false);
    }
}
