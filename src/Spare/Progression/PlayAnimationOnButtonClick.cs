namespace Game.Mutagen;

/// <summary>Lets a figure beside the tree show that it has learnt something.</summary>
public sealed class PlayAnimationOnButtonClick : Component
{
    /// <summary>The name of both the state and its trigger.</summary>
    public string animationString = "";

    /// <summary>The animator of the figure.</summary>
    public Animator? animator;

    /// <summary>The button of the slot; nothing plays unless that is taken.</summary>
    public MutagenUpgradeSlotUI? mutagenUpgradeSlotUI;

    public void PlayPowerUpAnimation()
    {
        if (mutagenUpgradeSlotUI.OrNone()?.mutagenUpgradeSlot.OrNone()?.IsActive() == true
            && animator.Alive() && !animator.StateOf().Is(animationString))
            animator.SetTrigger(animationString);
    }
}
