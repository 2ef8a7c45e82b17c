// What flashes add to the picture: the more, the lighter a place is already, so that the unseen stays black.
in vec2 place;
out vec4 pixel;
uniform sampler2D picture;
uniform sampler2D depths;
uniform mat4 toWorld;
uniform int count;          // one at least
uniform vec4 places[MOST];  // with one over the squared reach
uniform vec3 colours[MOST];

void main()
{
    vec4 seen = vec4(vec3(place, textureLod(depths, place, 0.0).r) * 2.0 - 1.0, 1.0) * toWorld;
    vec3 sum = vec3(0.0);
    int i = 0;
    do
    {
        vec3 to = places[i].xyz - seen.xyz / seen.w;
        float square = dot(to, to), near = max(1.0 - square * places[i].w, 0.0);
        sum += colours[i] * near * near / (1.0 + square * 0.2);
    } while (++i < count);
    sum = mix(sum, vec3(dot(sum, vec3(0.3, 0.6, 0.1))), grey);
    float lightness = dot(textureLod(picture, place, 0.0).rgb, vec3(0.33));
    pixel = vec4(sum / (2.5 + max(sum.r, max(sum.g, sum.b))) * min(lightness * 2.0, 0.6), 0.0);
}
