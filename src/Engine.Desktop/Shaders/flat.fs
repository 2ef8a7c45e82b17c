// Marks say something, so lamps don't change their colours.
in vec2 place;
in vec4 colour;
in vec2 onFloor;
out vec4 pixel;
uniform sampler2D sprite;

// 1 on bands that take this share of every whole number, with edges a pixel wide.
float bands(float across, float share) { return clamp((share / 2.0 - abs(fract(across) - 0.5)) / fwidth(across) + 0.5, 0.0, 1.0); }

void main()
{
    pixel = texture(sprite, place);
#if defined(DASHED) || defined(DOTTED) || defined(HATCHED)
    pixel *= bands((onFloor.x - onFloor.y) * 3.0, 0.6);
#endif
#ifdef DOTTED
    // Where a wall hides half of the border, they say on which side of it the area lies.
    float away = length(fract(onFloor * 2.0) - 0.5) / 2.0, edge = fwidth(onFloor.x);
    vec4 point = mix(vec4(0.0, 0.0, 0.0, 0.6), vec4(1.0), clamp((0.05 - away) / edge + 0.5, 0.0, 1.0));
    pixel += (1.0 - pixel.a) * point * clamp((0.08 - away) / edge + 0.5, 0.0, 1.0);
#endif
#ifdef HATCHED
    // On a dark ground, or a pale floor would swallow it.
    pixel += (1.0 - pixel.a) * mix(vec4(0.06, 0.06, 0.06, 0.35), vec4(0.65), bands((onFloor.x - onFloor.y) * 3.0, 0.3));
#endif
    pixel *= colour;
    pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.3, 0.6, 0.1))), grey) * min(brightness, 1.0);
}
