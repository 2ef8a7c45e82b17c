/// <summary>A word or a number that rises from a unit and fades.</summary>
public sealed class FloatyText : Component
{
    public enum EffectType { Standard, BackAttack, SpinalTap, Dodge }

    const float life = 3;

    /// <summary>Shows the text.</summary>
    public Label textTMP = null!;

    /// <summary>Shown beside the text for a blow from behind.</summary>
    public Picture image = null!;

    /// <summary>The pictures for each kind of blow from behind.</summary>
    public Sprite? backAttackSprite, spinalTapSprite;

    /// <summary>Metres that the text rises, and seconds until it starts to fade.</summary>
    public float rise = 0.8f, fadeAfter = 1;

    public void SetFloatyText(string text, EffectType effect)
    {
        Object.DestroyAfter(life);
        (textTMP.Text, textTMP.enabled) = (text, text != "");
        image.Sprite = effect == EffectType.SpinalTap ? spinalTapSprite : backAttackSprite;
        image.enabled = effect is EffectType.BackAttack or EffectType.SpinalTap;
        // Quickly up, then it hangs there to be read.
        Transform.MoveTo(Transform.Position + new Vector3(0, rise, 0), fadeAfter).Eased(Ease.OutCubic);
        Get<CanvasGroup>().OrNone()?.FadeTo(0, (life - fadeAfter) / 2).After(fadeAfter);
    }
}
