namespace Engine;

/// <summary>One copy on the graphics card for each mesh in use; those that nobody has drawn for long are let go.</summary>
sealed class CardMeshes
{
    const int IdleFrames = 600;

    readonly Dictionary<Mesh, CardMesh> copies = new(ReferenceEqualityComparer.Instance);

    public CardMesh Of(Mesh mesh)
    {
        if (!copies.TryGetValue(mesh, out var copy) || !copy.HasLevels && Detail.Of(mesh) is not null)
        {
            copy?.Free();
            copies[mesh] = copy = new(mesh, Detail.Of(mesh));
        }
        copy.LastUse = Time.Frame;
        return copy;
    }

    public void Sweep()
    {
        if (Time.Frame % IdleFrames != 0)
            return;
        var before = copies.Count;
        foreach (var (mesh, copy) in copies)
            if (Time.Frame - copy.LastUse > IdleFrames)
            {
                copy.Free();
                copies.Remove(mesh);
            }
        if (copies.Count < before)
            FreedMemory.GiveBack();
    }
}
