namespace Engine;

/// <summary>
/// Finds the meshes that never move, thousands in a level, and has chunks draw them together. One that moves leaves its
/// chunk and is drawn by itself until it has stood still for a while.
/// </summary>
sealed class StillMeshes
{
    const float ChunkSize = 4;

    public readonly record struct Key(Material Material, int Layer, bool CastsShadow, int East, int North);

    readonly List<Still> all = [];
    readonly Dictionary<Key, Chunk> chunks = [];

    /// <summary>Grows when something joins or leaves.</summary>
    public int Version { get; private set; }

    public Dictionary<Key, Chunk>.ValueCollection Chunks => chunks.Values;

    public void Look()
    {
        foreach (var renderer in Renderer.Running)
            if (renderer is MeshRenderer { Remembered: null, Mesh: not null } mesh and not SkinnedRenderer)
            {
                var still = new Still(mesh);
                mesh.Remembered = still;
                all.Add(still);
            }
        for (var i = 0; i < all.Count; i++)
            if (!Look(all[i]))
            {
                all[i] = all[^1];
                all.RemoveAt(all.Count - 1);
                i--;
            }
        foreach (var (key, chunk) in chunks)
            if (chunk.IsStale)
            {
                Version++;
                if (!chunk.Refresh())
                    chunks.Remove(key);
            }
    }

    /// <summary>False once it is gone.</summary>
    bool Look(Still still)
    {
        var renderer = still.Renderer;
        // What is switched off is only painted clear, unless it shades the floor: half a level may be away for long.
        if (renderer.IsDestroyed || still.HasMoved() || renderer is { IsRunning: false, CastsShadow: true })
        {
            still.Chunk?.Release(still);
            return !renderer.IsDestroyed;
        }
        if (still.Chunk is { } chunk)
        {
            if (still.HasNewPaint())
                chunk.Repaint(still);
        }
        else if (Time.Frame >= still.From && renderer.IsRunning && renderer.Mesh!.Positions.Length <= Chunk.Most
            && Detail.Of(renderer.Mesh) is not null)
        {
            still.HasNewPaint();
            ChunkAt(renderer).Take(still);
        }
        return true;
    }

    Chunk ChunkAt(MeshRenderer renderer)
    {
        var at = renderer.Bounds.Centre / ChunkSize;
        var key = new Key(renderer.Material, renderer.Object.Layer, renderer.CastsShadow, (int)MathF.Floor(at.X), (int)MathF.Floor(at.Z));
        return chunks.TryGetValue(key, out var chunk) ? chunk : chunks[key] = new Chunk(renderer.Material, renderer.Object.Layer, renderer.CastsShadow);
    }
}
