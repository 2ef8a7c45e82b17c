// Rubber slats with a painted arrow on every fourth; the material's offset sets them going.
uniform vec4 accent = vec4(1.0);

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    float arrow = fract(2.0 * (p.y + abs(rest.x)));
    base = mix(base, accent.rgb * accent.rgb, upTo(0.1, 2.0 * blur.y, abs(arrow - 0.5)) * step(abs(rest.x), 0.2));
    base *= mix(0.35, 1.0, groove(p.yy * 8.0, blur.yy * 8.0, 0.1));
    wet = 0.3;
    depth = 1.0;
}
