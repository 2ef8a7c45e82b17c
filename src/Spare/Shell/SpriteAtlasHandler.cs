/// <summary>Shows a member of a set of pictures on the picture beside it.</summary>
public sealed class SpriteAtlasHandler : Component
{
    /// <summary>The set's name, and the picture's name within it.</summary>
    public string SpriteAtlas = "", spriteName = "";

    protected override void OnFirstStep() => Get<Picture>().OrNone()?.Sprite = SpriteSet.Find(SpriteAtlas, spriteName);
}
