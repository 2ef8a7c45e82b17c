// Open ground under drifts that the wind has drawn out. It has no cells: nobody walks there.
#define ROUGH
void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    vec4 drifts = texture(noise, vec2(p.x + 0.4 * p.y, 2.5 * p.y) * 0.03), grit = texture(noise, p * 0.55);
    base *= mix(vec3(0.62, 0.7, 0.85), vec3(1.0), smoothstep(0.35, 0.65, drifts.r + 0.1 * (grit.g - 0.5)));
    base *= 0.92 + 0.16 * grit.r;
    wet = 0.0;
    depth = 1.0;
}
