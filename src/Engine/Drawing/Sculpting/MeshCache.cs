using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// Keeps sculpted meshes in the user's cache folder, one file for each figure. A file that is old, damaged or can't be
/// read only costs the time to sculpt anew.
/// </summary>
static class MeshCache
{
    public static string Folder { get; set; } = Path.Combine(UserFolder.CachePath, "models");

    /// <summary>The mesh kept under a name, if it was made from the same key; else a new one.</summary>
    public static Mesh Get(string name, byte[] key, Func<Mesh> make)
    {
        var path = Path.Combine(Folder, name + ".mesh");
        if (Load(path, key) is { } known)
            return known;
        var mesh = make();
        Save(path, key, mesh);
        return mesh;
    }

    static Mesh? Load(string path, byte[] key)
    {
        try
        {
            var file = File.ReadAllBytes(path);
            var body = file.AsSpan(0, file.Length - SHA256.HashSizeInBytes);
            if (!body.StartsWith(key) || !file.AsSpan(body.Length).SequenceEqual(SHA256.HashData(body)))
                return null;
            using var reader = new BinaryReader(new MemoryStream(file, key.Length, body.Length - key.Length));
            return Read(reader);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return null;
        }
    }

    static void Save(string path, byte[] key, Mesh mesh)
    {
        // Written aside under a name of its own and then moved: another program finds the old file or the new one.
        var aside = $"{path}.{Guid.NewGuid():N}";
        try
        {
            Directory.CreateDirectory(Folder);
            var stream = new MemoryStream();
            using var writer = new BinaryWriter(stream);
            writer.Write(key);
            Write(writer, mesh);
            writer.Write(SHA256.HashData(stream.GetBuffer().AsSpan(0, (int)stream.Length)));
            File.WriteAllBytes(aside, stream.ToArray());
            File.Move(aside, path, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (File.Exists(aside))
                File.Delete(aside);
        }
    }

    static void Write(BinaryWriter writer, Mesh mesh)
    {
        void Array<T>(T[] values) where T : unmanaged
        {
            writer.Write(values.Length);
            writer.Write(MemoryMarshal.AsBytes<T>(values));
        }
        Array(mesh.Positions);
        Array(mesh.Normals);
        Array(mesh.Triangles);
        Array(mesh.Colours);
        Array(mesh.Shine);
        Array(mesh.BoneIds);
        Array(mesh.BoneWeights);
        writer.Write(mesh.Bones.Length);
        foreach (var bone in mesh.Bones)
        {
            writer.Write(bone.Name);
            writer.Write(bone.Parent);
            Array([bone.Pivot]);
        }
    }

    static Mesh Read(BinaryReader reader)
    {
        T[] Array<T>() where T : unmanaged
        {
            var values = new T[reader.ReadInt32()];
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
            return values;
        }
        return new(Array<Vector3>(), Array<Vector3>(), Array<ushort>())
        {
            Colours = Array<byte>(), Shine = Array<Vector2>(),
            BoneIds = Array<byte>(), BoneWeights = Array<Vector4>(),
            Bones = [.. Enumerable.Range(0, reader.ReadInt32())
                .Select(_ => new Bone(reader.ReadString(), reader.ReadInt32(), Array<Vector3>()[0]))],
        };
    }
}
