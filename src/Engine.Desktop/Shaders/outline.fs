out vec4 pixel;
uniform vec4 paint;

void main()
{
    pixel = vec4(paint.rgb * paint.a, paint.a);
}
