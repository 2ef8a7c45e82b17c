// A pattern's lay() is put before this file. Drivers without a graphics card run both ways of every "if", and the body of
// a loop even in the round that leaves it, and pay for each uniform that they read. So what can be decided earlier is:
// DISSOLVES, OPENS, SHADOWS, SHIFTED, SKINNED and WALLED.
//
// Lamps pool light in dark rooms; a weak light from above casts the shadows; a cool rim lifts figures off the floor.
in vec3 position;
in vec3 normal;
in vec3 toEye;
in vec4 colour;
in vec3 shine;
in vec4 underSky;
in vec2 amongCorners;
in vec3 inPicture;
out vec4 pixel;

uniform float dissolve;

uniform int lampCount;      // one at least
uniform vec4 lamps[8];      // those that reach this object: place, one over the squared reach
uniform vec3 lampColours[8];
uniform vec3 lampLow[8];    // the corners of the room that the light stays in
uniform vec3 lampHigh[8];

uniform vec3 skyColour;
uniform sampler2D shadowMap;
uniform sampler2D corners;  // how open the floor is to all sides

#ifdef OPENS
uniform vec4 figures[24];   // what stays in view: the way there from the eye, radius
uniform int figureCount;    // one at least
uniform int veil;           // 0 draws what is closed; 1, later and over the figures, what is left of the rest

// From 0 to 1: how far a wall between the eye and a figure has opened here.
float opened()
{
    float most = 0.0;
    int i = 0;
    do
    {
        vec3 to = figures[i].xyz, here = -toEye;
        float aside = length(here - to * (dot(here, to) / dot(to, to))) / figures[i].w;
        // Measured along the floor, or the top of a wall behind the figure would count as nearer.
        float before = dot(to.xz - here.xz, to.xz) / (length(to.xz) + 0.001);
        most = max(most, (1.0 - smoothstep(0.55, 1.1, aside)) * smoothstep(0.0, 0.35, before));
    } while (++i < figureCount);
    return most;
}
#endif

#if defined(SHADOWS) && defined(ROUGH)
// On rough ground one texel will do: its steps pass for grit.
float sunlight()
{
    return underSky.xy != clamp(underSky.xy, 0.0, 1.0) ? 1.0 : step(underSky.z - 0.0004, textureLod(shadowMap, underSky.xy, 0.0).r);
}
#elif defined(SHADOWS)
// Whether a texel is lit; and that weighted by a smooth curve around the place looked at, so that no steps show.
vec2 lit(vec2 at, vec2 texel, float depth)
{
    vec2 away = abs(texel - at), outer = 2.0 - away, inner = max(1.0 - away, 0.0);
    vec2 weight = outer * outer * outer - 4.0 * inner * inner * inner;
    return step(depth, texelFetch(shadowMap, ivec2(texel), 0).r) * vec2(1.0, weight.x * weight.y / 36.0);
}

// Four by four texels, in four rounds of a cross that turns. The first has a texel in each row and column; nearly
// everywhere these agree with the nearest, and the other rounds are saved.
float sunlight()
{
    float size = float(textureSize(shadowMap, 0).x), depth = underSky.z - 0.0004;
    vec2 at = underSky.xy * size - 0.5, within = clamp(at, 1.0, size - 3.0), middle = floor(within) + 0.5;
    vec2 arm = vec2(1.5, 0.5), sum = vec2(0.0);
    float nearest = lit(within, round(within), depth).x, turn = 0.0;
    bool agree;
    do
    {
        vec2 across = vec2(-arm.y, arm.x);
        sum += lit(within, middle + arm, depth) + lit(within, middle - arm, depth)
            + lit(within, middle + across, depth) + lit(within, middle - across, depth);
        agree = turn == 0.0 && sum.x == 4.0 * nearest;
        arm = turn == 0.0 ? arm.yx : vec2(turn - 0.5);
    } while (!agree && ++turn < 4.0);
    return at != within ? 1.0 : agree ? nearest : sum.y;
}
#else
float sunlight() { return 1.0; }
#endif

