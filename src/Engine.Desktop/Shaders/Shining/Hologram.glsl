// A shape of light: clear in the middle, bright at its outline, in lines that the material's offset moves upward.
vec4 look(float facing, vec4 paint, out float glow)
{
    float rim = 1.0 - facing, lines = smoothstep(0.15, 0.35, abs(fract((rest.y - offset.y) * 9.0) - 0.5));
    glow = 0.0;
    return vec4(paint.rgb + 0.35 * rim * rim, paint.a * (0.45 + 0.55 * rim) * (0.6 + 0.4 * lines));
}
