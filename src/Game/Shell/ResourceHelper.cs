namespace QUON.Utils;

/// <summary>Loads what is named by its address.</summary>
public static class ResourceHelper
{
    /// <summary>None when there is no such template, or it lacks the component.</summary>
    public static Task<T?> LoadCachedPrefab<T>(string address) where T : Component =>
        Task.FromResult(Templates.Get(address).OrNone()?.Get<T>());
}
