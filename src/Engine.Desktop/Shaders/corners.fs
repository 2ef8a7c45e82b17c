// How much light reaches each place of the floor from the sides, past walls and furniture: read from a picture of the
// heights, taken from above.
in vec2 place;
out vec4 pixel;
uniform sampler2D heights;
uniform float metre;        // in shares of the picture
uniform float ground;       // the floor's depth in it
uniform float depthRange;

const int ways = 10, steps = 12;
const float stride = 0.07;  // less than the thickness of a door, so that none is stepped over

void main()
{
    float blocked = 0.0;
    for (int way = 0; way < ways; way++)
    {
        float angle = (float(way) + 0.5) * 6.2831853 / float(ways), most = 0.0;
        for (int i = 1; i <= steps; i++)
        {
            float away = float(i) * stride;
            float height = (ground - textureLod(heights, place + vec2(cos(angle), sin(angle)) * away * metre, 0.0).r) * depthRange;
            float steepness = max(height, 0.0) / away;
            // What is farther off shades less, so that no step shows where the search ends.
            most = max(most, steepness * inversesqrt(1.0 + steepness * steepness) * (1.0 - float(i) / float(steps + 1)));
        }
        blocked += most;
    }
    // Seen from above a table or a leaf reaches down to the floor, and would leave it black.
    pixel = vec4(max(1.0 - 1.1 * blocked / float(ways), 0.45));
}
