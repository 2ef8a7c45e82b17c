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

// What stands between the eye and a figure opens, in grains at the edge.
bool opens()
{
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    for (int i = 0; i < figureCount; i++)
    {
        vec3 to = figures[i].xyz - eye, here = position - eye;
        float share = dot(here, to) / dot(to, to);
        // Seen from above, the top of a door behind a low figure is nearer than the figure, yet hides nothing.
        bool isBefore = share < 0.985 && dot(here.xz - to.xz, to.xz) < 0.0;
        if (isBefore && length(here - to * share) < figures[i].w * (0.85 + 0.2 * grain))
            return true;
    }
    return false;
}

const vec2 looks[5] = vec2[5](vec2(0.0), vec2(1.0, 0.0), vec2(-1.0, 0.0), vec2(0.0, 1.0), vec2(0.0, -1.0));

float blocked(vec3 uv, vec2 aside)
{
    return uv.z > textureLod(shadowMap, uv.xy + aside * 0.0007, 0.0).r ? 1.0 : 0.0;
}

// Nearly everywhere the corners agree, and the other five looks are saved.
float sunlight(vec3 n)
{
#ifdef SHADOWS
    vec3 uv = (vec4(position + n * 0.07, 1.0) * toSky).xyz * 0.5 + 0.5;
    uv.z -= 0.0004;
    float sum = blocked(uv, vec2(-1.5)) + blocked(uv, vec2(1.5)) + blocked(uv, vec2(-1.5, 1.5)) + blocked(uv, vec2(1.5, -1.5));
    int more = sum > 0.5 && sum < 3.5 ? 5 : 0;
    for (int i = 0; i < more; i++)
        sum += blocked(uv, looks[i]);
    return 1.0 - sum / float(4 + more);
#else
    return 1.0;
#endif
}

void main()
{
    if (figureCount > 0 && opens())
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
    if (paint.a < 1.0)
        pixel = vec4(pixel.rgb * paint.a, paint.a);
    else
        pixel.a = 1.0 - min(glow * seen * colour.a, 1.0); // what is left open here spreads its light in the end
}
