// Dark plates; every few cells one has slots, and the light from below comes through.
uniform vec4 accent = vec4(1.0);

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    vec2 cell = floor(p), within = abs(fract(p) - 0.5);
    float isOpen = step(0.8, fract(cell.x * 0.381 + cell.y * 0.617 + 0.3)), worn = texture(noise, p * 0.17).g;
    float slots = upTo(0.2 - 3.0 * blur.x, 6.0 * blur.x, abs(fract(p.x * 7.0) - 0.5)) * step(max(within.x, within.y), 0.29);
    base *= (0.6 + 0.55 * worn) * mix(1.0, 1.25, step(0.42, max(within.x, within.y))) * (1.0 - 0.45 * slots);
    base = mix(base, accent.rgb * accent.rgb * 0.5, slots * isOpen);
    patternGlow = 0.07 * slots * isOpen;
    wet = 0.25 + 0.3 * worn;
    depth = 0.4;
}
