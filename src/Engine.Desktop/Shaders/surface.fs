// A pattern's lay() is put before this file. Drivers without a graphics card run both ways of every "if", so what can be
// decided earlier is: DISSOLVES, SHADOWS. Loops they do leave.
//
// Lamps pool light in dark rooms; a weak light from above casts the shadows; a cool rim lifts figures off the floor.
in vec3 position;
in vec3 normal;
in vec4 colour;
in vec2 shine;
out vec4 pixel;

uniform vec3 eye;
uniform vec4 paint;
uniform vec2 gloss;         // gloss and glow of the material
uniform float rim;
uniform float seen;         // 1 in full view, less in the fog; in a chunk the colours' opacity says it for each mesh
uniform float dissolve;

uniform vec4 lamps[32];     // place, reach
uniform vec3 lampColours[32];
uniform vec3 lampLow[32];   // the corners of the room that the light stays in
uniform vec3 lampHigh[32];
uniform int near[8];        // those that reach this object
uniform int nearCount;

uniform vec3 sky;           // where the light from above goes
uniform vec3 skyColour;
uniform mat4 toSky;
uniform sampler2D shadowMap;
uniform mat4 toCorners;
uniform sampler2D corners;  // how open the floor is to all sides

uniform vec4 figures[24];   // what stays in view: place, radius
uniform int figureCount;
uniform int veil;           // 0 draws what is closed; 1, later and over the figures, what is left of the rest

// From 0 to 1: how far a wall between the eye and a figure has opened here.
float opened()
{
    float most = 0.0;
    for (int i = 0; i < figureCount; i++)
    {
        vec3 to = figures[i].xyz - eye, here = position - eye;
        float aside = length(here - to * (dot(here, to) / dot(to, to))) / figures[i].w;
        // Measured along the floor, or the top of a wall behind the figure would count as nearer.
        float before = dot(to.xz - here.xz, to.xz) / (length(to.xz) + 0.001);
        most = max(most, (1.0 - smoothstep(0.55, 1.1, aside)) * smoothstep(0.0, 0.35, before));
    }
    return most;
}

#ifdef SHADOWS
float lit(ivec2 texel, float depth)
{
    return step(depth, texelFetch(shadowMap, texel, 0).r);
}

// Four by four texels, weighted by a smooth curve so that no steps show. Nearly everywhere the corners and the middle
// agree, and the other looks are saved.
float sunlight(vec3 n)
{
    vec3 uv = (vec4(position + n * 0.07, 1.0) * toSky).xyz * 0.5 + 0.5;
    float size = float(textureSize(shadowMap, 0).x), depth = uv.z - 0.0004;
    vec2 at = uv.xy * size - 1.5, within = clamp(at, 0.0, size - 4.0), t = fract(within), u = 1.0 - t;
    ivec2 first = ivec2(within);
    float rough = lit(first, depth) + lit(first + ivec2(3, 0), depth) + lit(first + ivec2(0, 3), depth)
        + lit(first + 3, depth) + lit(ivec2(within + 1.5), depth);
    int rows = rough > 0.5 && rough < 4.5 ? 4 : 0;
    mat4x2 weights = mat4x2(u * u * u, 4.0 + t * t * (3.0 * t - 6.0), 4.0 + u * u * (3.0 * u - 6.0), t * t * t);
    vec4 across = vec4(weights[0].x, weights[1].x, weights[2].x, weights[3].x);
    float sum = 0.0;
    for (int y = 0; y < rows; y++)
        sum += weights[y].y * dot(across, vec4(lit(first + ivec2(0, y), depth), lit(first + ivec2(1, y), depth),
            lit(first + ivec2(2, y), depth), lit(first + ivec2(3, y), depth)));
    return at != within ? 1.0 : rows > 0 ? sum / 36.0 : rough / 5.0;
}
#else
float sunlight(vec3 n) { return 1.0; }
#endif

void main()
{
    float gap = opened();
    if ((gap > 0.0) != (veil > 0))
        discard;
#ifdef DISSOLVES
    if (texture(noise, rest.xy + rest.z * 0.7).r * 0.8 + 0.1 < dissolve)
        discard;
#endif
    vec3 n = normalize(normal), view = normalize(eye - position);
    vec3 base = colour.rgb * paint.rgb;
    base *= base;
    float wet = max(shine.x, gloss.x);

    vec3 side = abs(n);
    vec2 p = (side.y > 0.7 ? position.xz : side.x > side.z ? position.zy : position.xy) + 0.5;
    vec2 blur = fwidth(p);
    float depth = 0.35;
    lay(n, p, blur, base, wet, depth);
    // Thin grooves on the edges of the cells show the grid without lines on top.
    if (side.y > 0.7)
        base *= mix(depth, 1.0, groove(p, blur, 0.018));

    // A surface that turns away from the light above has no shadow of its own, which would flicker.
    float facing = max(dot(n, -sky), 0.0), open = mix(1.0, sunlight(n), smoothstep(0.0, 0.3, facing));
    vec2 before = (vec4(position + n * 0.12, 1.0) * toCorners).xy * 0.5 + 0.5;
    float corner = mix(textureLod(corners, before, 0.0).r, 1.0, smoothstep(0.0, 1.0, position.y));
    vec3 sum = base * mix(vec3(0.03, 0.035, 0.06), vec3(0.07, 0.085, 0.13), n.y * 0.5 + 0.5);
    sum += base * skyColour * open * facing;
    for (int i = 0; i < nearCount; i++)
    {
        int lamp = near[i];
        vec3 to = lamps[lamp].xyz - position;
        float square = dot(to, to), far = square / (lamps[lamp].w * lamps[lamp].w);
        vec3 outside = max(max(lampLow[lamp] - position, position - lampHigh[lamp]), 0.0);
        float inRoom = 1.0 - 2.5 * dot(outside, vec3(1.0));
        if (far >= 1.0 || inRoom <= 0.0)
            continue;
        float fade = (1.0 - far * far) * (1.0 - far * far) / (1.0 + square * 0.35) * inRoom;
        vec3 light = to * inversesqrt(square);
        float gleam = max(dot(n, normalize(light + view)), 0.0);
        gleam *= gleam; gleam *= gleam; gleam *= gleam; gleam *= gleam; gleam *= gleam;
        sum += (0.35 + 0.65 * open) * lampColours[lamp] * fade
            * (base * clamp(dot(n, light) * 0.8 + 0.2, 0.0, 1.0) + wet * gleam);
    }
    sum *= corner * corner;
    float edge = 1.0 - max(dot(n, view), 0.0);
    sum += rim * edge * edge * edge * base * vec3(0.6, 1.0, 1.4);
    float glow = max(shine.y, gloss.y);
    sum += base * glow * 3.0;
    pixel.rgb = toScreen(0.95 * sum * seen * colour.a);
    float opacity = paint.a * (1.0 - 0.85 * gap);
    if (paint.a < 1.0 || veil > 0)
        pixel = vec4(pixel.rgb * opacity, opacity);
    else
        pixel.a = 1.0 - min(glow * seen * colour.a, 1.0); // what is left open here spreads its light in the end
}
