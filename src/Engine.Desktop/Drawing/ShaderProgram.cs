/*
 * Joins text files and switches into the two halves of a shader, has the card compile them, and
 * passes values to it by name. Each name is looked up on the card once and its place remembered.
 * The Set methods write to whichever shader is in use, so Use must come before them, and again
 * after another shader has been used.
 */
using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>A shader on the graphics card, made of the plain text files beside the program.</summary>
sealed unsafe class ShaderProgram
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "Shaders");

    readonly uint id;
    /// <summary>
    /// A name that the shader does not have is kept too, as -1, and the card ignores values sent
    /// there. So callers may set more than a shader reads.
    /// </summary>
    readonly Dictionary<string, int> places = [];

    /// <summary>Several files make one shader; a name without an ending is a switch, in both halves of it.</summary>
    public ShaderProgram(string vertex, params string[] fragment)
    {
        // A switch becomes a #define line: "MOST 12" turns into "#define MOST 12". Switches lead
        // the vertex half, but in the fragment half they keep their position, so they must be
        // passed before the files that read them. One with a dot in it, such as "MOST 1.5", would
        // be taken for a file name.
        var switches = fragment.Where(part => !Path.HasExtension(part));
        fixed (byte* vertexText = Read([.. switches, vertex]), fragmentText = Read(["common.glsl", .. fragment]))
            id = Rlgl.LoadShaderCode((sbyte*)vertexText, (sbyte*)fragmentText);
        // When compiling or linking fails, the library hands back its own default shader, so that
        // id means failure as much as 0 does.
        if (id == Rlgl.GetShaderIdDefault() || id == 0)
            Desktop.GiveUp($"{LibraryLog.NoDriver} It refuses the shader {vertex} with {string.Join(", ", fragment)}.");
    }

    /// <summary>The frame that last drew with it, where somebody keeps count.</summary>
    public int LastUse { get; set; }

    public void Use() => Rlgl.EnableShader(id);

    public void Free() => Rlgl.UnloadShaderProgram(id);

    public void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int);
    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);
    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);
    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);
    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);
    /// <summary>
    /// Relies on Colour lying in memory as four floats in a row, since only its address is passed
    /// on.
    /// </summary>
    public void Set(string name, Colour value) => Set(name, &value, ShaderUniformDataType.Vec4);
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Place(name), value);

    public void Set(string name, ReadOnlySpan<Vector3> values) => Set(name, values, ShaderUniformDataType.Vec3);
    public void Set(string name, ReadOnlySpan<Vector4> values) => Set(name, values, ShaderUniformDataType.Vec4);

    public void Set(string name, ReadOnlySpan<Matrix4x4> values)
    {
        fixed (Matrix4x4* first = values)
            Rlgl.SetUniformMatrices(Place(name), first, values.Length);
    }

    public void SetNamedValues(Material material)
    {
        foreach (var (name, value) in material.Colours)
            Set(name, value);
        foreach (var (name, value) in material.Numbers)
            Set(name, value);
    }

    /// <summary>Reads a texture through one of the card's slots; slot 0 belongs to the library.</summary>
    public void SetTexture(string name, int slot, uint texture)
    {
        // The shader is told the number of the slot, not of the texture. Going back to slot 0
        // matters, for otherwise the library's next texture would replace this one.
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
        Set(name, slot);
    }

    void Set<T>(string name, ReadOnlySpan<T> values, ShaderUniformDataType type) where T : unmanaged
    {
        fixed (T* first = values)
            Rlgl.SetUniform(Place(name), first, (int)type, values.Length);
    }

    void Set(string name, void* value, ShaderUniformDataType type) => Rlgl.SetUniform(Place(name), value, (int)type, 1);

    int Place(string name)
    {
        if (places.TryGetValue(name, out var place))
            return place;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return places[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    public static bool Exists(string file) => File.Exists(Path.Combine(folder, file));

    static byte[] Read(params string[] files)
    {
        var parts = files.Select(file => Path.HasExtension(file) ? File.ReadAllText(Path.Combine(folder, file)) : "#define " + file);
        // The version has to stand first in GLSL, ahead of the switches, so the files must not
        // bring their own. The zero at the end is there because the library reads C strings.
        return Encoding.ASCII.GetBytes($"#version 330\n{string.Join('\n', parts)}\0");
    }
}
