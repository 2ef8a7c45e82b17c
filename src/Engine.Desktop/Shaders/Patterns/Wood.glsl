// Four planks to a cell, each of its own tone.
void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    float row = floor(p.y * 4.0);
    vec2 plank = vec2(p.x * 0.5 + fract(row * 0.377) * 2.0, p.y * 4.0);
    vec2 gap = 0.5 - abs(fract(plank) - 0.5);
    vec2 tone = fract(floor(plank) * vec2(0.373, 0.619) + floor(plank).yx * 0.271);
    float grain = texture(noise, vec2(p.x * 0.12, p.y * 1.7) + tone).r;
    base *= (0.6 + 0.55 * grain) * (0.75 + 0.5 * tone.x) * mix(0.45, 1.0, smoothstep(0.0, 0.012 + max(blur.x, blur.y), min(gap.x * 2.0, gap.y * 0.25)));
    wet = 0.12 + 0.15 * grain;
    depth = 0.55;
}
