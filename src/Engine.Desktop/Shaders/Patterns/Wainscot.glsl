// Boards of the second colour up to the hip, under a rail and striped paper.
uniform vec4 accent = vec4(1.0);

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    float height = p.y - 0.5, soft = blur.y + 0.003, grain = texture(noise, p * vec2(2.0, 0.15)).r;
    vec3 boards = accent.rgb * accent.rgb * (0.65 + 0.6 * grain) * mix(0.5, 1.0, groove(p.xx * 3.0, blur.xx * 3.0, 0.03));
    base *= 0.9 + 0.12 * step(0.5, fract(p.x * 5.0));
    base = mix(boards, base, smoothstep(0.62, 0.62 + soft, height));
    base = mix(base, accent.rgb * accent.rgb * 1.5, upTo(0.025, soft, abs(height - 0.63)));
    wet = 0.15;
    depth = 1.0;
}
