namespace Engine;

/// <summary>A shader for the bare shapes of meshes, built twice: what has no bones doesn't pay for them.</summary>
sealed class Unlit(string fragment)
{
    readonly ShaderProgram rigid = new("surface.vs", fragment), boned = new("surface.vs", "SKINNED", fragment);

    public void Aim(in Matrix4x4 toPicture)
    {
        Use(skinned: false).Set("toPicture", toPicture);
        Use(skinned: true).Set("toPicture", toPicture);
    }

    public ShaderProgram Use(bool skinned)
    {
        var shader = skinned ? boned : rigid;
        shader.Use();
        return shader;
    }
}
