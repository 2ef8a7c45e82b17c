// Open ground with patches of moss. It has no cells: nobody walks there.
#define ROUGH
void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    vec4 patches = texture(noise, p * 0.045), grit = texture(noise, p * 0.55);
    base *= mix(vec3(1.0), vec3(0.5, 0.85, 0.62), smoothstep(0.42, 0.6, patches.r + 0.2 * (grit.g - 0.5)));
    base *= 0.6 + 0.45 * grit.r + 0.35 * grit.b;
    wet = 0.0;
    depth = 1.0;
}
