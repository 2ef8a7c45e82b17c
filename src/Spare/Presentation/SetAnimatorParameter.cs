/// <summary>Gives an animator one parameter when it comes to life.</summary>
public sealed class SetAnimatorParameter : Component
{
    public enum ParameterType { Bool, Int, Float, Trigger }

    /// <summary>The animator that gets the parameter.</summary>
    public Animator? animator;

    /// <summary>The parameter's kind.</summary>
    public ParameterType parameterType;

    /// <summary>The parameter's name.</summary>
    public string parameterName = "";

    /// <summary>The value of an Int or a Float.</summary>
    public float numberVal;

    /// <summary>The value of a Bool.</summary>
    public bool boolVal;

    protected override void OnFirstStep()
    {
        if (!animator.Alive())
            return;
        switch (parameterType)
        {
            case ParameterType.Bool: animator.SetBool(parameterName, boolVal); break;
            case ParameterType.Int: animator.SetInt(parameterName, (int)numberVal); break;
            case ParameterType.Float: animator.SetFloat(parameterName, numberVal); break;
            default: animator.SetTrigger(parameterName); break;
        }
    }
}
