// Shared by all shaders that colour the world.
uniform float grey;         // 0 in full colour, 1 without any
uniform float brightness;
uniform vec4 frame;         // the picture's lower left corner and size in pixels

float hash(vec2 p)
{
    vec3 q = fract(vec3(p.xyx) * 0.1031);
    q += dot(q, q.yzx + 33.33);
    return fract((q.x + q.y) * q.z);
}

float noise(vec2 p)
{
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + vec2(1, 1)), f.x), f.y);
}

// Colours are summed as light and brought to the screen here, so that no pass over the whole picture is needed.
vec3 toScreen(vec3 light)
{
    vec2 place = (gl_FragCoord.xy - frame.xy) / frame.zw - 0.5;
    light *= 1.5 * brightness * (1.0 - 0.7 * dot(place, place));
    light = mix(light, vec3(dot(light, vec3(0.3, 0.6, 0.1))), grey);
    light = light * (2.51 * light + 0.03) / (light * (2.43 * light + 0.59) + 0.14);
    return pow(light, vec3(1.0 / 2.2));
}
