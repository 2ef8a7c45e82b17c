// A soft pile that takes all gleam away.
void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    vec4 pile = texture(noise, p * 1.6);
    base *= 0.65 + 0.3 * pile.b + 0.25 * pile.r;
    wet = 0.0;
    depth = 0.7;
}
