using QUON.Utils;

/// <summary>Keeps what screens have loaded under a name of their choice, until they let go of it.</summary>
public sealed class AddressableManager : Singleton<AddressableManager>
{
    readonly Dictionary<string, AssetHandle> assetOperationList = [];

    public SceneLoad? CurrentSceneInstance { get; set; }

    public bool HasAssetOperationHandle(string key) => assetOperationList.ContainsKey(key);

    /// <summary>Keeps what was loaded under a key. The first for a key stays.</summary>
    public void SetAssetOperationHandle(string key, AssetHandle handle) => assetOperationList.TryAdd(key, handle);

    public AssetHandle GetAssetOperationHandle(string key) => assetOperationList.GetValueOrDefault(key) ?? new(null);

    public void ReleaseKey(string key) => assetOperationList.Remove(key);
}
