/// <summary>Keeps the ids of a figure's options apart.</summary>
public sealed class ModelOptionParent : Component
{
    /// <summary>No two of them get the same id.</summary>
    public List<ModelOption> modelOptions = [];

    public string GetGUID(string prefix) => TGUIDs.GetNewGUID(prefix, HashComparator);

    /// <summary>One of the options has this id.</summary>
    public bool HashComparator(string candidate) => modelOptions.Living().Exists(option => option.Hash == candidate);
}
