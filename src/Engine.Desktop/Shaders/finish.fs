// Spreads light around what glows, and smooths edges: where neighbours differ much in lightness, the pixel is blended along the edge.
in vec2 place;
out vec4 pixel;
uniform sampler2D picture;
uniform sampler2D glow;
uniform float smoothness;

float lightness(vec3 c) { return dot(c, vec3(0.3, 0.6, 0.1)); }

vec3 look(vec2 at) { return textureLod(picture, at, 0.0).rgb; }

void main()
{
    vec2 step = 1.0 / vec2(textureSize(picture, 0));
    vec3 here = look(place);
    vec3 spread = textureLod(glow, place, 0.0).rgb;
    pixel = vec4(here + spread, 1.0);
    if (smoothness < 0.5)
        return;
    float middle = lightness(here);
    float a = lightness(look(place + vec2(-0.5, -0.5) * step)), b = lightness(look(place + vec2(0.5, -0.5) * step));
    float c = lightness(look(place + vec2(-0.5, 0.5) * step)), d = lightness(look(place + vec2(0.5, 0.5) * step));
    float low = min(middle, min(min(a, b), min(c, d))), high = max(middle, max(max(a, b), max(c, d)));
    if (high - low < max(0.03, high * 0.1))
        return;
    vec2 along = vec2(c + d - a - b, a + c - b - d);
    along /= min(abs(along.x), abs(along.y)) + max((a + b + c + d) * 0.03, 0.008);
    along = clamp(along, -6.0, 6.0) * step;
    vec3 near = 0.5 * (look(place - along / 6.0) + look(place + along / 6.0));
    vec3 far = 0.5 * near + 0.25 * (look(place - along * 0.5) + look(place + along * 0.5));
    float light = lightness(far);
    pixel.rgb = light < low || light > high ? near : far;
    pixel.rgb += spread;
}
