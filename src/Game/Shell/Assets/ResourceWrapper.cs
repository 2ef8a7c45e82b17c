using QUON.Utils;

namespace ZORV_HORDE;

/// <summary>Assets that are needed at once. Content keeps each for the whole run, so there is nothing to keep here.</summary>
public static class ResourceWrapper
{
    /// <summary>The asset of an address; none when there is no such asset.</summary>
    /// <exception cref="InvalidCastException">It is of another kind.</exception>
    public static T? Load<T>(string path) where T : class => (T?)ResourceHelper.Load(path).Result;
}
