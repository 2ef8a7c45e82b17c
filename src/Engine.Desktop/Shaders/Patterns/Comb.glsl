// Small six-sided tiles; now and then one is of the second colour.
uniform vec4 accent = vec4(1.0);

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    const vec2 grid = vec2(1.0, 1.7320508);
    vec2 q = p * 3.0, a = mod(q, grid) - grid * 0.5, b = mod(q - grid * 0.5, grid) - grid * 0.5;
    vec2 within = dot(a, a) < dot(b, b) ? a : b, tile = q - within;
    float rim = 0.5 - max(dot(abs(within), grid * 0.5), abs(within.x));
    vec4 lot = textureLod(noise, tile * 0.137, 0.0);
    base = mix(base, accent.rgb * accent.rgb, 0.4 * smoothstep(0.62, 0.7, lot.r));
    base *= (0.88 + 0.2 * lot.b) * mix(0.72, 1.0, smoothstep(0.0, 0.02 + 3.0 * blur.x, rim));
    wet = 0.5;
    depth = 0.5;
}
