out vec4 pixel;
uniform vec4 paint;

void main()
{
    pixel = paint;
}
