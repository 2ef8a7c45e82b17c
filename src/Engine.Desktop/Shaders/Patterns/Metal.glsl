// Plates, brushed this way and that, with a rivet in each corner.
void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    vec2 cell = floor(p);
    float turned = mod(cell.x + cell.y, 2.0);
    vec4 brush = texture(noise, mix(p, p.yx, turned) * vec2(0.4, 5.0));
    vec2 rivet = abs(fract(p) - 0.5) - 0.42;
    float worn = texture(noise, p * 0.11).g;
    base *= (0.62 + 0.14 * brush.r + 0.16 * turned * brush.g + 0.3 * worn) * mix(1.35, 1.0, smoothstep(0.0003, 0.0006, dot(rivet, rivet)));
    wet = 0.2 + 0.5 * brush.r * worn;
}
