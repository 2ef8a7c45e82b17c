namespace UI.MainMenu;

/// <summary>Shows pictures in a round on the picture beside it.</summary>
public sealed class BuildingAnimator : Component
{
    /// <summary>The pictures of the round; the first change shows the second.</summary>
    public List<Sprite> sprites = [];

    /// <summary>Seconds that each picture stands.</summary>
    public float animationDelay;

    int loopingSpriteIndex;
    float fpsTimer;

    protected override void OnStep()
    {
        if (fpsTimer > 0)
            fpsTimer -= Time.Step;
        else if (sprites.Count > 0)
        {
            (fpsTimer, loopingSpriteIndex) = (animationDelay, (loopingSpriteIndex + 1) % sprites.Count);
            Get<Picture>().OrNone()?.Sprite = sprites[loopingSpriteIndex];
        }
    }
}
