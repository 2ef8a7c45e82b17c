// The colours of the mesh and nothing else: figures, most things.
void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    depth = 1.0;
}
