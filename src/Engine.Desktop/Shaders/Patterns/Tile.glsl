// Four glazed tiles to a cell.
void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    vec2 tile = floor(p * 2.0);
    float tone = fract(tile.x * 0.373 + tile.y * 0.619);
    float dirt = texture(noise, p * 0.2).g;
    base *= (0.8 + 0.25 * tone) * (0.85 + 0.25 * dirt) * mix(0.55, 1.0, groove(p * 2.0, blur * 2.0, 0.02));
    wet = 0.35 + 0.35 * dirt;
}
