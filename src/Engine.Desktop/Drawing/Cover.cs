using Raylib_cs;

namespace Engine;

/// <summary>Runs a shader for every pixel of what is drawn to.</summary>
sealed class Cover(params string[] fragment)
{
    readonly uint corners = Rlgl.LoadVertexArray();

    public ShaderProgram Shader { get; } = new("cover.vs", fragment);

    public void Draw(bool blends = false)
    {
        Rlgl.DisableDepthTest();
        if (!blends)
            Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableVertexArray(corners);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.EnableDepthTest();
    }
}
