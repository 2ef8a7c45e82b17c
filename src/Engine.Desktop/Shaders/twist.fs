// Turns the picture about a point, less and less towards a distance from it.
in vec2 place;
out vec4 pixel;
uniform sampler2D picture;
// Centre, radius and angle.
uniform vec4 swirl;

void main()
{
    vec2 size = vec2(textureSize(picture, 0)), shape = size / size.y, away = (place - swirl.xy) * shape;
    float near = max(1.0 - length(away) / swirl.z, 0.0), angle = swirl.w * near * near;
    vec2 at = clamp(swirl.xy + mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * away / shape, 0.001, 0.999);
    pixel = vec4(textureLod(picture, at, 0.0).rgb, 1.0);
}
