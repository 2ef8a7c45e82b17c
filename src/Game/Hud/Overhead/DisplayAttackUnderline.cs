/// <summary>The damage of a unit's main attack, beside a sign that is lit while it has an attack left.</summary>
public sealed class DisplayAttackUnderline : OverheadPiece
{
    /// <summary>The sign, with an animator that knows "UIActive" and "TriggerLayeredAnim".</summary>
    public SceneObject swordIcon = null!;

    /// <summary>Shows the damage of the unit's main attack.</summary>
    public Label damageText = null!;

    Animator? UiAnimator => swordIcon.Get<Animator>();

    protected override void SetUp()
    {
        Follow(entity.attackActions, UpdateAttackUnderline);
        ShowDamage();
        // A save sets it without a word.
        On.GameStart(ShowDamage);
        if (entity.MainAttack.OrNone() is { } attack)
            On.Add(attack.onDamageChange, (_, _) => ShowDamage());
    }

    void UpdateAttackUnderline()
    {
        swordIcon.SetActive(entity.attackActions.max.Value > 0 && entity.MainAttack.Alive());
        UiAnimator.OrNone()?.SetBool("UIActive", entity.HasAA);
    }

    void ShowDamage()
    {
        var damage = entity.MainAttack.OrNone()?.damage ?? 0;
        damageText.Object.SetActive(damage != 0);
        damageText.Show(damage);
        UiAnimator.OrNone()?.SetTrigger("TriggerLayeredAnim");
    }
}
