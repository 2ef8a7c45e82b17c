/// <summary>Keeps the ids of a figure's options apart.</summary>
public sealed class ModelOptionParent : Component
{
    public List<ModelOption> modelOptions = [];
}
