/// <summary>Ids by which saves find an object again: a prefix for its kind and a GUID.</summary>
public static class TGUIDs
{
    /// <summary>Draws until the id isn't in use; empty, with an error in the log, when every attempt was.</summary>
    public static string GetNewGUID(string _prefix, Func<string, bool>? _exists = null, int _retryAttempts = 50)
    {
        for (var attempt = 0; attempt < _retryAttempts; attempt++)
        {
            var id = _prefix + Guid.NewGuid();
            if (_exists?.Invoke(id) != true)
                return id;
        }
        Log.Error("Failed to generate GUID");
        return "";
    }
}
