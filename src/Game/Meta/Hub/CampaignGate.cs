/// <summary>Keeps the button beside it locked until the first battle is done: the missions build on what that teaches.</summary>
public sealed class CampaignGate : Component
{
    /// <summary>Say what lies behind the button, and what unlocks it.</summary>
    public SceneObject openWords = null!, lockedWords = null!;

    protected override void OnEnable() => this.WhenPlayerIsKnown(() =>
    {
        var isOpen = Get<Button>()!.Interactable = PlayerState.Instance.isTutorialComplete;
        openWords.SetActive(isOpen);
        lockedWords.SetActive(!isOpen);
    });
}
