// Living matter, on floors and walls alike: wet lumps, and veins that glimmer.
uniform vec4 accent = vec4(1.0);

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    vec4 broad = texture(noise, p * 0.16), fine = texture(noise, p * 0.5 + broad.rg * 0.3);
    float vein = upTo(0.0, 0.022 + blur.x * 0.4, abs(broad.r + 0.12 * fine.g - 0.56)) * smoothstep(0.35, 0.6, broad.g);
    base *= 0.35 + 0.8 * fine.r * (0.5 + broad.g) + 0.25 * fine.a;
    base = mix(base, accent.rgb * accent.rgb * 0.4, vein);
    patternGlow = 0.08 * vein;
    wet = 0.25 + 0.5 * fine.r;
    depth = 0.6;
}
