// Lamps pool light in dark rooms; a weak light from above casts the shadows; a cool rim lifts figures off the floor.
const int PLAIN = 0, METAL = 1, WOOD = 2, STONE = 3, GLASS = 4, CARPET = 5, TILE = 6;

in vec3 position;
in vec3 normal;
in vec4 colour;
in vec2 shine;
in vec3 rest;
out vec4 pixel;

uniform vec3 eye;
uniform vec4 paint;
uniform vec2 gloss;         // gloss and glow of the material
uniform int pattern;
uniform float rim;
uniform float seen;         // 1 in full view, less in the fog; in a chunk the colours' opacity says it for each mesh
uniform float dissolve;

uniform vec4 lamps[32];     // place, reach
uniform vec3 lampColours[32];
uniform int near[8];        // those that reach this object
uniform int nearCount;

uniform vec3 sky;           // where the light from above goes
uniform vec3 skyColour;
uniform mat4 toSky;
uniform float shadows;
uniform sampler2D shadowMap;

float sunlight(vec3 n)
{
    if (shadows < 0.5)
        return 1.0;
    vec3 uv = (vec4(position + n * 0.03, 1.0) * toSky).xyz * 0.5 + 0.5;
    float sum = 0.0;
    for (int x = -1; x <= 1; x++)
        for (int y = -1; y <= 1; y++)
            sum += uv.z - 0.0004 > texture(shadowMap, uv.xy + vec2(x, y) * 0.0006).r ? 0.0 : 1.0;
    return sum / 9.0;
}

void main()
{
    if (dissolve > 0.0 && noise(rest.xy * 30.0 + rest.z * 17.0) < dissolve)
        discard;
    vec3 n = normalize(normal), view = normalize(eye - position);
    vec3 base = pow(colour.rgb * paint.rgb, vec3(2.0));
    float wet = max(shine.x, gloss.x);
    if (pattern != PLAIN)
    {
        vec2 tile = fract(position.xz + 0.5);
        float edge = min(min(tile.x, 1.0 - tile.x), min(tile.y, 1.0 - tile.y));
        base *= mix(0.35, 1.0, smoothstep(0.01, 0.035, edge));
        base *= 0.8 + 0.35 * noise(position.xz * 7.0) + 0.15 * noise(position.xz * 40.0);
        wet = 0.4 * noise(position.xz * 3.0);
    }

    float open = sunlight(n);
    vec3 sum = base * mix(vec3(0.05, 0.06, 0.10), vec3(0.11, 0.13, 0.20), n.y * 0.5 + 0.5);
    sum += base * skyColour * open * max(dot(n, -sky), 0.0);
    for (int i = 0; i < nearCount; i++)
    {
        vec4 lamp = lamps[near[i]];
        vec3 to = lamp.xyz - position;
        float square = dot(to, to), far = square / (lamp.w * lamp.w);
        if (far >= 1.0)
            continue;
        float fade = (1.0 - far * far) * (1.0 - far * far) / (1.0 + square * 0.35);
        vec3 light = to * inversesqrt(square);
        float gleam = wet * pow(max(dot(n, normalize(light + view)), 0.0), 40.0);
        sum += (0.35 + 0.65 * open) * lampColours[near[i]] * fade * (base * clamp(dot(n, light) * 0.8 + 0.2, 0.0, 1.0) + gleam);
    }
    sum += rim * pow(1.0 - max(dot(n, view), 0.0), 3.0) * base * vec3(0.6, 1.0, 1.4);
    sum += base * max(shine.y, gloss.y) * 3.0;
    pixel = vec4(toScreen(sum * seen * colour.a), paint.a);
}
