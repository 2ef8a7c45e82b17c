// Shared by the steps after a camera's picture.
in vec2 place;
out vec4 pixel;
uniform sampler2D depths;
uniform vec4 lens;              // what the projection makes of depth
uniform mat4 _FrustumRays;      // a row for each corner, clockwise from the upper left
uniform mat4 _FrustumOrigins;

// The middle of a pixel of the picture: between two, a coarser step would pair one's depth with the other's ray.
vec2 spot()
{
    vec2 size = vec2(textureSize(depths, 0));
    return (floor(place * size - 0.25) + 0.5) / size;
}

// Metres before the eye.
float depthHere()
{
    float stored = textureLod(depths, spot(), 0.0).r * 2.0 - 1.0;
    return (lens.y - stored * lens.w) / (stored * lens.z - lens.x);
}

vec3 worldHere()
{
    vec2 at = spot(), other = 1.0 - at;
    vec4 shares = vec4(other.x * at.y, at.x * at.y, at.x * other.y, other.x * other.y);
    return (shares * _FrustumOrigins + shares * _FrustumRays * depthHere()).xyz;
}

vec3 normalAt(vec3 world) { return normalize(cross(dFdy(world), dFdx(world))); }
