// A slanting gleam.
void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    float across = fract((p.x + p.y) * 0.35);
    base *= 0.8 + 0.5 * smoothstep(0.45, 0.5, across) * upTo(0.7, 0.05, across);
    wet = 0.9;
}
