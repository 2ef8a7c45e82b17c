// Spreads light around what glows, and smooths edges: where neighbours differ much in lightness, the pixel is blended along the edge.
in vec2 place;
out vec4 pixel;
uniform sampler2D picture;
uniform sampler2D glow;

float lightness(vec3 c) { return dot(c, vec3(0.3, 0.6, 0.1)); }

vec3 look(vec2 at) { return textureLod(picture, at, 0.0).rgb; }

// Four rounds of two looks, one to either side: two tell how the edge runs, and two blend along it. Without a graphics card
// only leaving a loop saves work, and most pixels leave after the first round.
vec3 smoothed(vec3 here)
{
    vec2 step = 1.0 / vec2(textureSize(picture, 0)), way = vec2(0.5), first = vec2(0.0);
    float middle = lightness(here), low = middle, high = middle;
    vec3 result = here;
    int turn = 0;
    bool isEdge;
    do
    {
        vec3 ahead = look(place + way * step), behind = look(place - way * step), both = 0.5 * (ahead + behind);
        vec2 light = vec2(lightness(ahead), lightness(behind));
        if (turn < 2)
        {
            low = min(low, min(light.x, light.y));
            high = max(high, max(light.x, light.y));
        }
        // The first round sees only a third of an edge that runs its own way.
        isEdge = high - low > max(0.03, high * 0.1) * (turn == 0 ? 0.33 : 1.0);
        if (turn == 0)
        {
            first = light;
            way = vec2(-0.5, 0.5);
        }
        else if (turn == 1)
        {
            vec2 along = (first.x - first.y) * vec2(1.0, -1.0) + (light.x - light.y);
            along /= min(abs(along.x), abs(along.y)) + max(dot(first + light, vec2(0.03)), 0.008);
            way = clamp(along / 6.0, -1.0, 1.0);
        }
        else if (turn == 2)
        {
            result = both;
            way *= 3.0;
        }
        else
        {
            vec3 far = 0.5 * (result + both);
            result = lightness(far) < low || lightness(far) > high ? result : far;
        }
    } while (isEdge && ++turn < 4);
    return result;
}

void main()
{
    vec3 here = texelFetch(picture, ivec2(gl_FragCoord.xy), 0).rgb;
#ifdef SMOOTH
    here = smoothed(here);
#endif
    pixel = vec4(here + textureLod(glow, place, 0.0).rgb, 1.0);
}
