namespace Game.Abilities.Effects;

public enum AnimatorActionType { Bool, Int, Float, Trigger, State }

/// <summary>One thing to set in a figure's state machine; a name that it lacks is passed over.</summary>
public sealed class AnimatorAction
{
    /// <summary>The kind of parameter, or State to fade straight into one.</summary>
    public AnimatorActionType parameterType;

    /// <summary>The parameter that is set.</summary>
    public string parameterName = "";

    /// <summary>What an Int becomes.</summary>
    public int intValue;

    /// <summary>What a Float moves to.</summary>
    public float floatValue;

    /// <summary>How fast a Float moves to its value.</summary>
    public float floatSmooth = float.PositiveInfinity;

    /// <summary>What a Bool becomes.</summary>
    public bool boolValue;

    /// <summary>Seconds after which a Trigger that nothing has used is taken back; never, unless said.</summary>
    public float triggerResetTime = float.PositiveInfinity;

    /// <summary>The state to fade into.</summary>
    public string stateName = "";

    /// <summary>The layer in which the state lies.</summary>
    public string layerName = "";

    /// <summary>Seconds that the fade takes.</summary>
    public float crossFadeDuration = 1;

    public string Name => parameterType == AnimatorActionType.State ? stateName : parameterName;

    public void ApplyTo(AnimatorController figure)
    {
        switch (parameterType)
        {
            case AnimatorActionType.Bool:
                figure.SetBool(Name, boolValue);
                break;
            case AnimatorActionType.Int:
                figure.SetInt(Name, intValue);
                break;
            case AnimatorActionType.Float:
                figure.SetDampedFloat(Name, floatValue, floatSmooth);
                break;
            case AnimatorActionType.Trigger:
                figure.SetTrigger(Name, triggerResetTime);
                break;
            case AnimatorActionType.State:
                figure.SetState(Name, figure.GetLayerIndex(layerName), crossFadeDuration, 0);
                break;
        }
    }
}
