// A sheet of light along its mesh's z axis. Each hole is [x, y, z, width]: something stands there, and casts a shadow.
uniform vec4 _Hole1Pos, _Hole2Pos, _Hole3Pos;

// Metres to a hole and its shadow; one at no depth was never met.
float outside(vec4 hole)
{
    return hole.z <= 0.0 ? 9.0 : length(vec2(rest.x - hole.x, min(rest.z - hole.z, 0.0))) - hole.w / 2.0;
}

vec4 look(float facing, vec4 paint, out float glow)
{
    float away = min(outside(_Hole1Pos), min(outside(_Hole2Pos), outside(_Hole3Pos)));
    float rays = smoothstep(0.3, 0.5, abs(fract(rest.x * 11.0) - 0.5)), rim = upTo(0.0, 0.05, away);
    float sweep = pow(fract((rest.z - offset.y) * 0.8), 5.0);
    glow = 0.0;
    return vec4(paint.rgb + 0.6 * rim, step(0.0, away) * min(paint.a * (0.4 + 0.6 * rays + sweep) + rim, 1.0));
}
