// Wall panels a metre wide above a dark skirting board, with a cap along the top.
void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    float dirt = texture(noise, p * vec2(0.21, 0.11)).r, upright = step(abs(n.y), 0.7);
    float height = p.y - 0.5, soft = blur.y + 0.004;
    float tone = 0.85 + 0.3 * fract(floor(p.x) * 0.619) + 0.35 * (dirt - 0.5);
    tone *= mix(0.5, 1.0, groove(p.xx, blur.xx, 0.012));
    tone *= mix(0.4, 1.0, smoothstep(0.12 - soft, 0.12 + soft, height));
    tone *= mix(1.0, 0.55, upTo(0.02, soft, abs(height - 1.05)));
    base *= mix(0.8, tone, upright);
    wet = 0.3 * dirt;
    depth = 1.0;
}
