using System.Text;
using System.Text.Json;

namespace QUON.Utils;

/// <summary>What came of reading a file beside the game.</summary>
public sealed record FetchedFile(byte[] Bytes, string? Error = null)
{
    public string Text => Encoding.UTF8.GetString(Bytes);
}

// Plain files: the player's lie in the persistent folder, those that come with the game in the streaming one.
public static partial class ResourceHelper
{
    const string fileScheme = "file://";

    static readonly JsonSerializerOptions layout = new() { WriteIndented = true, IncludeFields = true };

    public static string GetPersistentDataPath(string file) => Path.Combine(UserFolder.Path, file);
    public static string GetStreamingAssetsPath(string file) => Path.Combine(Content.Folder, file);
    public static string LocalToURLPath(string path) => path.Contains(fileScheme) ? path : fileScheme + path;

    public static string EncodeObject(object data) => JsonSerializer.Serialize(data, layout);
    public static T? DecodeObject<T>(string encoded) => JsonSerializer.Deserialize<T>(encoded, layout);

    public static string Read(string path) => File.ReadAllText(path);
    public static T? Read<T>(string path) => DecodeObject<T>(Read(path));
    public static string ReadFromPersistentData(string file) => Read(GetPersistentDataPath(file));
    public static T? ReadFromPersistentData<T>(string file) => Read<T>(GetPersistentDataPath(file));
    public static string ReadFromStreamingAssets(string file) => Read(GetStreamingAssetsPath(file));
    public static T? ReadFromStreamingAssets<T>(string file) => Read<T>(GetStreamingAssetsPath(file));

    /// <summary>Writes a text as it is, anything else as JSON.</summary>
    public static void Save(string path, object contents) => SafeFile.Write(path, contents as string ?? EncodeObject(contents));
    public static void SaveToPersistentData(string file, object contents) => Save(GetPersistentDataPath(file), contents);
    public static void SaveToStreamingAssets(string file, object contents) => Save(GetStreamingAssetsPath(file), contents);

    public static bool Exists(string path) => File.Exists(path);
    public static bool ExistsInPersistentData(string file) => Exists(GetPersistentDataPath(file));
    public static bool ExistsInStreamingAssets(string file) => Exists(GetStreamingAssetsPath(file));

    public static void Delete(string path) => File.Delete(path);
    public static void DeleteFromPersistentData(string file) => Delete(GetPersistentDataPath(file));
    public static void DeleteFromStreamingAssets(string file) => Delete(GetStreamingAssetsPath(file));

    /// <summary>Reads a file and calls back on the main thread, also when the file can't be read.</summary>
    public static void LoadAsync(string filePath, Action<FetchedFile> onLoad)
    {
        Fetch().Forget();

        async Task Fetch()
        {
            FetchedFile fetched;
            try
            {
                fetched = new(await File.ReadAllBytesAsync(filePath.Replace(fileScheme, "")));
            }
            catch (Exception trouble) when (trouble is IOException or UnauthorizedAccessException)
            {
                fetched = new([], trouble.Message);
            }
            onLoad(fetched);
        }
    }

    public static void LoadFromPersistentDataAsync(string file, Action<FetchedFile> onLoad) =>
        LoadAsync(GetPersistentDataPath(file), onLoad);

    public static void LoadFromStreamingAssetsAsync(string file, Action<FetchedFile> onLoad) =>
        LoadAsync(GetStreamingAssetsPath(file), onLoad);

    /// <summary>Reads a file as a text, or as what its JSON describes.</summary>
    public static void ReadAsync<T>(string path, Action<T?> onRead) =>
        LoadAsync(path, file => onRead(typeof(T) == typeof(string) ? (T)(object)file.Text : DecodeObject<T>(file.Text)));

    public static void ReadFromPersistentDataAsync<T>(string file, Action<T?> onRead) =>
        ReadAsync(GetPersistentDataPath(file), onRead);
    public static void ReadFromStreamingAssetsAsync<T>(string file, Action<T?> onRead) =>
        ReadAsync(GetStreamingAssetsPath(file), onRead);
}
