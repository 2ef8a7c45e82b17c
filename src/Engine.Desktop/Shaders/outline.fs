// As bright in the dark as in the light, and it shines a little.
out vec4 pixel;
uniform vec4 paint;

void main()
{
    pixel = vec4(paint.rgb, 0.6);
}
