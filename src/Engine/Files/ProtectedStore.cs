/*
 * Holds all secrets as one JSON object, encrypted with AES-GCM in a single file, and caches
 * nothing between calls. Reading decrypts the whole file; a change loads it, alters it and writes
 * all of it back. The key is made when none can be read, and must then stay the same, since
 * another can't open the store.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>Keeps credentials encrypted, in a file of the player alone, with the key in another folder.</summary>
public static class ProtectedStore
{
    const int KeySize = 32;

    /// <summary>What is stored under a name; empty when nothing is.</summary>
    public static string Get(string name) => (string?)Load()[name] ?? "";

    public static void Set(string name, string secret) => Change(secrets => secrets[name] = secret);

    public static void Delete(string name) => Change(secrets => secrets.Remove(name));

    static string StorePath => Path.Combine(UserFolder.Path, "credentials");
    static string KeyPath => Path.Combine(UserFolder.KeyPath, "key");

    static JsonObject Load() =>
        Read(StorePath, text => JsonNode.Parse(Decrypt(text))!.AsObject()) ?? [];

    static void Change(Action<JsonObject> change)
    {
        var secrets = Load();
        change(secrets);
        SafeFile.Write(StorePath, Encrypt(Encoding.UTF8.GetBytes(secrets.ToJsonString())), keepLast: true);
    }

    static string Encrypt(byte[] plain)
    {
        // A nonce used twice under one key would break AES-GCM, so each write draws its own.
        var nonce = RandomNumberGenerator.GetBytes(AesGcm.NonceByteSizes.MaxSize);
        var tag = new byte[AesGcm.TagByteSizes.MaxSize];
        var hidden = new byte[plain.Length];
        using var cipher = new AesGcm(Key(), tag.Length);
        cipher.Encrypt(nonce, plain, hidden, tag);
        // Decrypt cuts by this order: 12 bytes of nonce, 16 of tag, then the text. 20 bytes of
        // JSON make 48, or 64 characters.
        return Convert.ToBase64String([.. nonce, .. tag, .. hidden]);
    }

    static byte[] Decrypt(string text)
    {
        var all = Convert.FromBase64String(text).AsSpan();
        var (nonce, tag) = (AesGcm.NonceByteSizes.MaxSize, AesGcm.TagByteSizes.MaxSize);
        var plain = new byte[all.Length - nonce - tag];
        using var cipher = new AesGcm(Key(), tag);
        // Throws when key or content doesn't fit the tag; SafeFile.Read then sets that file aside
        // and tries the version before.
        cipher.Decrypt(all[..nonce], all[(nonce + tag)..], all.Slice(nonce, tag), plain);
        return plain;
    }

    static byte[] Key()
    {
        // A key of another length counts as damage too, so the copy gets its turn.
        var key = Read(KeyPath, text => Convert.FromBase64String(text) is { Length: KeySize } key
            ? key
            : throw new FormatException("Wrong length."));
        if (key == null)
            SafeFile.Write(KeyPath, Convert.ToBase64String(key = RandomNumberGenerator.GetBytes(KeySize)), keepLast: true);
        return key;
    }

    /// <summary>Both files are written once, and may have lost a copy since.</summary>
    static T? Read<T>(string path, Func<string, T?> parse) where T : class
    {
        var found = SafeFile.Read(path, parse);
        if (found != null)
            SafeFile.KeepTwo(path);
        return found;
    }
}
