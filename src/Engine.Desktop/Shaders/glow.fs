// Gathers what glows of its own and blurs it one way, at a quarter of the size.
in vec2 place;
out vec4 pixel;
uniform sampler2D picture;
uniform vec2 way;           // from one look to the next
uniform float gathers;      // 1 while reading the picture itself, where opacity says what doesn't glow

void main()
{
    vec3 sum = vec3(0.0);
    for (int i = -5; i <= 5; i++)
    {
        vec4 look = textureLod(picture, place + way * float(i), 0.0);
        sum += look.rgb * mix(1.0, 1.0 - look.a, gathers) * exp(-float(i * i) * 0.12);
    }
    pixel = vec4(sum * 0.2, 1.0);
}
