/*
 * Saves an animator's layers and parameters as parallel lists, and puts them back after a load.
 * While the animator is alive and active, each getter builds its list afresh from it; otherwise it
 * returns the stored field. Setters only fill those fields, so nothing reaches the animator until
 * OnPostLoad applies them.
 */
using Tarnwick.Saving;

/// <summary>Lets a save keep what the animator below it plays: each list is read when it is asked for.</summary>
public sealed class AnimatorSave : GameBehaviour
{
    Animator? anim;
    /// <summary>
    /// Only the setters replace these lists; readings from the animator are never stored here.
    /// Entries at the same index belong together: a state's hash with its time and weight, a
    /// parameter's hash with its value.
    /// </summary>
    List<int> stateHashes = [], boolHashes = [], intHashes = [], animatorInts = [], floatHashes = [];
    List<float> startTimes = [], layerWeights = [], animatorFloats = [];
    List<bool> animatorBools = [];

    [GameSave]
    public List<int> StateHashes { get => OfLayers(i => anim!.StateOf(i).Hash) ?? stateHashes; set => stateHashes = value; }

    [GameSave]
    public List<float> StateTimes
    {
        get => OfLayers(i => anim!.StateOf(i).NormalisedTime) ?? startTimes;
        set => startTimes = value;
    }

    [GameSave]
    public List<float> LayerWeights
    {
        get => OfLayers(i => anim!.GetWeight(i)) ?? layerWeights;
        set => layerWeights = value;
    }

    [GameSave]
    public List<int> BoolHashes { get => Hashes(ParameterKind.Bool) ?? boolHashes; set => boolHashes = value; }

    [GameSave]
    public List<bool> AnimatorBools
    {
        get => Names(ParameterKind.Bool)?.ConvertAll(anim!.GetBool) ?? animatorBools;
        set => animatorBools = value;
    }

    [GameSave]
    public List<int> IntHashes { get => Hashes(ParameterKind.Int) ?? intHashes; set => intHashes = value; }

    [GameSave]
    public List<int> AnimatorInts
    {
        get => Names(ParameterKind.Int)?.ConvertAll(anim!.GetInt) ?? animatorInts;
        set => animatorInts = value;
    }

    [GameSave]
    public List<int> FloatHashes { get => Hashes(ParameterKind.Float) ?? floatHashes; set => floatHashes = value; }

    [GameSave]
    public List<float> AnimatorFloats
    {
        get => Names(ParameterKind.Float)?.ConvertAll(anim!.GetFloat) ?? animatorFloats;
        set => animatorFloats = value;
    }

    /// <summary>The animator can be read. While it can't, the lists of the last load are saved again as they are.</summary>
    bool IsPlaying => anim.Alive() && anim.Object.Active;

    /// <summary>
    /// Null, not an empty list, sends the getters to their stored fields.
    /// </summary>
    List<T>? OfLayers<T>(Func<int, T> read) => IsPlaying ? [.. Enumerable.Range(0, anim!.LayerCount).Select(read)] : null;

    List<string>? Names(ParameterKind kind) => IsPlaying
        ? [.. anim!.Parameters.Where(parameter => parameter.Kind == kind).Select(parameter => parameter.Name)]
        : null;

    /// <summary>
    /// Goes through Names as the value lists do, so hashes and values come in the same order.
    /// </summary>
    List<int>? Hashes(ParameterKind kind) => Names(kind)?.ConvertAll(StateMachine.Hash);

    protected override void OnCreate()
    {
        base.OnCreate();
        anim = Below<Animator>(inactive: true);
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        // In a fresh battle there is nothing to restore.
        if (stateHashes.Count == 0 || !IsPlaying)
            return;
        // The fields are passed because the properties would read the animator's present values
        // here.
        Restore(ParameterKind.Bool, boolHashes, animatorBools, anim!.SetBool);
        Restore(ParameterKind.Int, intHashes, animatorInts, anim.SetInt);
        Restore(ParameterKind.Float, floatHashes, animatorFloats, anim.SetFloat);
        // Stops at the shortest list or the last layer: three saved layers on an animator with two
        // restore layers 0 and 1.
        foreach (var (layer, (weight, state, time)) in layerWeights.Zip(stateHashes, startTimes).Take(anim.LayerCount).Index())
        {
            anim.SetWeight(layer, weight);
            anim.Play(state, layer, time);
        }
        // No walk goes on after a load.
        anim.SetFloat("MoveSpeed", 0);
    }

    /// <summary>
    /// Matches by hash, not by position, so reordered parameters still get their own values, and a
    /// hash without a parameter of this kind is skipped. Names is null unless the animator is
    /// playing, which the caller checks first.
    /// </summary>
    void Restore<T>(ParameterKind kind, List<int> hashes, List<T> values, Action<string, T> set)
    {
        foreach (var (hash, value) in hashes.Zip(values))
            if (Names(kind)!.Find(name => StateMachine.Hash(name) == hash) is { } name)
                set(name, value);
    }
}
