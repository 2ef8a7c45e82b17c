// Arrows that run along a band on its mesh's z axis, and on to either side where it turns off.
uniform vec4 _BackgroundColour;
uniform vec4 _FlowColour;
uniform float _FlowTime;

const float halfBand = 0.17;

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    float along = abs(rest.x) + (abs(rest.x) > halfBand ? abs(rest.z) : rest.z);
    float arrow = smoothstep(0.27, 0.33, abs(fract(2.0 * along - _FlowTime) - 0.5));
    base = mix(_BackgroundColour.rgb, _FlowColour.rgb, arrow);
    base *= base;
    depth = 1.0;
}
