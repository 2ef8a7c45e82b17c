// As bright in the dark as in the light, and it shines a little.
out vec4 pixel;
uniform vec4 paint;
uniform float dotted;

void main()
{
    if (dotted > 0.0 && (int(gl_FragCoord.x) + 2 * int(gl_FragCoord.y)) % 4 != 0)
        discard;
    pixel = vec4(paint.rgb, 0.6);
}
