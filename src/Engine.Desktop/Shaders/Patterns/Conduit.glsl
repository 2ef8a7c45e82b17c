// Heavy plates between ribs, along which runs a pipe of light.
uniform vec4 accent = vec4(1.0);

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    float height = p.y - 0.5, soft = blur.y + 0.003, worn = texture(noise, p * 0.3).g;
    float rib = 1.0 - groove(p.xx, blur.xx, 0.07), channel = upTo(0.09, soft, abs(height - 1.0));
    float pipe = upTo(0.022, soft, abs(height - 1.0)) * (1.0 - rib);
    base *= (0.65 + 0.55 * worn) * mix(1.0 - 0.65 * channel, 1.5, rib) * mix(0.5, 1.0, smoothstep(0.25, 0.25 + soft, height));
    base = mix(base, accent.rgb * accent.rgb, pipe);
    patternGlow = 0.35 * pipe;
    wet = 0.4;
    depth = 1.0;
}
