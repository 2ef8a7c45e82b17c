// Worn and stained, with fine veins.
void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    vec4 stains = texture(noise, p * 0.13), fine = texture(noise, p * 0.9);
    base *= (0.62 + 0.45 * stains.r + 0.25 * fine.r) * (1.0 - 0.25 * stains.a * stains.g);
    wet = 0.35 * stains.g * fine.r;
}
