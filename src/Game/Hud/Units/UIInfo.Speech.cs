// What the unit says, and the numbers that rise from it.
public sealed partial class UIInfo
{
    static readonly Vector3 bubbleOffset = new(-0.9f, 1, -0.3f);

    DialoguePool? currentDiaPool;

    /// <summary>The line that the unit speaks; none while it is silent.</summary>
    public SpeechBubbles? Speech { get; private set; }

    public void DisplayFloatyText(string text, FloatyText.EffectType effect, Vector3 position)
    {
        if (DefaultPrefabs.Instance.OrNone() is not { } templates)
            return;
        var template = effect == FloatyText.EffectType.Dodge ? templates.dodgeText : templates.floatyText;
        if (template.Alive())
            template.Object.Copy(position, Quaternion.Identity).Get<FloatyText>()!.SetFloatyText(text, effect);
    }

    /// <summary>The unit calls something out. None if it isn't seen, or has no words for the occasion.</summary>
    /// <param name="restrictTags">Its labels join them, and what it is called.</param>
    public DialoguePool? SayMessage(string dialogueEvent, string restrictTags = "", int chance = 100,
        bool interruptible = true)
    {
        if (!user.IsRendererVisible || DialogueSystem.Instance.OrNone() is not { } dialogue)
            return null;
        var tags = $"{restrictTags},{string.Join(',', user.labels)},{displayName}";
        if (dialogue.ConsumeMessagePool(dialogueEvent, tags) is not { } pool)
            return null;
        pool.SetOverrideActors([user]);
        pool.isInterruptable = interruptible;
        pool.ResetInterrupt();
        dialogue.AddCommandList(pool);
        return currentDiaPool = pool;
    }

    public void CancelCurrentMessage() => currentDiaPool?.Interrupt();

    public void ShowSpeechBubble(string text, Colour colour, float timeOnScreen)
    {
        Speech = Speech.OrNone() ?? MakeBubble();
        Speech.OrNone()?.ShowSpeechBubble(text, colour, timeOnScreen, HideCurrentBubble);
    }

    // Beside the unit, not below it: it neither turns nor fades with the figure.
    SpeechBubbles? MakeBubble()
    {
        if (DefaultPrefabs.Instance.OrNone()?.speechBubble.OrNone() is not { } template)
            return null;
        var bubble = template.Object.Copy(Transform.Position + bubbleOffset, Quaternion.Identity);
        var follower = bubble.Add<FollowTargetCustom>();
        (follower.target, follower.offset, follower.followTransform) = (Transform, bubbleOffset, true);
        bubble.Add<DestroyIfTargetIsDestroyed>().target = Object;
        var speech = bubble.Get<SpeechBubbles>()!;
        speech.SetEntity(user);
        return speech;
    }

    public void HideCurrentBubble()
    {
        if (!Speech.Alive())
            return;
        Speech.HideCurrentBubble();
        Speech.Object.Destroy();
        Speech = null;
    }
}
