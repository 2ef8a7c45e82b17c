// Marks say something, so lamps don't change their colours.
in vec2 place;
in vec4 colour;
out vec4 pixel;
uniform sampler2D sprite;

void main()
{
    pixel = texture(sprite, place) * colour;
    pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.3, 0.6, 0.1))), grey) * min(brightness, 1.0);
}
