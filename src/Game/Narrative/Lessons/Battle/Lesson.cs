using Game.Abilities;

/// <summary>
/// What the first battle's lesson lets the player do now. The battle asks here; without a lesson, all is allowed. What the
/// lesson waits for it hears from <see cref="TutorialEvents"/>.
/// </summary>
public static class Lesson
{
    /// <summary>The lesson has begun, and decides what the player can do now.</summary>
    public static bool IsUnderWay => BattleTutorial.Instance.Alive() && IsToCome;

    /// <summary>Units may dodge and hit critically: either would break what a step promises.</summary>
    public static bool AllowsLuck => !IsToCome;

    /// <summary>The player may plan an attack of several. A step that is about it switches it on by itself.</summary>
    public static bool AllowsGroupAttack => !IsUnderWay;

    /// <summary>The player hasn't finished the lesson, whether it runs here or not.</summary>
    public static bool IsToCome => !PlayerState.Instance.isTutorialComplete;

    /// <summary>The player may use the ability, or take it back.</summary>
    public static bool Allows(Ability ability) =>
        !IsUnderWay || ability.Prefab == BattleTutorial.Instance!.activeSelectableAbility?.abilityTemplate;

    public static bool AllowsTapOn(SceneObject? target) => !IsUnderWay
        || target.Alive() && target == BattleTutorial.Instance!.activeSelectableObject
        && (BattleTutorial.Instance!.activeSelectableAbility is not var (unit, template, _)
            || unit.abilities!.GetAbility(template).Exists(ability => ability.isPicking));

    /// <summary>The player may choose the unit by its card.</summary>
    public static bool AllowsCardOf(Entity unit) => !IsToCome
        || TutorialManager.Instance.currentStep.OrNone() is not { levelStep: true } step
        || step.selectable.OrNone()?.go == unit.Object;
}
