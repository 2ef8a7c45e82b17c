// Shared by all shaders that colour the world.
uniform float grey;         // 0 in full colour, 1 without any
uniform float brightness;
uniform vec4 frame;         // the picture's lower left corner and size in pixels

// Colours are summed as light and brought to the screen here, so that no pass over the whole picture is needed.
vec3 toScreen(vec3 light)
{
    vec2 place = (gl_FragCoord.xy - frame.xy) / frame.zw - 0.5;
    light *= brightness * (1.0 - 0.8 * dot(place, place));
    light = mix(light, vec3(dot(light, vec3(0.3, 0.6, 0.1))), grey);
    light = light * (2.51 * light + 0.03) / (light * (2.43 * light + 0.59) + 0.14);
    return sqrt(light);
}

in vec3 rest;               // for patterns: the place on the mesh
uniform sampler2D noise;    // clouds, other clouds, grain, veins

// 0 in a groove of this half width around whole numbers, 1 beside it; it fades out where it is finer than a pixel.
float groove(vec2 p, vec2 blur, float halfWidth)
{
    vec2 away = 0.5 - abs(fract(p) - 0.5);
    vec2 open = smoothstep(halfWidth - blur * 0.5, halfWidth + blur, away);
    return min(open.x, open.y);
}
