/// <summary>A material, and its place on a renderer.</summary>
public sealed class TextureSwapParams
{
    /// <summary>A renderer has one material, number 0; any other number is skipped.</summary>
    public int elementToAlter;

    /// <summary>The material that is put there.</summary>
    public Material? newTexture;
}

/// <summary>Gives the renderer beside it another material, which a save keeps. The fog lies on the renderer, and stays.</summary>
public sealed class MaterialSwapper : GameBehaviour
{
    /// <summary>The materials to swap, in this order.</summary>
    public List<TextureSwapParams> texturesToSwap = [];

    /// <summary>It swaps as soon as the level is loaded.</summary>
    [Data, GameSave] bool allowSwap;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (allowSwap)
            SwapMaterials();
    }

    public void SwapMaterials()
    {
        if (texturesToSwap.Count == 0 || Get<Renderer>().OrNone() is not { } renderer)
            return;
        allowSwap = true;
        foreach (var swap in texturesToSwap)
            if (swap.elementToAlter == 0)
                renderer.Material = swap.newTexture ?? Material.Standard;
    }
}
