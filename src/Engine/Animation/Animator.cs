namespace Engine;

public enum ParameterKind { Float, Int, Bool, Trigger }

/// <summary>Plays a state machine on the figure below it: parameters decide in which state each layer is.</summary>
public sealed class Animator : Component
{
    public StateMachine? Machine;
    public float Speed = 1;

    /// <summary>The names of the machine's parameters of one kind.</summary>
    public IEnumerable<string> Parameters(ParameterKind kind) => throw new NotImplementedException();

    public bool HasParameter(string name, ParameterKind kind) => throw new NotImplementedException();

    public float GetFloat(string name) => throw new NotImplementedException();
    public void SetFloat(string name, float value) => throw new NotImplementedException();
    public int GetInt(string name) => throw new NotImplementedException();
    public void SetInt(string name, int value) => throw new NotImplementedException();
    public bool GetBool(string name) => throw new NotImplementedException();
    public void SetBool(string name, bool value) => throw new NotImplementedException();
    public void SetTrigger(string name) => throw new NotImplementedException();
    public void ResetTrigger(string name) => throw new NotImplementedException();

    /// <summary>-1 for a name that no layer has.</summary>
    public int LayerIndex(string name) => throw new NotImplementedException();
    public float GetLayerWeight(int layer) => throw new NotImplementedException();
    public void SetLayerWeight(int layer, float weight) => throw new NotImplementedException();

    /// <summary>Enters a state at once, at a share of its length.</summary>
    public void Play(string state, int layer, float at = 0) => throw new NotImplementedException();

    /// <summary>Blends into a state, which begins at so many seconds of its clip.</summary>
    public void CrossFade(string state, int layer, float seconds, float start = 0) =>
        throw new NotImplementedException();

    public string StateName(int layer) => throw new NotImplementedException();

    /// <summary>How often the present state's clip has played; its fraction is the place within the clip.</summary>
    public float StateTime(int layer) => throw new NotImplementedException();
}
