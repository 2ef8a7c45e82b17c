/// <summary>A word or a number that rises from a unit and fades.</summary>
public sealed class FloatyText : Component
{
    public enum EffectType { Standard, BackAttack, SpinalTap, Dodge }

    const float life = 3;

    public Label? textTMP;

    /// <summary>Shown beside the text for blows of these kinds.</summary>
    public Picture? image;
    public Sprite? backAttackSprite;
    public Sprite? spinalTapSprite;

    /// <summary>Metres that it rises, and seconds until it starts to fade.</summary>
    public float rise = 0.8f;
    public float fadeAfter = 1;

    float age;
    Vector3 start;

    public void SetFloatyText(string _text, EffectType _effect)
    {
        start = Transform.Position;
        Object.DestroyAfter(life);
        if (textTMP.Alive())
            textTMP.Text = _text;
        if (!image.Alive())
            return;
        image.Sprite = _effect == EffectType.SpinalTap ? spinalTapSprite : backAttackSprite;
        image.Object.SetActive(_effect is EffectType.BackAttack or EffectType.SpinalTap);
    }

    protected override void OnStep()
    {
        age += Time.Step;
        // Quickly up, then it hangs there to be read.
        Transform.Position = start + new Vector3(0, rise * (1 - MathF.Exp(-4 * age)), 0);
        if (Get<CanvasGroup>().OrNone() is { } group)
            group.Alpha = Math.Clamp(1 - (age - fadeAfter) / (life - fadeAfter) * 2, 0, 1);
    }
}