// Colours are summed as light and brought to the screen here, so that no pass over the whole picture is needed.
vec3 toScreen(vec3 light)
{
    vec2 place = inPicture.xy / inPicture.z;
    light *= brightness * (1.0 - 0.2 * dot(place, place));
    light = mix(light, vec3(dot(light, vec3(0.3, 0.6, 0.1))), grey);
    light = light * (2.51 * light + 0.03) / (light * (2.43 * light + 0.59) + 0.14);
    return sqrt(light);
}

void main()
{
    float gap = 0.0;
#ifdef OPENS
    gap = opened();
    if ((gap > 0.0) != (veil > 0))
        discard;
#endif
#ifdef DISSOLVES
    float left = texture(noise, (rest.xy + rest.z * 0.7) * 0.4).r * 0.8 + 0.1 - dissolve;
    if (left < 0.0)
        discard;
#endif
    vec3 n = normalize(normal), view = normalize(toEye);
    vec3 base = colour.rgb * colour.rgb;
    float wet = shine.x;

    vec3 side = abs(n);
#ifdef SHIFTED
    vec2 p = (side.y > 0.7 ? rest.xz : vec2(rest.x + rest.z, rest.y)) + 0.5 + offset;
#else
    vec2 p = (side.y > 0.7 ? position.xz : side.x > side.z ? position.zy : position.xy) + 0.5;
#endif
    vec2 blur = fwidth(p);
    float depth = 0.35;
    lay(n, p, blur, base, wet, depth);
#ifdef DISSOLVES
    // What is about to go chars, and glows at its very edge.
    float ember = upTo(0.0, 0.06, left);
    base = mix(base * smoothstep(0.04, 0.1, left), vec3(1.0, 0.3 * ember, 0.03), ember);
    patternGlow = max(patternGlow, ember);
#endif
    // Thin grooves on the edges of the cells show the grid without lines on top.
    if (side.y > 0.7)
        base *= mix(depth, 1.0, groove(p, blur, 0.018));

    // A surface that turns away from the light above has no shadow of its own, which would flicker.
    float facing = max(underSky.w, 0.0), open = mix(1.0, sunlight(), smoothstep(0.0, 0.3, facing));
    float corner = mix(textureLod(corners, amongCorners, 0.0).r, 1.0, smoothstep(0.0, 1.0, position.y));
    vec3 sum = base * mix(vec3(0.03, 0.035, 0.06), vec3(0.07, 0.085, 0.13), n.y * 0.5 + 0.5);
    sum += base * skyColour * open * facing;
    int lamp = 0;
    do
    {
        vec3 to = lamps[lamp].xyz - position;
        float square = dot(to, to), far = min(square * lamps[lamp].w, 1.0);
        float fade = (1.0 - far * far) * (1.0 - far * far) / (1.0 + square * 0.35);
#ifdef WALLED
        vec3 outside = abs(position - clamp(position, lampLow[lamp], lampHigh[lamp]));
        fade *= max(1.0 - 2.5 * dot(outside, vec3(1.0)), 0.0);
#endif
        vec3 light = to * inversesqrt(square);
        float gleam = max(dot(n, normalize(light + view)), 0.0);
        gleam *= gleam; gleam *= gleam; gleam *= gleam; gleam *= gleam; gleam *= gleam;
        sum += (0.35 + 0.65 * open) * lampColours[lamp] * fade
            * (base * clamp(dot(n, light) * 0.8 + 0.2, 0.0, 1.0) + wet * gleam);
    } while (++lamp < lampCount);
    sum *= corner * corner;
#ifdef SKINNED
    float edge = 1.0 - max(dot(n, view), 0.0);
    // Not all of it is the figure's own colour, or a black shell would be lost on a dark floor.
    sum += edge * edge * edge * (base * 0.5 + 0.07 * max(n.y + 0.6, 0.0)) * vec3(0.7, 1.0, 1.4);
#endif
    float glow = max(shine.y, patternGlow), seen = shine.z;
    sum += base * glow * 3.0;
    pixel.rgb = toScreen(0.95 * sum * seen);
    float opacity = colour.a * (1.0 - 0.85 * gap);
    // Between three corners that are all opaque, rounding may leave a hair less than 1.
    if (opacity < 0.999 || gap > 0.0)
        pixel = vec4(pixel.rgb * opacity, opacity);
    else
        pixel.a = 1.0 - min(glow * seen, 1.0); // what is left open here spreads its light in the end
}
