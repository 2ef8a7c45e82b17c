// Smooth panels with a stripe at the height of a hand.
uniform vec4 accent = vec4(1.0);

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    float height = p.y - 0.5, soft = blur.y + 0.003;
    float stripe = upTo(0.07, soft, abs(height - 0.95)) + upTo(0.012, soft, abs(height - 0.8));
    base = mix(base, accent.rgb * accent.rgb, stripe);
    base *= mix(0.65, 1.0, groove(p.xx, blur.xx, 0.008)) * mix(0.3, 1.0, smoothstep(0.1, 0.1 + soft, height));
    wet = 0.45;
    depth = 1.0;
}
