/// <summary>Whoever has been through this state is scared.</summary>
public sealed class MecBehaviour_GetScared : StateBehaviour
{
    protected override void OnExit(Animator animator, string state) => animator.SetBool("IsScared", true);
}

/// <summary>Draws a number for a parameter whenever the state begins: one of several ways to stand, say.</summary>
public sealed class Mec_RandomAnimation : StateBehaviour
{
    public enum RandomType { Int, Float }

    /// <summary>The parameter for which a number is drawn.</summary>
    public string randomAni = "RandomAnimation";

    /// <summary>The parameter's kind. An Int seldom gets the highest value, since the draw is cut off and not rounded.</summary>
    public RandomType randomType;

    /// <summary>The number is drawn between these.</summary>
    public float minValue = 1, maxValue = 1;

    /// <summary>The number for a Float is rounded.</summary>
    public bool roundToWholeNumber = true;

    protected override void OnEnter(Animator animator, string state)
    {
        var value = Whim.Between(minValue, maxValue + 0.1f);
        if (randomType == RandomType.Int)
            animator.SetInt(randomAni, (int)value);
        else
            animator.SetFloat(randomAni, roundToWholeNumber ? Maths.Round(value) : value);
    }
}
