// Corrugated sheets over a band of warning stripes.
uniform vec4 accent = vec4(1.0);

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    float height = p.y - 0.5, soft = blur.y + 0.003, dirt = texture(noise, p * vec2(0.5, 0.08)).r;
    float rib = abs(fract(p.x * 4.0) - 0.5) * 2.0, band = upTo(0.3, soft, height);
    float warning = upTo(0.25 - 2.0 * soft, 4.0 * soft, abs(fract((p.x + height) * 2.0) - 0.5));
    base *= mix(0.6, 1.1, smoothstep(0.25, 0.6, rib));
    base = mix(base, mix(vec3(0.015), accent.rgb * accent.rgb * 0.7, warning), band) * (0.65 + 0.6 * dirt);
    wet = 0.25;
    depth = 1.0;
}
