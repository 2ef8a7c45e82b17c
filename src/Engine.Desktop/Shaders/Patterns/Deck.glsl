// Poured slabs with oil on them, and a worn painted cross where every third pair of joints meets.
uniform vec4 accent = vec4(1.0);

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    vec4 stains = texture(noise, p * 0.13), grit = texture(noise, p * 0.9);
    vec2 away = abs(fract(p / 3.0 + 0.5) - 0.5) * 3.0;
    float mark = upTo(0.06, blur.x, min(away.x, away.y)) * step(max(away.x, away.y), 0.34);
    float oil = smoothstep(0.58, 0.72, stains.r);
    base *= (0.7 + 0.3 * stains.g + 0.2 * grit.b) * (1.0 - 0.4 * oil);
    base = mix(base, accent.rgb * accent.rgb * 0.6, mark * smoothstep(0.25, 0.5, grit.r));
    wet = 0.08 + 0.6 * oil;
    depth = 0.45;
}
