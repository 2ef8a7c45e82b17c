/// <summary>A rule that holds for a while, in a lesson or a mission.</summary>
public class PassiveEffect
{
    public enum ActionScopeEnum { SpecificActions, AllActions, AllActionsExcept }

    [GameSave] public bool enabled;

    /// <summary>Joins the battle's rules, switched off.</summary>
    public void Init()
    {
        PassiveEffectManager.Instance.passiveEffects.Add(this);
        enabled = false;
    }
}

/// <summary>The battle's rules of this kind. None is ever taken off; they are only switched.</summary>
public sealed class PassiveEffectManager : GameBehaviour
{
    static PassiveEffectManager? instance;

    [GameSave] public List<PassiveEffect> passiveEffects = [];

    /// <summary>The one manager of the battle, made when somebody asks.</summary>
    public static PassiveEffectManager Instance => TheOne.WhenAsked(ref instance, nameof(PassiveEffectManager));

    protected override void OnCreate()
    {
        if (TheOne.FirstWins(ref instance, this))
            base.OnCreate();
    }
}
